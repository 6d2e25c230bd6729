using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.Production.Workshops;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Quests.Screens;
using Solmira.Resort.Shop.Construction.Screens;
using Solmira.Resort.Trade.Post.Screens;
using Solmira.Resort.Trade.Ships.Screen;
using Solmira.Resort.World.Neighborhoods.Unlocking;

namespace Solmira.Lab.Bots.Resort.Chores;

/// <summary>Presses the lens of one open goal after another, and does what it can on the screen that this opens.</summary>
internal sealed class FollowLenses(GameDriver game, Produce produce, Deliver deliver, Ship ship) : IChore
{
    private const double LONGEST_FLIGHT = 4;
    private static readonly TimeSpan s_untilNextLook = TimeSpan.FromSeconds(40);

    private readonly Dictionary<GoalBase, DateTime> m_nextLooks = [];

    public bool TryDo()
    {
        var goals =
            from quest in game.Quests.ActiveQuests
            from goal in quest.Goals.Index()
            where !goal.Item.IsCompleted && m_nextLooks.GetValueOrDefault(goal.Item) <= game.Now
            select (Quest: quest, goal.Index, Goal: goal.Item);
        if (goals.FirstOrDefault() is not { Quest: { } asker } next)
            return false;
        m_nextLooks[next.Goal] = game.Now + s_untilNextLook;
        game.OpenQuest(asker.Key);
        var lens = ((QuestScreen)game.FrontScreen!).Goals[next.Index].GoToButton;
        if (lens.Node is not { IsActive: true, Name: "Lens" })
            return true;
        game.Tap(lens);
        for (var waited = 0.0; waited < LONGEST_FLIGHT && game.FrontScreen is null or QuestScreen; waited += 0.2)
            game.Wait(0.2);
        game.Wait(0.8);
        Serve(next.Goal);
        return true;
    }

    private void Serve(GoalBase goal)
    {
        switch (game.FrontScreen)
        {
            case UpgradeBuildingScreen when Sites.Any(site => site.ModelKey == goal.Key && site.CanUpgrade()):
                game.Tap("UpgradeBuildingScreen/Upgrade");
                game.Wait(0.5);
                break;
            case ShopScreen:
                Buy(goal);
                break;
            case NeighborhoodScreen
                when game.LandOnOffer.Any(land => land.Key == goal.Key && game.CanPay(land.Requirements)):
                game.Tap("UnlockButton");
                game.Wait(8);
                break;
            case FactoryScreen or WorkshopScreen:
                if (
                    game.Producers.Find(one =>
                        game.JobsOf(one).Any(job => game.Item(job.Product!.ItemId).Key == goal.Key)
                    ) is
                    { } maker
                )
                    produce.WorkIn(maker);
                break;
            case TradingPostScreen:
                deliver.TryDo();
                break;
            case CargoShipScreen:
                ship.TryDo();
                break;
        }
    }

    private IEnumerable<IBuilding> Sites =>
        [.. game.Standing, game.BuildingOf(StorageKeys.SHED), game.BuildingOf(StorageKeys.WAREHOUSE)];

    private void Buy(GoalBase goal)
    {
        if (
            game.Catalogue.FirstOrDefault(card => card.Key == goal.Key && game.CanPay(game.CostOf(card))) is { } item
            && game.PlotFor(item) is { } plot
        )
            game.BuyFromShelf(item, plot);
    }
}
