using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.UI;

namespace Solmira.Resort.Services.Reviews;

internal sealed record RateMeController(IRewardClaimerInfo RewardClaimerInfo) : IScreenController;

/// <summary>Asks whether the player likes the game. The close button counts as a no.</summary>
internal sealed class RateMeScreen : UIScreen<RateMeController>
{
    internal required Button m_closeButton;
    internal required Button m_positiveButton;
    internal required Button m_negativeButton;

    [Inject]
    private readonly AppReviewManager m_appReviewManager = null!;

    public static Node Template()
    {
        var room = PostOffice.Room(
            Kit.Picture("resort/places/notices/guest-book").Sized(590, 410).Pinned(Anchor.Center, 220, -70),
            PostOffice.Speech(Kit.Heading("screen.rate_me.description")),
            Kit.Row(
                    Kit.Button(ButtonStyle.Secondary, "screen.rate_me.negative", out var negative),
                    Kit.Button(ButtonStyle.Primary, "screen.rate_me.positive", out var positive)
                )
                .Pinned(Anchor.Bottom, 220, 106)
        );
        return ResortKit
            .Place(Kit.Title("screen.rate_me.title"), room)
            .Out(out UIScreenCloseButton close)
            .With(
                new RateMeScreen
                {
                    m_closeButton = close.Node.Get<Button>(),
                    m_positiveButton = positive,
                    m_negativeButton = negative,
                    ShouldShowWorld = true,
                }
            );
    }

    protected override void OnInit()
    {
        m_closeButton.Clicked += HideScreenOnCancel;
        m_negativeButton.Clicked += HideScreenOnCancel;
        m_positiveButton.Clicked += AskReview;
        Listen<OnAppReviewSignal>(Hide);
    }

    private void AskReview()
    {
        Vote(RateMeRewardActions.VOTE_LIKE);
        m_appReviewManager.AskReviewInApp();
        Hide();
    }

    private void HideScreenOnCancel()
    {
        Vote(RateMeRewardActions.VOTE_DONT_LIKE);
        Hide();
    }

    private void Vote(RateMeRewardActions vote) =>
        m_signalBus.Fire(new OnRateMeRewardSignal(Controller.RewardClaimerInfo.DetailedOrigin, vote));
}
