using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.UI.Cells;

namespace Solmira.Game.Tests.Resort.Shop;

public sealed class CatalogueTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    private ShopItemManager Catalogue => m_game.Resolve<ShopItemManager>();
    private IEnumerable<string> Cards => m_game.Shop.GetActiveItens().Select(card => card.ItemKey);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheLimitIsTheLargestRowReachedPlusTheBonus()
    {
        var item = Ware("gazebo");
        item.ShopItemLimits.Add(
            new()
            {
                PlayerLevel = 5,
                ResortLevel = 2,
                TotalAmount = 4,
            }
        );
        m_game.Resolve<BuildingPersistence>().AddBonusBuildingsLimit(item.Key, 1);

        (int Player, int Resort)[] levels = [(0, 9), (4, 3), (5, 1), (5, 2)];
        Assert.Equal([0, 3, 3, 5], levels.Select(at => Catalogue.GetLimit(item, at.Player, at.Resort, true)));
    }

    [Fact]
    public void EscapeLeavesACategoryBeforeItLeavesTheShop()
    {
        m_game.OpenShop();
        m_game.Tap("Housing");
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.Equal((true, true, false), (m_game.Sees("Decorations"), m_game.Shop.IsShown(), m_game.Sees("Back")));

        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.False(m_game.Shop.IsShown());
    }

    [Fact]
    public void ItemsAreNewUntilTheyAreSeenAndAgainWhenTheirLimitRisesOrOneIsStored()
    {
        m_game.OpenShop();
        Assert.True(m_game.Sees("Housing/New"));
        Assert.False(m_game.Sees("Attraction/New") || m_game.Sees("Production") || m_game.Sees("Events"));
        m_game.Tap("Housing");
        m_game.Until("bungalow/New");
        m_game.Tap("Back");
        Assert.False(m_game.Sees("Housing/New"));

        m_game.Tap("Decorations");
        Assert.Equal(["street", "fence", "signpost", "bench"], Cards.Take(4));
        Assert.Equal(
            ["4", "1", "1", "0"],
            m_game.Shop.DecorationCategoryTabs.Select(tab => tab.m_notificationText.Text)
        );
        m_game.Tap("Beach");
        Assert.Equal("palm", Cards.First());
        Assert.False(m_game.Sees("Park/Badge"));

        m_game.RestartInResort();
        Assert.Equal(["flower_bed"], NewItems());
        m_game.StoreBuilding("gazebo");
        m_game.StoreBuilding("palm");
        m_game.Resolve<PlayerManager>().DebugPlayerLevelUp(4);
        Assert.Superset(new HashSet<string> { "bungalow", "gazebo", "palm" }, NewItems().ToHashSet());
        Assert.DoesNotContain("bench", NewItems());
    }

    [Fact]
    public void ACardOffersAStoredCopyItsPriceTheLevelItAwaitsOrNothing()
    {
        m_game.StoreBuilding("gazebo");
        (string Key, string[] Says)[] cards =
        [
            ("gazebo", ["Place", "1"]),
            ("signpost", ["Free"]),
            ("bungalow", ["100", "1/3", "+15"]),
            ("stilt_hut", ["Level", "4"]),
            ("sun_statue", ["Rank", "II"]),
            ("greenhouse", ["All built", "1/1"]),
        ];
        foreach (var (key, says) in cards)
            Assert.Superset(says.ToHashSet(), m_game.FindCard(key).Texts);
        Assert.Equal("greenhouse", Cards.Last());
        Assert.DoesNotContain("tea_house", Cards);
    }

    [Fact]
    public void TheTooltipOfACardCoversNoneOfItsWords()
    {
        m_game.OpenShop();
        m_game.Tap("Decorations");
        m_game.Wait(1);
        foreach (var key in (string[])["street", "signpost"])
        {
            var card = m_game.Shop.GetActiveItens().Single(card => card.ItemKey == key);
            m_game.MoveTo(card.m_tooltipShower);
            m_game.Wait(0.6);
            var bubble = m_game.Find<TooltipGenericScreen>().m_bubble.WorldRect;
            Assert.All(card.Node.FindAll<Label>(), label => Assert.False(label.Node.WorldRect.Overlaps(bubble)));
        }
    }

    [Fact]
    public void LevelsListWhatTheyAddToTheShop()
    {
        Assert.Equal(
            ["Sweet Kitchen", "Beach Torch", "Fountain"],
            Names(Catalogue.GetShopItemUnlockedByPlayerLevel(5))
        );
        Assert.Equal(["Sun Statue"], Names(Catalogue.GetShopItemUnlockedByResortLevel(8)));

        static IEnumerable<string> Names(List<RewardViewData> unlocks) => unlocks.Select(unlock => unlock.RewardName);
    }

    [Fact]
    public void AnEventsBuildingIsSoldWhileItRunsAndARowWithoutABuildingIsLeftOut()
    {
        m_game.ToleratesErrors = true;
        Catalogue.LoadShopItems([new ShopItem { Key = "castle", BuildingId = 999 }, Ware("carousel", "fair")]);
        Assert.Contains("castle", Assert.Single(m_game.Errors).Message);

        var now = m_game.Resolve<ITimeManager>().UtcNow;
        m_game.Resolve<IEventDataStorage>().AddEventData(new EventData { Id = "fair" });
        m_game
            .Resolve<IEventManager>()
            .RegisterEvent("1", "fair", new DateRange(now, now.AddMinutes(5)), isOnline: false);
        m_game.OpenShop();
        m_game.Tap("Events");
        Assert.Equal(["carousel"], Cards);
        m_game.Until("carousel/Countdown");

        m_game.Sleep(TimeSpan.FromMinutes(5));
        m_game.Step(2);
        Assert.Empty(Cards);
        m_game.OpenShop();
        Assert.False(m_game.Sees("Events"));
    }

    private ShopItem Ware(string key, string? eventId = null) =>
        new()
        {
            Key = key,
            BuildingId = m_game.ShopItem(key).BuildingId,
            Category = ShopItemCategory.Events,
            EventID = eventId,
            ShopItemLimits = [new() { PlayerLevel = 1, TotalAmount = 2 }],
        };

    private List<string> NewItems() =>
        [
            .. Catalogue
                .ShopItems.Where(m_game.Resolve<ShopItemService>().NeedNotificationNewItem)
                .Select(item => item.Key),
        ];
}
