using Solmira.Resort.Activities.Party;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.Production.Workshops;
using Solmira.Resort.Quests.Daily.Screens;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.UI.Tooltips;
using Solmira.Resort.World.Cameras;

namespace Solmira.Game.Tests.Resort.Quests;

public sealed class LensTests : IDisposable
{
    private const string HELP = "quest.dialog_help.";
    private const string ERRAND = "lemonade_round!";
    private const int LAGOON = 3;

    /// <summary>A goal, as "class p1 p2", and the screens or conversations that stand open after its lens.</summary>
    private static readonly Dictionary<
        string,
        (Action<GameDriver> Arrange, (string Goal, string Open)[] Cases)
    > s_islands = new()
    {
        ["new"] = (
            _ => { },
            [
                ("CollectItem mint", "Factory:greenhouse"),
                ("GetMeItem hibiscus", "Factory:greenhouse"),
                ("PutAnyProductInProduction", "Factory:greenhouse"),
                ("PutAnyProductInProductionInSpecificFactory greenhouse", "Factory:greenhouse"),
                ("PutAnyProductInProductionInSpecificFactory soap_kitchen", "Shop"),
                ("PutProductInProduction mint_tea", "UpgradeBuilding:tea_house"),
                ("PutProductInProduction mint_oil", "building_is_locked_in_neighborhood"),
                ("UseProduct hibiscus", "Factory:greenhouse use_product.need_to_produce"),
                ("UseProduct planks", "use_product"),
                ("UnlockBuilding orchard", "UpgradeBuilding:orchard"),
                ("RepairBuilding trading_post 1", "UpgradeBuilding:trading_post"),
                ("PutBuildingToRepair tea_house", "UpgradeBuilding:tea_house"),
                ("PutBuildingToRepair pool", "put_building_to_repair"),
                ("UpgradeBuilding greenhouse 2", "Factory:greenhouse UpgradeBuilding:greenhouse"),
                ("UpgradeBuilding shed 2", "Storage UpgradeBuilding:shed"),
                ("UnlockNeighborhood terraces", "Neighborhood"),
                ("BuyDecoration", "Shop"),
                ("StoragesCollectItem soft_currency", "Storage storage_collect_item"),
                ("OctopusShipCollectItem mint", "specific_building_unavaliable"),
                ("BuyDrugDealerItem", "LockedBuilding"),
                ("StartParty", "LockedBuilding"),
                ("StartFullParties", "LockedBuilding"),
                ("FillPartyRoomCrate", "LockedBuilding"),
                ("CleanFixable", "Fixable"),
                ("GetToLevel", "get_to_level"),
                ("GetToResortLevel", "get_to_resort_level"),
            ]
        ),
        ["busy"] = (
            game =>
            {
                while (game.Production.HasEmptySlot(game.ProducerOf("greenhouse")))
                    game.StartJobs("mint");
            },
            [("PutAnyProductInProduction", "put_any_product_in_production")]
        ),
        ["tent in ruins"] = (
            game =>
            {
                game.Land.Unlock(LAGOON);
                game.UnlockFeature(PartyRoomManager.KEY);
            },
            [("StartParty", "UpgradeBuilding:party_room")]
        ),
        ["festive"] = (
            game =>
            {
                game.UnlockFeature(PartyRoomManager.KEY);
                game.RestoreTent();
            },
            [("StartParty", "PartyRoom"), ("StartFullParties", "PartyRoom"), ("FillPartyRoomCrate", "PartyRoom")]
        ),
        ["grown"] = (
            game =>
            {
                game.RestoreHarbour(level: 10);
                game.RestoreObservatory("tea_house");
                game.RestoreTradingPost();
                game.RestoreWagon();
            },
            [
                ("DoAnyUpgrade", "TechnologyCenter"),
                ("DoSpecificUpgradeInAnyBuilding increasexp", "TechnologyCenter"),
                ("DoAnyUpgradeInSpecificBuilding cargo_ship_1_lane_1", "TechnologyCenter"),
                ("DoSpecificUpgradeInSpecificBuilding decreasetime tea_house", "TechnologyCenter"),
                ("TradingPostCollectItem nails", "TradingPost trading_post_collect_item"),
                ("CompleteDealWithSpecificProduct island_cake", "TradingPost complete_deal_with_specific_product"),
                ("SendCargoShips", "CargoShip"),
                ("CargoShipCompleteBoxes", "CargoShip"),
                ("CargoShipCollectItem nails", "CargoShip cargo_ship_collect_item"),
                ("BuyDrugDealerItem", "DrugDealer"),
                ("UseDrugDealerContract", "DrugDealer DrugDealerHire DrugDealerHiring"),
            ]
        ),
    };

    private readonly GameDriver m_game = GameDriver.InResort();

    public LensTests() => m_game.GrantReception();

    public static IEnumerable<object[]> Islands =>
        s_islands.Keys.SelectMany(island =>
            (object[][])
                [
                    [island, false],
                    [island, true],
                ]
        );

    private ScreenManager Screens => m_game.Resolve<ScreenManager>();
    private string Open =>
        string.Join(' ', Screens.ScreensStack.Select(NameOf).Where(name => !name.StartsWith("Tooltip")));

    public void Dispose() => m_game.Dispose();

    [Theory]
    [MemberData(nameof(Islands))]
    public void EveryLensArrives(string island, bool isFromQuest)
    {
        s_islands[island].Arrange(m_game);
        Assert.All(
            s_islands[island].Cases,
            row =>
            {
                if (isFromQuest)
                    FollowFromQuest(row.Goal);
                else
                    Follow(row.Goal);
                Assert.Equal(row.Open, Open);
            }
        );
    }

    [Theory]
    [InlineData("CollectItem lavender_candle", "Candle Studio")]
    [InlineData("HaveBuildingModel stilt_hut", "Stilt Hut")]
    [InlineData("HaveBuildingModel koi_pond", "Koi Pond")]
    public void WhatIsNotBuiltIsShownInTheShop(string goal, string card)
    {
        m_game.Levels.DebugPlayerLevelUp(12);
        Follow(goal);
        Assert.True(m_game.Sees(card));
    }

    [Theory]
    [InlineData("UseProduct hibiscus", "Hibiscus")]
    [InlineData("GetMeItem coconut", "Coconut")]
    [InlineData("PutAnyProductInProductionInSpecificFactory greenhouse", "Mint")]
    public void TheProducerTellsABeginnerOfTheWantedProduct(string goal, string product)
    {
        m_game.Levels.DebugPlayerLevelUp(5);
        m_game.BuildProducers("orchard");
        Follow(goal);
        m_game.Until(() => Screens.IsShown<TooltipRequirementScreen>(), 3);
        Assert.True(m_game.Sees(product));
    }

    [Fact]
    public void TheWantedCardHopsAtAnyLevel()
    {
        m_game.Levels.DebugPlayerLevelUp(12);
        m_game.BuildProducers("oil_press");
        IItem? wanted = null;
        PressLensOf("hibiscus");
        m_game.Until(() => m_game.Runtime.Scenes.FindAll<JobView>().Exists(card => Hops(card.Node, card.Job)));
        PressLensOf("lemon_oil");
        m_game.Until(() => m_game.Runtime.Scenes.FindAll<WorkshopJobView>().Exists(card => Hops(card.Node, card.Job)));

        void PressLensOf(string product)
        {
            Screens.CloseAllScreens();
            m_game.Wait(1);
            wanted = m_game.Item(product);
            m_game.StartDailyGoals(NewGoal("CollectItem " + product));
            m_game.OpenDailyTasks();
            m_game.Tap("Lens");
        }

        bool Hops(Node card, Job job) => card.LocalScale.X > 1.1f && job.Product!.ItemId == wanted!.Id;
    }

    [Fact]
    public void AFullQueueIsExplainedInItsFactory()
    {
        s_islands["busy"].Arrange(m_game);
        FollowFromQuest("PutAnyProductInProductionInSpecificFactory greenhouse");
        Assert.Equal("Factory:greenhouse put_any_product_in_production_in_specific_factory", Open);
    }

    [Fact]
    public void ARuinOnLockedLandIsOnlyAnnounced()
    {
        m_game.StartDailyGoals(m_game.NewGoal<UnlockBuildingGoal>(1, "oil_press"));
        m_game.OpenDailyTasks();
        m_game.Tap("Lens");
        m_game.Until("That stands on land you have yet to open", timeout: 2);
        Assert.False(m_game.Resolve<CameraManager>().IsTweening());
    }

    [Fact]
    public void TheCleanUpLensLooksBeyondTheLandInViewAndSaysWhenNothingIsLeft()
    {
        var harbour = m_game.Fixables;
        m_game.Land.Unlock(LAGOON);
        m_game.Wait(5);
        m_game.LookAt(harbour[0].Node.Position);
        harbour.ForEach(view => view.Behaviour!.SetFixedRenderer());
        FollowFromQuest("CleanFixable");
        Assert.Equal("Fixable", Open);

        m_game.Fixables.ForEach(view => view.Behaviour!.SetFixedRenderer());
        Screens.CloseAllScreens();
        m_game.Wait(1);
        m_game.FollowGoal(ERRAND);
        m_game.Wait(1);
        Assert.Equal("clean_fixable", Open);
    }

    [Fact]
    public void TheObservatoryOpensOnTheGoalsBuilding()
    {
        m_game.RestoreObservatory("tea_house", "orchard", "oil_press");
        Follow("HaveBuildingLevel oil_press 5");
        Assert.True(m_game.Sees("Cabinet/oil_press"));
    }

    [Fact]
    public void AHelpDialogReturnsToTheScreenItCameFrom()
    {
        Follow("CollectItem mint_oil");
        while (m_game.IsInConversation)
            m_game.NextLine();
        m_game.Wait(1);
        Assert.True(Screens.IsShown<DailyTaskScreen>());

        m_game.Key(Key.Escape);
        m_game.QuestOf("heatwave").Goals[0].SetGoalProperties(99, "planks", "");
        m_game.StartQuests("heatwave");
        m_game.Tap("QuestScreen/Lens");
        m_game.Wait(1);
        Assert.Equal("get_me_item", Open);
        while (m_game.IsInConversation)
            m_game.NextLine();
        m_game.Wait(1);
        Assert.Equal("heatwave", m_game.ShownQuest);
    }

    [Fact]
    public void TheStoragesUpgradeBeginsAndLeavesTheBarnOpen()
    {
        m_game.Give(m_game.BuildingOf("warehouse").CurrentUpgradeRequirements!);
        Follow("UpgradeBuilding warehouse 2");
        m_game.Tap("UpgradeBuildingScreen/Upgrade");
        m_game.Wait(1);
        Assert.Equal((true, "Storage"), (m_game.BuildingOf("warehouse").IsUpgrading, Open));
        Assert.True(m_game.Find<StorageScreen>().m_enlargement.Node.IsActive);
    }

    [Theory]
    [InlineData("CompleteDeal", 2)]
    [InlineData("CompleteDealWithActor 3", 1)]
    [InlineData("CompleteDealWithSpecificProduct hibiscus", 1)]
    [InlineData("UseProduct mint", 2)]
    public void TheTradingPostOpensOnTheRightCard(string goal, int slot)
    {
        m_game.Levels.DebugPlayerLevelUp(6);
        m_game.RestoreTradingPost();
        m_game.OpenTradingPost();
        foreach (var deal in m_game.Deals)
        {
            var asked = m_game.Item(
                deal.Index switch
                {
                    1 => "hibiscus",
                    2 => "mint",
                    _ => "lemon",
                }
            );
            m_game.PinDeal(
                deal.Index,
                deal.Index == 1 ? 3 : 0,
                [new ItemRequirement(asked.Id, 1)],
                new ItemReward(1, 5)
            );
        }
        Follow(goal);
        Assert.Equal(slot, m_game.PostScreen.SelectedActorDeal!.Index);
    }

    private static string NameOf(IUIScreen screen) =>
        screen switch
        {
            DialogScreen dialog => dialog.Controller.Key.Replace(HELP, ""),
            UpgradeBuildingScreen upgrade => $"{screen.Key}:{upgrade.BuildingKey}",
            FactoryScreen factory => $"{screen.Key}:{factory.BuildingModelKey}",
            _ => screen.Key,
        };

    private void Follow(string goal) => m_game.ShowDailyLens(NewGoal(goal));

    private void FollowFromQuest(string goal)
    {
        var quest = m_game.QuestOf(ERRAND);
        if (m_game.ListedQuests.Contains(ERRAND))
        {
            quest.Complete();
            m_game.Quests.RemoveActiveQuest(quest);
            m_game.Wait(1);
        }
        while (Screens.ScreenStackCount > 0)
        {
            Screens.CloseAllScreens();
            m_game.Wait(1);
        }
        quest.Goals[0] = NewGoal(goal);
        m_game.StartQuests(ERRAND);
        m_game.Wait(1);
        m_game.HearOut();
        m_game.FollowGoal(ERRAND);
        m_game.Wait(4);
    }

    private GoalBase NewGoal(string goal)
    {
        string[] words = [.. goal.Split(' '), "", ""];
        var kind = typeof(GoalBase).Assembly.GetType($"{typeof(GoalBase).Namespace}.{words[0]}Goal")!;
        return m_game.NewGoal(kind, words[0] == "HaveBuildingLevel" ? 1 : 9, words[1], words[2]);
    }
}
