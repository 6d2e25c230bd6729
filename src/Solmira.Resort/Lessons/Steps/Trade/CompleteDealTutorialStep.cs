using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Post.Screens;

namespace Solmira.Resort.Lessons.Steps.Trade;

/// <summary>Has the deal at the trading post's counter completed, with the goods that the player lacks given to them.</summary>
internal sealed class CompleteDealTutorialStep : TutorialStep<OnTradeDealFinishedSignal>
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    protected override void OnStart()
    {
        var post = m_screenManager.GetScreen<TradingPostScreen>();
        if (!post.IsShown() || post.SelectedActorDeal is not { } deal)
        {
            GiveUp("No visitor is at the trading post's counter");
            return;
        }
        m_storageManager.Guarantee(deal.Requirements, AnalyticsOrigin.VisitorDeal, "CompleteDealTutorial");
        post.Refresh();
        var button = post.CompleteDealButton.Node;
        Point(new(button, PointerDirection.Down, PointerType.CURVE_ARROW), [button]);
    }
}
