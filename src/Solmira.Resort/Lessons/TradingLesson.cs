using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Lessons.Steps.Trade;
using Solmira.Resort.Trade.Post;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.LaterLessons;

namespace Solmira.Resort.Lessons;

/// <summary>The first visitor is served.</summary>
internal static class TradingLesson
{
    public const string NAME = "resort_trading";

    private const string POST = TradeDealService.TRADING_POST_KEY;

    public static Tutorial Create() =>
        AfterQuest(
            NAME,
            OnlyIf<BuildingService>(
                buildings => buildings.IsInUse(POST),
                [
                    Say("resort.trading"),
                    .. OnlyIf<TradeDealPersistence>(
                        deals => deals.CompletedDealsByLevel.Count == 0,
                        [
                            .. Enter(
                                POST,
                                "resort.trade_open",
                                "TradingPost",
                                [SayAt(-450, -168, "resort.trade_deal"), new CompleteDealTutorialStep()]
                            ),
                            Say("resort.traded"),
                        ]
                    ),
                ]
            )
        );
}
