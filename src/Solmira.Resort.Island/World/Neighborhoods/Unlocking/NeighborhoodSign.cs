using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.World.Neighborhoods.Unlocking;

/// <summary>The wooden sign in the middle of locked land. It bears the land's name, and its button while that shows.</summary>
internal sealed class NeighborhoodSign : Component
{
    private const string ART = "resort/land/";

    internal required Image m_foot;
    internal required Label m_name;
    internal required UnlockNeighborhoodWorldButton m_button;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    private int m_neighborhoodId;

    public static Node Template()
    {
        var board = Kit.Stack(
            Kit.Picture(out var foot).Sized(280, 48).Pinned(Anchor.Bottom, 0, 18),
            Kit.Picture(ART + "sign").Solid(),
            Kit.Icon("lock", 62).Pinned(Anchor.Top, 0, 10),
            Kit.Caption(out var name).Shrinking().Sized(230, 44).Pinned(Anchor.Top, 0, -58),
            Kit.Text(Theme.Small with { Color = Theme.Reward.Light }, "neighborhoods.sign.for_sale")
                .Pinned(Anchor.Top, 0, -98),
            UnlockNeighborhoodWorldButton.Template(out var button).Pinned(Anchor.Top, 0, -126)
        );
        return Balloon
            .Holding(out _, board, order: -1)
            .Named(nameof(NeighborhoodSign))
            .With(
                new NeighborhoodSign
                {
                    m_foot = foot,
                    m_name = name,
                    m_button = button,
                }
            );
    }

    /// <param name="isInWater">The middle of a land with a lagoon is not dry.</param>
    public void Initialize(INeighborhoodModel model, bool isInWater)
    {
        m_foot.Sprite = Art.Get(ART + (isInWater ? "sign-ripples" : "sign-shadow"));
        m_neighborhoodId = model.Id;
        m_name.Text = m_neighborhoodService.GetNeighborhoodName(model);
        m_button.Initialize(model.Id);
        Listen<OnNeighborhoodUnlockedSignal>(OnNeighborhoodUnlocked);
    }

    private void OnNeighborhoodUnlocked(OnNeighborhoodUnlockedSignal signal)
    {
        if (signal.NeighborhoodId == m_neighborhoodId)
            Node.Children[0].TweenScale(0, 0.5f).Ease(Ease.InBack).OnComplete(Node.Destroy);
    }
}
