using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.UI;

namespace Solmira.Game.Tests.Resort.Events;

public sealed class EventManagerTests : IDisposable
{
    private readonly GameDriver m_game = new();
    private readonly List<string> m_heard = [];

    public EventManagerTests()
    {
        m_game.Server.Options.RemoteSettings["starter_event"] = "welcome";
        m_game.Load();
        m_game.EnterResort();
        Definitions.AddEventModuleData(new ProbeData { Id = "probe" });
        Definitions.AddEventModuleData(new ProbeData { Id = "broken" });
        Definitions.AddEventData(
            new EventData
            {
                Id = "winter",
                ModuleIds = ["probe"],
                OutlineColorHex = "#00f",
            }
        );
        Definitions.AddEventData(new EventData { Id = "welcome" });
        Events.OnEventStarted += started => m_heard.Add($"start {started.InstanceId}");
        Events.OnEventFinished += finished => m_heard.Add($"finish {finished.InstanceId}");
    }

    private IEventManager Events => m_game.Resolve<IEventManager>();
    private IEventDataStorage Definitions => m_game.Resolve<IEventDataStorage>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AnEventOutlinesItsGoodsShowsItsWatchersObjectAndTakesBothAwayAtItsEnd()
    {
        var holly = new Item
        {
            Id = 900,
            Key = "holly",
            Resource = "coin",
            ItemType = ItemType.BUD,
            EventId = "winter",
        };
        m_game.Catalogue(holly);
        var banner = Kit.Verbatim(Theme.Title, "Winter").Hidden();
        var watcher = new ActivatorEventModuleWatcher { m_typeToWatch = typeof(Probe), m_target = banner };
        m_game
            .Resolve<Scene>()
            .Add(Kit.Canvas(SortingLayers.SCREENS, 0, banner, ResortKit.Reward(out var cell)).With(watcher));
        m_game.Step();

        Register("12", "winter", 0, 10);
        m_game.Wait(1);
        m_game.Give("holly", 4);
        cell.Construct(new ItemReward(holly.Id, 1));
        Assert.True(banner.IsActive);
        Assert.NotNull(cell.Icon.Look);
        Assert.Equal(new Color(0, 0, 1), Events.GetEventOutlineColor(holly));
        Assert.Equal("12.probe", Assert.Single(Events.GetActiveEventModules<Probe>()).Persistence.Id);
        Assert.Equal(["12"], Events.UncollectedEvents);

        m_game.Wait(10);
        cell.CheckForEventOutline();
        Assert.Equal((false, null, 0), (banner.IsActive, cell.Icon.Look, m_game.Amount("holly")));
        Assert.Equal(["start 12", "finish 12"], m_heard);
    }

    [Fact]
    public void OnlineEventsWaitForTheirFeatureAndAllWaitForTheStarterEvent()
    {
        Register("ended", "winter", -9, -1, isOnline: true);
        Register("online", "winter", 0, 60, isOnline: true);
        Assert.Equal(["finish ended"], HeardIn(1));
        Assert.False(Events.IsCurrentEvent("winter"));

        m_game.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.EVENT);
        Assert.Equal(["start online"], HeardIn(1));

        Register("first", "welcome", 0, 3);
        Assert.Equal(["start first", "finish online"], HeardIn(1));
        Assert.Equal(["start online", "finish first"], HeardIn(3));

        Events.UnregisterEvent("online");
        Assert.Equal(["finish online"], HeardIn(1));
    }

    [Fact]
    public void FaultsAreLoggedAndStopNeitherTheEventNorTheOthers()
    {
        m_game.ToleratesErrors = true;
        Definitions.AddEventData(new EventData { Id = "odd", ModuleIds = ["broken", "missing", "probe"] });
        Events.OnEventModuleActivated += _ => throw new InvalidOperationException();
        Events.OnEventModuleActivated += module => m_heard.Add(module.InstanceId);

        Register("a", "odd", 0, 60);
        Register("a", "winter", 0, 60);
        Register("b", "unknown", 1, 60);

        Assert.Equal(
            ["start a", "a.broken", "a.probe", "a.analyticsmodule", "start b", "b.analyticsmodule"],
            HeardIn(2)
        );
        Assert.Equal(EventData.DEFAULT_ID, Events.GetEvent("b")!.Data.Id);
        Assert.Equal(8, m_game.Errors.Count);
    }

    [Fact]
    public void AShopTabShowsTheNamedPictureOrElseTheItemsOwnBuilding()
    {
        (string? Icon, string Picture)[] cases =
        [
            ("regatta_icon", "trophy"),
            ("building_key.pool", "pool"),
            ("building_key.nothing", "bungalow"),
            ("nothing", "bungalow"),
            (null, "bungalow"),
        ];

        foreach (var (icon, picture) in cases)
        {
            Definitions.AddEventData(new EventData { Id = $"with {icon}", ShopCategoryIcon = icon });
            var shopItem = new ShopItem { BuildingId = 30, EventID = $"with {icon}" };
            Assert.EndsWith(picture, Events.GetEventCategoryIcon(shopItem)!.Name);
        }
    }

    private void Register(string instanceId, string dataId, double from, double to, bool isOnline = false)
    {
        var now = m_game.Resolve<ITimeManager>().UtcNow;
        Events.RegisterEvent(instanceId, dataId, new(now.AddSeconds(from), now.AddSeconds(to)), isOnline);
    }

    private List<string> HeardIn(double seconds)
    {
        m_heard.Clear();
        m_game.Wait(seconds);
        return m_heard;
    }

    private sealed class ProbeData : BaseEventModuleData
    {
        public override Type EntityType => typeof(Probe);
        public override Type PersistenceType => typeof(ProbePersistence);
    }

    [StoredAs(nameof(ProbePersistence))]
    private sealed class ProbePersistence : BaseEventModulePersistence;

    private sealed class Probe(string instanceId, ProbeData data, ProbePersistence persistence)
        : BaseEventModule<ProbeData, ProbePersistence>(instanceId, data, persistence)
    {
        public override void OnActivated()
        {
            if (Data.Id == "broken")
                throw new InvalidOperationException();
        }
    }
}
