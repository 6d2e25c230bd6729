using Solmira.Resort.Quests.Daily;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The reception through a day, and where its lenses lead.</summary>
internal sealed class DailyTaskPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("reception", Day), ResortPage.Tour("lenses", Lenses)];

    /// <summary>The hints that a lens leaves over a screen.</summary>
    private static void Lenses(GameDriver game, Action<string> shoot)
    {
        game.GrantReception();
        game.RestoreHarbour();
        game.RestoreTradingPost();
        game.BuildProducers("oil_press");
        Show<UseProductGoal>("hibiscus", "factory");
        game.Levels.DebugPlayerLevelUp(7);
        Show<UseProductGoal>("mint_oil", "workshop");
        Show<TradingPostCollectItemGoal>("nails", "post");
        Show<CargoShipCollectItemGoal>("nails", "harbour");
        Show<StoragesCollectItemGoal>("soft_currency", "barn");
        Show<CollectItemGoal>("lavender_candle", "shop");
        Show<GetToResortLevelGoal>("", "rank");

        void Show<TGoal>(string subject, string name)
            where TGoal : GoalBase
        {
            game.ShowDailyLens(game.NewGoal<TGoal>(5, subject));
            shoot(name);
        }
    }

    private static void Day(GameDriver game, Action<string> shoot)
    {
        game.GrantReception();
        game.StartDailyTask("sweet_tooth");
        game.Give("coconut", 12);
        game.Give("lemon_drop", 1);
        game.LookAtBuilding("resort_reception");
        Show("balloon");
        game.OpenDailyTasks();
        Show("begun");
        game.StartDailyTask("tea_time");
        Show("changing");
        game.Wait(3);
        game.DailyTasks.DebugCompleteDailyTasks();
        game.Key(Key.Escape);
        game.Wait(1);
        game.OpenDailyTasks();
        for (var claims = 0; claims < 3; claims++)
            game.Tap(game.DailyRows[claims].m_claimButton.Node);
        game.Wait(0.4f);
        shoot("bonus");
        game.StartDailyTask("open_house", DailyTask.ENDLESS);
        game.Wait(3);
        Show("endless");

        void Show(string name)
        {
            game.Wait(1);
            shoot(name);
        }
    }
}
