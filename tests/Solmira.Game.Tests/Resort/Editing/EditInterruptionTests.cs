using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.World.Tiles;

namespace Solmira.Game.Tests.Resort.Editing;

/// <summary>What else can happen while a building is lifted or being bought.</summary>
public sealed class EditInterruptionTests : IDisposable
{
    private const string HOUSE = "bungalow";
    private const string TREE = "palm";

    private readonly GameDriver m_game = GameDriver.InResort();

    private bool IsEditing => m_game.World.IsInEditMode;
    private bool IsLevelUpShown => m_game.Resolve<ScreenManager>().IsShown<LevelUpScreen>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ALevelUpWaitsUntilTheLastOfSeveralMovesHasEnded()
    {
        var house = m_game.ViewOf(HOUSE);
        m_game.Lift(m_game.ViewOf("bench"));
        m_game.GainLevel();
        m_game.Tap(m_game.LookAtBuilding(house));
        m_game.Wait(1);
        Assert.Equal((house, false), (m_game.Lifted.BuildingView, IsLevelUpShown));

        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.Equal((false, true), (IsEditing, IsLevelUpShown));
    }

    [Fact]
    public void APurchaseGoesOnAfterAGiftHasOpenedOverIt()
    {
        var (cell, coins) = (m_game.FreeLand(1, 1), m_game.ResortCoins);
        m_game.StartBuying(TREE);
        m_game.SendTo(cell);
        m_game.QueueGift(new ItemReward((int)ItemID.Soft_Currency, 100));
        m_game.Wait(1);
        m_game.Key(Key.Escape);
        m_game.Until("Click to collect");
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        m_game.Tap("Confirm");

        Assert.Equal((TREE, coins + 100 - 15), (m_game.ViewAt(cell)?.ModelKey, m_game.ResortCoins));
    }

    [Fact]
    public void LosingFocusLetsGoOfACarriedHouseAndQuittingPutsItBackAsItStood()
    {
        var house = m_game.ViewOf(HOUSE);
        var (home, id) = (m_game.CellOf(house), house.Building!.Id);
        m_game.Grab(house);
        m_game.CarryTo(home + new Int2(1, 0));
        m_game.SetFocus(false);
        Assert.Equal((false, home + new Int2(1, 0)), (m_game.Lifted.IsCarried, m_game.CellOf(house)));
        m_game.SetFocus(true);
        m_game.Release();
        m_game.Wait(0.5);

        m_game.Tap("Flip");
        m_game.RestartInResort();
        Assert.Equal((home, false), (m_game.CellOf(m_game.ViewOf(HOUSE)), m_game.Map().IsFlipped(home)));
        Assert.Equal(id, m_game.ViewAt(home)!.Building!.Id);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ACopyThatIsSavedOverAndQuitOnIsNeitherPaidForNorTakenFromStorage(int stored)
    {
        if (stored > 0)
            m_game.StoreBuilding(TREE);
        var (cell, before) = (m_game.FreeLand(1, 1), Holdings());
        m_game.StartBuying(TREE);
        m_game.SendTo(cell);
        m_game.SetFocus(false);
        m_game.RestartInResort();

        Assert.Equal((before, null), (Holdings(), m_game.ViewAt(cell)));

        (int Coins, int Owned, int Stored) Holdings() =>
            (
                m_game.ResortCoins,
                m_game.Resolve<IShopItemManager>().GetBuildingQuantity(m_game.ShopItem(TREE).BuildingId),
                m_game.Resolve<StorageBuilding>().GetTotalBuildingsInStorage()
            );
    }

    [Fact]
    public void AFenceThatTheCoinsDoNotReachIsPlacedOnceTheyAreBought()
    {
        m_game.SetAmounts(("soft_currency", 5));
        var (start, gems) = (m_game.FreeLand(1, 3), m_game.Gems);
        var second = start + new Int2(0, 1);
        m_game.StartBuying("fence");
        m_game.SendTo(start);
        m_game.Tap("Confirm");
        m_game.Tap("Confirm");
        m_game.Wait(0.6);
        m_game.Key(Key.Escape);
        m_game.Wait(0.6);
        Assert.Equal((true, 1, null), (IsEditing, m_game.ResortCoins, m_game.ViewAt(second)));

        m_game.Tap("Confirm");
        m_game.Wait(0.6);
        m_game.DoubleClick("BuyMissingItemScreen/Buy");
        m_game.Wait(0.6);
        Assert.Equal((gems - 1, 0, "fence"), (m_game.Gems, m_game.ResortCoins, m_game.ViewAt(second)?.ModelKey));

        m_game.Key(Key.Escape);
        Assert.False(IsEditing);
    }
}
