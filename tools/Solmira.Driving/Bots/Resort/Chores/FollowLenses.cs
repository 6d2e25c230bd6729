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

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Presses the lens, or the hint, of one open goal after another, and does what it can on the screen that this opens.</summary>
internal sealed class FollowLenses(GameDriver game) : IChore
{
    private const double LONGEST_FLIGHT = 4;
    private static readonly TimeSpan s_untilNextLook = TimeSpan.FromSeconds(20);

    private readonly Legwork m_legwork = new(game);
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
        if (!lens.Node.IsActive)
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
        switch (game.FrontRoom)
        {
            case DialogScreen when goal is GetToLevelGoal or TradingPostCollectItemGoal:
                m_legwork.EarnExperience();
                break;
            case UpgradeBuildingScreen when Sites.FirstOrDefault(site => site.ModelKey == goal.Key) is { } site:
                if (site.CanUpgrade())
                    game.Tap("UpgradeBuildingScreen/Upgrade");
                else
                    m_legwork.Get(site.CurrentUpgradeRequirements ?? []);
                break;
            case ShopScreen:
                Buy(goal);
                break;
            case NeighborhoodScreen when game.LandOnOffer.FirstOrDefault(land => land.Key == goal.Key) is { } land:
                if (game.CanPay(land.Requirements))
                    game.Tap("UnlockButton");
                else
                    m_legwork.Get(land.Requirements);
                break;
            case FactoryScreen
            or WorkshopScreen
                when game.Resolve<IItemManager>().GetItems().FirstOrDefault(item => item.Key == goal.Key)
                    is { } product:
                m_legwork.Make(product, goal.Lacking);
                break;
            case TradingPostScreen:
                m_legwork.Trade();
                break;
            case CargoShipScreen:
                m_legwork.LoadShips();
                break;
        }
    }

    private IEnumerable<IBuilding> Sites =>
        [.. game.Standing, game.BuildingOf(StorageKeys.SHED), game.BuildingOf(StorageKeys.WAREHOUSE)];

    private void Buy(GoalBase goal)
    {
        if (game.Catalogue.FirstOrDefault(card => card.Key == goal.Key) is not { } item)
            return;
        if (!game.CanPay(item.Requirements))
            m_legwork.Get(item.Requirements);
        else if (game.PlotFor(item) is { } plot)
            game.BuyFromShelf(item, plot);
    }
}
