using Solmira.Resort.Economy.Drops;

namespace Solmira.Game.Tests.Resort.Economy;

public sealed class DropTests : IDisposable
{
    private const int PAINT = 62;
    private const int GIFT_CHEST = 90;

    private readonly GameDriver m_game = GameDriver.InResort();

    private static Vector2 Middle => Camera.Main!.Node.Position;
    private IReadOnlyList<IItemDrop> Drops => m_game.Resolve<ItemDropService>().ItemDrops;
    private IReadOnlyList<ILootBoxDrop> Chests => m_game.Resolve<LootBoxDropManager>().LootBoxDrops;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ADropIsCollectedByATapOnceThereIsRoom()
    {
        m_game.Give("glass", m_game.Storage.GetCapacityLeft(ItemType.BUILDING_ITEM) - 1);
        m_game.Drop(new ItemReward(PAINT, 2), Middle);

        m_game.Tap(m_game.Find<ItemDrop>());
        m_game.Until("Not enough room in the Red Barn", 1);
        Assert.Equal((1, 0), (Drops.Count, m_game.Amount("paint_bucket")));

        m_game.Give("glass", -1);
        m_game.Tap(m_game.Find<ItemDrop>());
        m_game.Until("+2 Paint", 1);
        m_game.RestartInResort();
        Assert.Equal((0, 2), (Drops.Count, m_game.Amount("paint_bucket")));
    }

    [Fact]
    public void ATimedDropBlinksAndVanishesAlsoWhileTheGameIsClosed()
    {
        var paint = m_game.Resolve<IItemManager>().GetItem(PAINT);
        m_game.Drop(new ItemReward(PAINT, 1), Middle);
        m_game
            .Resolve<ItemDropService>()
            .CreateItemDrop(paint, 3, Middle, ActionType.None, AnalyticsOrigin.None, false);
        m_game.Sleep(TimeSpan.FromMinutes(10));
        m_game.Drop(new ItemReward(PAINT, 2), Middle);

        m_game.RestartInResort(away: TimeSpan.FromMinutes(27));
        m_game.Step();
        Assert.Equal([3, 2], Drops.Select(drop => drop.Quantity));

        var timed = (ItemDrop)Drops[1];
        m_game.FramesPerSecond = 5;
        m_game.Until(() => timed.IsBlinking, 70);
        Assert.InRange(timed.TimeLeft, 119, 120);
        m_game.Until(() => Drops.Count == 1, 121);
        Assert.Equal(3, Assert.Single(m_game.Resolve<DropPersistence>().ItemDropPersistences).Quantity);
    }

    [Fact]
    public void ADroppedChestKeepsItsContentsOverARestartAndOpensOnATap()
    {
        m_game.Drop(new ItemReward(GIFT_CHEST, 5), Middle + Vector2.UnitY * 2);
        var coins = m_game.ResortCoins + ((ItemReward)Assert.Single(Chests).Rewards[0]).Quantity;

        m_game.RestartInResort(away: TimeSpan.FromDays(3));
        var room = m_game.Storage.GetCapacityLeft(ItemType.BUILDING_ITEM);
        m_game.Give("glass", room);
        m_game.Tap(m_game.Find<LootBoxDrop>());
        m_game.Until("Not enough room in the Red Barn", 1);
        m_game.Give("glass", -room);
        m_game.Tap(m_game.Find<LootBoxDrop>());
        m_game.OpenGift();

        m_game.RestartInResort();
        Assert.Equal((0, coins), (Chests.Count, m_game.ResortCoins));
    }

    [Fact]
    public void WhatHasLeftTheCatalogueIsNotShownButStaysInTheSave()
    {
        m_game.Catalogue(
            new Item(900, "gone", "coin", 0, ItemRarity.Common, ItemType.BUD),
            new Item(901, "gone_box", "coin", 0, ItemRarity.Common, ItemType.LOOT_BOX)
        );
        foreach (var id in new[] { 900, 901, PAINT })
            m_game.Drop(new ItemReward(id, 1), Middle);

        m_game.RestartInResort();
        Assert.Equal(PAINT, Assert.Single(Drops).Item.Id);
        Assert.Empty(Chests);
        m_game.Tap(m_game.Find<ItemDrop>());

        m_game.ToleratesErrors = true;
        m_game.Drop(new ItemReward(900, 1), Middle);
        m_game.Step();
        var saved = m_game.Resolve<DropPersistence>();
        Assert.Single(m_game.Errors);
        Assert.Equal(900, Assert.Single(saved.ItemDropPersistences).ItemId);
        Assert.Equal(901, Assert.Single(saved.LootBoxDropPersistences).LootBoxId);
    }
}
