using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Game.Tests.Resort.Economy;

public sealed class StorageTests : IDisposable
{
    private const int MINT = 10;
    private const int PLANKS = 60;

    private readonly GameDriver m_game = GameDriver.InResort();

    public StorageTests() => m_game.EmptyStorage();

    private StorageManager Storage => m_game.Storage;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void KindsShareTheirStoragesRoomWhichAddingIgnoresAndUnknownItemsChangeNothing()
    {
        m_game.Give("planks", 50);
        m_game.Give("mint_tea", 10);
        Assert.Equal(10, Storage.GetCorrectedTotalByType(ItemType.FACTORY_PRODUCT));
        Assert.False(Storage.HasCapacity(ItemType.WEED_MILL_ITEM, 1));
        Assert.True(Storage.HasCapacity(MINT, 60) && Storage.HasCapacity(ItemType.RELIC, 999));

        m_game.Give("planks", 5);
        Assert.Equal((55, 0), (m_game.Amount("planks"), Storage.GetCapacityLeft(ItemType.BUILDING_ITEM)));

        var removals = new List<OnStorageRemoveItemSignal>();
        m_game.Resolve<SignalBus>().Subscribe<OnStorageRemoveItemSignal>(removals.Add);
        Storage.RemoveItem(PLANKS, 70, ActionType.None, AnalyticsOrigin.None);
        Assert.True(removals is [{ Amount: 70, TotalAmount: 0 }]);

        m_game.ToleratesErrors = true;
        Storage.AddItem(4242, 5, ActionType.None, AnalyticsOrigin.None);
        Assert.Equal(0, m_game.ResortCoins);
    }

    [Fact]
    public void AListIsPaidWholeOrNotAtAll()
    {
        var service = m_game.Resolve<IRequirementService>();
        Requirement[] cost =
        [
            new ItemRequirement(MINT, 2),
            new ItemRequirement(PLANKS, 1),
            new ItemRequirement(MINT, 2),
        ];
        m_game.Give("mint", 3);
        m_game.Give("planks", 1);
        m_game.ToleratesErrors = true;

        service.ConsumeCollection(cost, null);
        m_game.Give("mint", 1);
        service.ConsumeCollection([.. cost, new PlayerLevelRequirement(2)], null);
        service.Consume(new ResortLevelRequirement(2), null, () => m_game.Give("mint", 100));
        Assert.Equal((4, 1), (m_game.Amount("mint"), m_game.Amount("planks")));

        service.ConsumeCollection([.. cost, new PlayerLevelRequirement(1), new ResortLevelRequirement(1)], null);
        Assert.Equal((0, 0), (m_game.Amount("mint"), m_game.Amount("planks")));
    }

    [Fact]
    public void AmountsReachAnotherDeviceAndWhatLeftTheCatalogueIsKeptButNotCounted()
    {
        var retired = new Item(900, "holly", "coin", 0, ItemRarity.Common, ItemType.BUD);
        m_game.Catalogue(retired);
        m_game.Give("holly", 7);
        m_game.Give("mint", 5);
        Storage.AddHardCurrency(12, ActionType.None, AnalyticsOrigin.None, fireSignal: false);
        m_game.Resolve<IRequirementService>().Consume(new ItemRequirement(MINT, 2), null);

        m_game.Wait(4);
        m_game.SaveOnServer();
        m_game.RestartWithoutPreferences();
        m_game.Load();
        m_game.EnterResort();

        Assert.Equal((3, 12, 3), (m_game.Amount("mint"), m_game.Gems, Storage.GetTotalByType(ItemType.BUD)));
        Assert.Contains(new(ItemType.BUD, retired.Id, 7), m_game.Resolve<IStoragePersistence>().ItemsQuantity);
    }

    [Fact]
    public void AMissingStorageEndsInItsRetryDialogWithTheSaveUntouched()
    {
        m_game.Give("mint", 5);
        m_game.LeaveResort();
        var path = Assert.Single(Directory.GetFiles(m_game.DataDir, "storage.json", SearchOption.AllDirectories));
        var table = File.ReadAllText(path);
        File.WriteAllText(path, new JArray(JArray.Parse(table).Skip(1)).ToString());

        m_game.ToleratesErrors = true;
        m_game.Tap("Resort");
        m_game.Until("Failed to load Storage file");
        File.WriteAllText(path, table);
        m_game.Tap("Retry");
        m_game.Load();

        Assert.Equal(5, m_game.Amount("mint"));
    }
}
