using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;

namespace Solmira.Game.Tests.Resort.Quests;

/// <summary>Each journey watches a handful of goals, some of which it must leave alone.</summary>
public sealed class GoalTests : IDisposable
{
    private const string PIER = "cargo_ship_1_lane_1";

    private readonly GameDriver m_game = GameDriver.InResort();
    private readonly List<(GoalBase Goal, int Expected)> m_watched = [];

    public GoalTests() => m_game.GrantReception();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void MakingAndSellingCount()
    {
        Expect<PutProductInProductionGoal>(2, "mint");
        Expect<PutProductInProductionGoal>(0, "hibiscus");
        Expect<PutAnyProductInProductionGoal>(2);
        Expect<PutAnyProductInProductionInSpecificFactoryGoal>(2, "greenhouse");
        Expect<PutAnyProductInProductionInSpecificFactoryGoal>(0, "orchard");
        Expect<CollectItemGoal>(4, "mint");
        Expect<CollectItemGoal>(0, "lemon");
        Expect<OctopusShipCollectItemGoal>(3, "soft_currency");
        Expect<UseProductGoal>(1, "hibiscus");
        Expect<StoragesCollectItemGoal>(3, "soft_currency");
        Expect<GetMeItemGoal>(0, "hibiscus");
        m_game.Give("hibiscus", 1);

        Play(() =>
        {
            m_game.OpenFactory("greenhouse");
            m_game.QueueProducts("mint", "mint");
            m_game.LetWork(60);
            m_game.Wait(1);
            m_game.CollectShelves();
            m_game.CloseFactory();
            m_game.OpenStorage();
            m_game.Tap("hibiscus");
            m_game.Tap("Sell");
        });
    }

    [Fact]
    public void BuildingCounts()
    {
        m_game.Levels.DebugPlayerLevelUp(5);
        m_game.Give("soft_currency", 2000);
        Expect<PutBuildingToRepairGoal>(1, "orchard", quantity: 1);
        Expect<UnlockBuildingGoal>(1, "orchard");
        Expect<UpgradeBuildingGoal>(1, "orchard", "1");
        Expect<UpgradeBuildingGoal>(0, "orchard", "2");
        Expect<RepairBuildingGoal>(1, "orchard", "1");
        Expect<RepairBuildingGoal>(0, "tea_house", "1");
        Expect<RepairBuildingGoal>(1, "resort_reception", "0");
        Expect<HaveBuildingModelGoal>(2, "bungalow");
        Expect<BuyDecorationGoal>(1);
        Expect<UnlockNeighborhoodGoal>(1, "terraces", quantity: 1);
        Expect<UnlockNeighborhoodGoal>(0, "lagoon", quantity: 1);

        Play(() =>
        {
            m_game.TapBuilding("orchard");
            m_game.Tap("UpgradeBuildingScreen/Upgrade");
            foreach (var key in (string[])["bench", "signpost"])
            {
                m_game.BuyBuilding(key);
                Settle();
            }
            var bungalow = m_game.BuyBuilding("bungalow");
            m_game.Sleep(TimeSpan.FromMinutes(1));
            foreach (var building in new[] { bungalow, m_game.BuildingOf("orchard") })
            {
                Settle();
                m_game.Tap(m_game.LookAtBuilding(building.View!));
            }
            Settle();
            m_game.Tap(m_game.LookAtLand(2));
            m_game.Tap("UnlockButton");
            m_game.Wait(5);
        });
    }

    [Fact]
    public void ABuildingThatIsStoredAndPlacedAgainCountsOnce()
    {
        var cell = m_game.FreeLand(1, 1);
        var palm = m_game.BuyBuilding("palm", cell);
        Settle();
        Expect<HaveBuildingModelGoal>(
            m_game.Resolve<IBuildingManager>().GetUnlockedBuildingsCountOnMap(palm.Model.Id),
            "palm"
        );

        Play(() =>
        {
            m_game.Lift(m_game.ViewAt(cell)!);
            m_game.Tap("Store");
            Settle();
            m_game.BuyBuilding("palm", cell);
            Settle();
        });
    }

    [Fact]
    public void AJumpOfSeveralLevelsReachesTheLevel()
    {
        Expect<GetToLevelGoal>(4);
        Expect<GetToResortLevelGoal>(3);

        Play(() =>
        {
            m_game.GainXp(190);
            m_game.GainAppeal(210 - m_game.Ranks.CurrentAppealXp);
        });
    }

    [Fact]
    public void PowerupsCountByPlaceTypeAndTheLevelReached()
    {
        m_game.RestoreObservatory("tea_house", "orchard");
        m_game.Give("blueprint_1", 1);
        Expect<DoAnyUpgradeGoal>(1, quantity: 3);
        Expect<DoAnyUpgradeInSpecificBuildingGoal>(1, "tea_house", quantity: 3);
        Expect<DoAnyUpgradeInSpecificBuildingGoal>(0, PIER, quantity: 3);
        Expect<DoSpecificUpgradeInAnyBuildingGoal>(1, "decreasetime", quantity: 3);
        Expect<DoSpecificUpgradeInAnyBuildingGoal>(0, "increasexp", quantity: 3);
        Expect<DoSpecificUpgradeInSpecificBuildingGoal>(1, "decreasetime", "tea_house", 3);
        Expect<DoSpecificUpgradeInSpecificBuildingGoal>(0, "decreasetime", "orchard", 3);
        Expect<HaveBuildingLevelGoal>(1, "tea_house", "2", 1);
        Expect<HaveBuildingLevelGoal>(0, "tea_house", "3", 1);

        Play(() =>
        {
            m_game.OpenObservatory();
            m_game.Tap("Cabinet/tea_house");
            m_game.Tap($"Flasks/{PowerupType.DecreaseTime}");
            m_game.Tap("Upgrade");
        });
    }

    [Fact]
    public void StepsThatAreNotLeftCountAsTaken()
    {
        m_game.GrantPowerups("greenhouse", PowerupType.DecreaseTime, 3);
        m_game.GrantAllPowerups("orchard");
        var shed = m_game.BuildingOf("shed");
        shed.ForceImmediateBuildingUpgrade(shed.Model.FindLastUpgradeLevel() - 1);
        shed.StartUpgrade(forceUpgrade: true);
        Expect<PutBuildingToRepairGoal>(1, "shed", quantity: 1);
        Expect<PutBuildingToRepairGoal>(1, "warehouse", quantity: 12);
        Expect<DoAnyUpgradeGoal>(3, quantity: 10);
        Expect<DoSpecificUpgradeInAnyBuildingGoal>(3, "decreasetime", quantity: 5);
        Expect<DoAnyUpgradeInSpecificBuildingGoal>(4, "orchard", quantity: 4);
        Expect<DoSpecificUpgradeInSpecificBuildingGoal>(2, "gainsoftcurrency", "greenhouse", 2);
        Expect<HaveBuildingLevelGoal>(1, "greenhouse", "4", 1);

        Play(() => { });
    }

    [Fact]
    public void OnlyCompletedDealsCount()
    {
        m_game.RestoreTradingPost();
        var mint = m_game.Item("mint").Id;
        m_game.PinDeal(0, 2, [new ItemRequirement(mint, 1), new ItemRequirement(mint, 1)], new ItemReward(60, 2));
        Expect<CompleteDealGoal>(1);
        Expect<CompleteDealWithActorGoal>(1, "2");
        Expect<CompleteDealWithActorGoal>(0, "3");
        Expect<CompleteDealWithSpecificProductGoal>(1, "mint");
        Expect<CompleteDealWithSpecificProductGoal>(0, "lemon");
        Expect<TradingPostCollectItemGoal>(2, "planks");
        Expect<CargoShipCollectItemGoal>(0, "planks");

        Play(() =>
        {
            m_game.OpenTradingPost();
            m_game.CompleteDeal(0);
            m_game.Resolve<TradeDealManager>().Finish(m_game.Deals[0], wasCompleted: false);
        });
    }

    [Fact]
    public void ShipsAndTheirCratesCount()
    {
        m_game.RestoreHarbour();
        m_game.OpenHarbour();
        m_game.UnlockLane(0);
        Expect<SendCargoShipsGoal>(1);
        Expect<CargoShipCompleteBoxesGoal>(m_game.BoxesOf(0).Length);

        Play(() =>
        {
            m_game.StockShip(0);
            m_game.LoadShip(0);
        });

        m_game.AwaitShip(0);
        var cargo = m_game
            .Ship(0)
            .CargoShipDeal!.Rewards!.OfType<DealItemReward>()
            .GroupBy(crate => crate.ItemReward.ItemId)
            .First();
        var key = m_game.Resolve<IItemManager>().GetItem(cargo.Key).Key;
        Expect<CargoShipCollectItemGoal>(cargo.Sum(crate => crate.Quantity), key);
        Play(() => m_game.UnloadShip(0));
    }

    [Fact]
    public void BuyingFromZuzuCounts()
    {
        m_game.Levels.DebugPlayerLevelUp(8);
        m_game.Give("soft_currency", 5000);
        m_game.Give("hard_currency", 500);
        m_game.RestoreWagon();
        Expect<BuyDrugDealerItemGoal>(1);
        Expect<UseDrugDealerContractGoal>(1);

        Play(() =>
        {
            m_game.OpenWagon();
            m_game.BuyCrate(0);
            m_game.AskZuzu();
            m_game.HireZuzu();
            m_game.SendZuzuFor("mint");
            m_game.Wait(8);
            m_game.BuyOffer(1);
        });
    }

    [Fact]
    public void RelicsThatNobodyCanGiveAreGivenOnce()
    {
        Expect<TradingPostCollectItemGoal>(2, "jade_frog", quantity: 2);
        Expect<CargoShipCollectItemGoal>(3, "amber_beetle", quantity: 3);
        Expect<StoragesCollectItemGoal>(0, "sun_mask", quantity: 3);
        Play(() => { });

        m_game.RestartInResort();

        Assert.Equal((2, 3), (m_game.Amount("jade_frog"), m_game.Amount("amber_beetle")));
    }

    [Fact]
    public void OnlyABuildingThatBelongsToSomebodyGoesWithoutItsArticle() =>
        Assert.Equal(
            ["Restore the Orchard", "Restore Zuzu's Wagon"],
            ((string[])["orchard", "drug_dealer"]).Select(key =>
                m_game.NewGoal<RepairBuildingGoal>(1, key, "1").Description
            )
        );

    private void Expect<TGoal>(int done, string p1 = "", string p2 = "", int quantity = 9)
        where TGoal : GoalBase => m_watched.Add((m_game.NewGoal<TGoal>(quantity, p1, p2), done));

    private void Play(Action journey)
    {
        m_game.StartDailyGoals([.. m_watched.Select(watched => watched.Goal)]);
        m_game.Wait(2);
        journey();
        m_game.Wait(1);
        Assert.Equal(
            m_watched.Select(watched => (watched.Goal.GoalKey, watched.Expected)),
            m_watched.Select(watched => (watched.Goal.GoalKey, watched.Goal.DoneQuantity))
        );
        Assert.All(m_watched, watched => Assert.DoesNotMatch("[{_.]", watched.Goal.Description + watched.Goal.Name));
        Assert.All(m_watched, watched => Assert.NotNull(watched.Goal.IconGoal));
        m_watched.Clear();
    }

    private void Settle()
    {
        m_game.Wait(2);
        m_game.HearOut();
        m_game.Wait(2);
    }
}
