using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.World.Tiles;

namespace Solmira.Game.Tests.Resort.Economy;

public sealed class ClaimerTests : IDisposable
{
    private const int COINS = (int)ItemID.Soft_Currency;
    private const int LEMON = 14;
    private const int SWEET_KITCHEN = 20;
    private const int GIFT_CHEST = 90;

    private static readonly RewardClaimerInfo s_info = new(default, ActionType.Deal, AnalyticsOrigin.Quest, "why");

    private readonly GameDriver m_game = GameDriver.InResort();

    private IRewardService Rewards => m_game.Resolve<IRewardService>();
    private int Room => m_game.Storage.GetCapacityLeft(ItemType.BUD);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ItemsGoIntoStorageWithTheirContextAndOnlyTheQuestionMindsTheRoom()
    {
        var added = new List<(ActionType, string)>();
        m_game
            .Resolve<SignalBus>()
            .Subscribe<OnStorageAddItemSignal>(add => added.Add((add.AnalyticsItemType, add.DetailedOriginInfo)));
        var tooMany = new ItemReward(LEMON, Room + 1);

        Assert.Equal(
            [false, true, false],
            new[] { 0, Room, Room + 1 }.Select(n => Rewards.CanClaim(new ItemReward(LEMON, n)))
        );
        Rewards.Claim(tooMany, s_info);
        Rewards.ForceClaim(tooMany, null);

        Assert.Equal(2 * tooMany.Quantity, m_game.Amount("lemon"));
        Assert.Equal([(ActionType.Deal, "why"), (ActionType.None, "")], added);

        Rewards.Claim(new LootBox(), s_info);
        Assert.False(m_game.IsGiftShown);
        Rewards.Claim(new ItemReward(GIFT_CHEST, 1), s_info);
        Assert.True(m_game.IsGiftShown);
    }

    [Fact]
    public void AListOfItemsOpensItsChestSkipsGoodsOutOfSeasonAndIsAllOrNothing()
    {
        var lists = m_game.Resolve<ItemRewardCollectionClaimer.Factory>();
        m_game.Catalogue(
            new Item
            {
                Id = 900,
                Key = "holly",
                ItemType = ItemType.BUD,
                EventId = "winter",
            }
        );
        var coins = m_game.ResortCoins;

        lists.Create([new(900, 999), new(GIFT_CHEST, 1), new(LEMON, 2)], s_info).Claim();
        Assert.InRange(m_game.ResortCoins - coins, 300, 500);
        Assert.Equal((false, 0, 2), (m_game.IsGiftShown, m_game.Amount("holly"), m_game.Amount("lemon")));

        m_game.ToleratesErrors = true;
        Reward[] tooMany = [new ExperienceReward(1), new ItemReward(LEMON, Room), new ItemReward(LEMON, 1)];
        Make<GenericCollectionRewardClaimerFactory>().Create(tooMany, s_info).Claim();
        Assert.Contains("You do not have space to claim.", Assert.Single(m_game.Errors).Message);
        Assert.Equal((2, 0), (m_game.Amount("lemon"), m_game.Resolve<PlayerPersistence>().CurrentPlayerXp));
    }

    [Fact]
    public void AListForTheMapDropsItsGoodsAndPaysTheRest()
    {
        var coins = m_game.ResortCoins;
        Reward[] mixed = [new ItemReward(COINS, 9), new ItemReward(LEMON, 2), new LootBox(), new ExperienceReward(3)];

        Make<DropOnWorldCollectionRewardClaimerFactory>().Create(mixed, s_info).Claim();
        Make<ExperienceRewardCollectionClaimer.Factory>().Create([new(1), new(2)]).Claim();

        var drop = Assert.Single(m_game.Resolve<ItemDropService>().ItemDrops);
        Assert.Equal(
            (LEMON, 2, ActionType.Deal, -1),
            (drop.Item.Id, drop.Quantity, drop.AnalyticsItemType, drop.PositionY)
        );
        Assert.Equal((coins + 9, 6), (m_game.ResortCoins, m_game.Resolve<PlayerPersistence>().CurrentPlayerXp));
    }

    [Fact]
    public void RewardedBuildingsWaitUnplacedAlsoOnAnotherDevice()
    {
        var capped = new AddShopItemLimitReward(SWEET_KITCHEN, 3, limitQuantity: 3);
        Rewards.Claim(
            [
                new ShopItemReward(SWEET_KITCHEN, 1, "2"),
                new ShopItemAndAddLimitReward(SWEET_KITCHEN, 2, null),
                new ShopItemReward(9999, 1, null),
                capped,
            ],
            s_info
        );
        m_game.Wait(4);
        m_game.SaveOnServer();
        m_game.RestartWithoutPreferences();
        m_game.Load();
        m_game.EnterResort();

        var (store, buildings) = (m_game.Resolve<StorageBuilding>(), m_game.Resolve<BuildingPersistence>());
        var (first, last) = (store.GetFirstGuidById(SWEET_KITCHEN), store.GetLastGuidById(SWEET_KITCHEN));
        Assert.Equal((1, 3), (capped.Quantity, buildings.GetBonusBuildingLimit("sweet_kitchen")));
        Assert.Equal(2, buildings.GetBuilding(first)!.Level);

        store.AddBuildingToStorage(SWEET_KITCHEN, first);
        store.RemoveBuildingFromStorage(SWEET_KITCHEN, InstanceIds.New());
        store.RemoveBuildingFromStorage(SWEET_KITCHEN + 1, first);
        Assert.Equal(3, store.GetStoredBuildingAmountById(SWEET_KITCHEN));
        store.RemoveBuildingFromStorage(SWEET_KITCHEN, amountToRemove: 2);
        Assert.Equal(last, store.GetFirstGuidById(SWEET_KITCHEN));
        store.RemoveBuildingFromStorage(SWEET_KITCHEN, amountToRemove: 2);
        Assert.Equal((0, Guid.Empty), (store.GetTotalBuildingsInStorage(), store.GetFirstGuidById(SWEET_KITCHEN)));
    }

    [Fact]
    public void WorkThatWaitsForTheFeedbackOfSpendingIsDoneAtOnceAndInOrder()
    {
        var done = "";

        m_game
            .Resolve<ExplosionService>()
            .DoItemSpentExplosion([], null, () => done += "a", finishAllExplosionCallback: () => done += "b");

        Assert.Equal("ab", done);
    }

    private T Make<T>() => m_game.Resolve<Container>().Create<T>();
}
