using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events;

namespace Solmira.Game.Tests.Resort.Buildings;

public sealed class StorageScreenTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    public StorageScreenTests() => m_game.EmptyStorage();

    private StorageScreen Screen => m_game.Find<StorageScreen>();
    private StorageItemPopUpScreen PopUp => m_game.Find<StorageItemPopUpScreen>();
    private string Quantity => PopUp.m_quantityText.Text;
    private IEnumerable<string> Crates => Screen.Node.FindAll<StorageItem>().Select(crate => crate.Item.Key);

    private IEnumerable<string> Counts =>
        Screen
            .TabButtons.Select(tab => ((Component)tab).Node.FindChild("Badge")!.FindInChildren<Label>(true)!)
            .Select(count => count.Node.IsActive ? count.Text : "");

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheTabsListTheSmallestStackFirstAndCountWhatIsNewUntilItHasBeenSeen()
    {
        Give(("mint", 9), ("moon_orchid", 1), ("lemon", 4), ("planks", 2), ("mint_tea", 1));
        m_game.OpenStorage();
        Assert.Equal(["moon_orchid", "lemon", "mint"], Crates);
        Assert.True(m_game.Sees("14/60"));
        Assert.Equal(["3", "2", ""], Counts);

        m_game.Tap("Shed");
        Assert.Equal(["mint_tea", "planks"], Crates);
        m_game.Tap("Special");
        m_game.Wait(0.5);
        Assert.True(m_game.Sees("Unlimited") && m_game.Sees("Nothing here now") && !m_game.Sees("Upgrade"));

        m_game.RestartInResort();
        m_game.TapBuilding("storage_placebo");
        Assert.Equal(["3", "", ""], Counts);
    }

    [Fact]
    public void SellingBeginsAtHalfSpeedsUpToTheWholeStackAndPaysTheResortAlone()
    {
        Give(("mint", 9), ("lemon", 200));
        m_game.OpenStorage();
        m_game.Tap("mint");
        Assert.Equal("x4", Quantity);
        m_game.Hold("plus", 3);
        Assert.Equal(("x9", true, false), (Quantity, PopUp.m_decreaseButton.CanStep, PopUp.m_increaseButton.CanStep));
        m_game.Tap("minus");
        m_game.Tap("minus");
        m_game.Tap("Sell");
        m_game.Until("202/60", 2);
        Assert.Equal((2, 11), (m_game.Amount("mint"), m_game.ResortCoins));
        m_game.Until("11", 1);

        // At its first pace, three seconds would make ten steps.
        m_game.Tap("lemon");
        m_game.Hold("plus", 3);
        m_game.Tap("Sell");
        Assert.InRange(m_game.Amount("lemon"), 50, 80);

        m_game.Key(Key.Escape);
        m_game.Wait(0.5);
        m_game.Key(Key.Escape);
        m_game.LeaveResort();
        Assert.Equal(0, m_game.Coins);
    }

    [Fact]
    public void ARelicIsNeitherSoldNorClearedAndClearingAsksFirst()
    {
        Give(("mint", 9), ("planks", 2), ("jade_frog", 1));
        m_game.OpenStorage();
        m_game.Tap("Special");
        m_game.Tap("jade_frog");
        m_game.Until("Not for sale");
        Assert.False(m_game.Find<StorageItemPopUpScreen>().m_sellButton.Interactable);
        m_game.Key(Key.Escape);
        Assert.False(m_game.Sees("ClearItems"));

        m_game.Tap("Shed");
        m_game.Tap("ClearItems");
        m_game.Tap("Cancel");
        Assert.Equal(9, m_game.Amount("mint"));
        m_game.Tap("ClearItems");
        m_game.Tap("Confirm");
        m_game.Tap("Special");
        Assert.Equal(["jade_frog"], Crates);

        m_game.RestartInResort();
        Assert.Equal((0, 0, 1), (m_game.Amount("mint"), m_game.Amount("planks"), m_game.Amount("jade_frog")));
    }

    [Fact]
    public void AnUpgradeIsPaidFromTheBarnAndItsRoomComesWithTheNextTap()
    {
        Give(("soft_currency", 100), ("bricks", 1), ("cement", 1), ("cables", 1), ("mint", 1));
        m_game.OpenStorage();
        m_game.Tap("Enlarge to 85");
        m_game.Wait(1);
        m_game.Tap("UpgradeBuildingScreen/Upgrade");
        m_game.Until("1/60", 2);
        Assert.Equal((false, "1"), (m_game.Sees("Enlarge to 85"), Counts.First()));

        m_game.Tap("Close");
        m_game.Wait(31);
        m_game.TapBuilding("storage_placebo");
        m_game.Until("1/85", 2);
    }

    [Fact]
    public void GoodsOfAnEventThatIsOverAreSoldOnlyOnceAndAnEventsEndClosesBothScreens()
    {
        m_game.Catalogue(
            new Item
            {
                Id = 900,
                Key = "holly",
                Resource = "coin",
                ItemType = ItemType.BUD,
                BasePrice = 10,
                EventId = "winter",
            }
        );
        Give(("holly", 4));
        m_game.OpenStorage();
        m_game.Tap("holly");
        m_game.Tap("Sell");
        Assert.Equal((2, 10), (m_game.Amount("holly"), m_game.ResortCoins));

        m_game.Resolve<IEventDataStorage>().AddEventData(new EventData { Id = "winter" });
        var now = m_game.Resolve<ITimeManager>().UtcNow;
        m_game.Resolve<IEventManager>().RegisterEvent("1", "winter", new(now, now.AddSeconds(4)), isOnline: false);
        m_game.Tap("holly");
        m_game.Until("Sell");
        m_game.Wait(6);
        Assert.Empty(m_game.OpenScreens);
    }

    private void Give(params (string Key, int Amount)[] stacks) =>
        Array.ForEach(stacks, stack => m_game.Give(stack.Key, stack.Amount));
}
