using Solmira.Resort.Buildings.Storages;

namespace Solmira.Game.Tests.Resort.Buildings;

public sealed class StorageUpgradeTests : BuildingTestBase
{
    private const string BARN = "storage_placebo";
    private const string COUPON = "shed_upgrade_coupom";

    private StorageScreen Barn => Game.Resolve<ScreenManager>().GetScreen<StorageScreen>();
    private StorageItemCategory OpenTab => (StorageItemCategory)Barn.ActiveButtonTab.EnumIndex;
    private int Capacity => Game.Storage.GetStorageCapacity(ItemType.FACTORY_PRODUCT);

    [Fact]
    public void TheShedGrowsForGoodsOrACouponAndPaysOnlyTheTapThatFinishesIt()
    {
        ReachLevel();
        Own(COINS, 100);
        Array.ForEach(["glass", "shears", "slabs", COUPON], item => Own(item, 1));
        var (capacity, xp) = (Capacity, Xp);

        OpenUpgrade();
        Game.Key(Engine.Input.Key.Escape);
        Game.Until("StorageScreen/Upgrade");
        CloseScreens();
        OpenUpgrade();
        Game.Tap(UPGRADE);
        Assert.Equal((0, 0, 1), (Game.ResortCoins, Game.Amount("glass"), Game.Amount(COUPON)));
        Game.Until(() => Barn.IsShown());
        Assert.Equal(StorageItemCategory.Shed, OpenTab);
        Game.RestartInResort();
        CloseScreens();
        Game.TapBuilding(BARN);
        Assert.Equal((true, xp, capacity), (Game.BuildingOf("shed").IsUpgrading, Xp, Capacity));
        Assert.True(Game.Sees("Enlarging the Shed"));

        Game.Sleep(TimeSpan.FromSeconds(30));
        Game.Until(() => Game.Sees("The Shed is ready! Click the Barn outside."));
        for (var taps = 0; taps < 2; taps++)
        {
            CloseScreens();
            Game.TapBuilding(BARN);
            Assert.Equal(taps == 0, Game.Sees($"The Shed now holds {capacity + 25}!"));
            Assert.Equal((2, xp + 20, capacity + 25), (Game.BuildingOf("shed").Level, Xp, Capacity));
            Assert.Equal("warehouse-2", LookOf(BARN));
            Assert.Equal(taps == 0 ? StorageItemCategory.Shed : StorageItemCategory.Warehouse, OpenTab);
        }

        CloseScreens();
        OpenUpgrade();
        Game.Tap("UpgradeBuildingScreen/Coupon");
        Assert.Equal((true, 0, 0), (Game.BuildingOf("shed").IsUpgrading, Game.Amount("glass"), Game.Amount(COUPON)));
    }

    [Fact]
    public void ARunningUpgradeCanOnlyBeHurried()
    {
        ReachLevel();
        Own(GEMS, 5);
        Own(COUPON, 1);
        var shed = Game.BuildingOf("shed");
        shed.Block();
        Game.ShowUpgradeScreen("shed", isUpgradeMode: true);
        Game.Tap(UPGRADE);
        Assert.Equal((1, false, false), (OpenScreens, shed.IsUpgrading, Game.Sees("UpgradeBuildingScreen/Coupon")));

        shed.Unblock();
        shed.StartUpgrade(forceUpgrade: true);
        Game.ShowUpgradeScreen("shed", isUpgradeMode: true);
        Assert.False(Game.Sees(UPGRADE) || Game.Sees("UpgradeBuildingScreen/Coupon"));
        Game.Tap("GemPrice");
        Game.Wait(0.5);
        Assert.Equal(5, Game.Gems);
        Game.Tap("GemPrice");
        Game.Wait(1);
        Assert.Equal((4, 0, 1, true), (Game.Gems, OpenScreens, shed.Level, shed.IsUpgradeComplete));
    }

    [Fact]
    public void AFinishedWarehouseSaysThatItOpensAfterTheShed()
    {
        ReachLevel();
        var (shed, warehouse) = (Game.BuildingOf("shed"), Game.BuildingOf("warehouse"));
        shed.StartUpgrade(forceUpgrade: true);
        warehouse.StartUpgrade(forceUpgrade: true);
        warehouse.ChangeUpgradeTimeTo(DateTime.MinValue);
        Game.TapBuilding(BARN);
        Assert.Equal((1, 1), (shed.Level, warehouse.Level));
        Game.Tap("Warehouse");
        Assert.True(Game.Sees("The Warehouse is ready, and opens after the Shed."));

        shed.ChangeUpgradeTimeTo(DateTime.MinValue);
        foreach (var levels in new[] { (2, 1), (2, 2) })
        {
            CloseScreens();
            Game.TapBuilding(BARN);
            Assert.Equal(levels, (shed.Level, warehouse.Level));
        }
    }

    private void OpenUpgrade()
    {
        Game.TapBuilding(BARN);
        Game.Tap("Shed");
        Game.Tap("StorageScreen/Upgrade");
        Game.Wait(1);
    }
}
