namespace Solmira.Engine.Tests.Wiring;

public sealed class ContainerTests : IDisposable
{
    private readonly Container m_project = new();

    public void Dispose() => m_project.Dispose();

    [Fact]
    public void ACycleThroughAFieldResolvesFromEitherEnd()
    {
        foreach (var first in (Type[])[typeof(Shop), typeof(Till)])
        {
            var container = new Container();
            container.Bind<Shop>();
            container.Bind<Till>();
            container.Resolve(first);

            var shop = container.Resolve<Shop>();
            Assert.Same(shop, shop.Till.Shop);
        }
    }

    [Theory]
    [InlineData(typeof(Harbour))]
    [InlineData(typeof(Pier))]
    [InlineData(typeof(Ship))]
    public void ACycleWithOneFieldAmongConstructorsResolvesInAnyOrder(Type first)
    {
        m_project.Bind<Harbour>();
        m_project.Bind<Pier>();
        m_project.Bind<Ship>();

        m_project.Resolve(first);

        var (harbour, ship) = (m_project.Resolve<Harbour>(), m_project.Resolve<Ship>());
        Assert.Same(harbour, ship.Harbour);
        Assert.Same(ship, harbour.Pier.Ship);
        Assert.Same(ship, Assert.Single(harbour.Pier.Fleet));
        Assert.Same(ship, Assert.Single(harbour.Pier.ShipWhenOpened));
    }

    [Theory]
    [InlineData(typeof(Hen), "Hen > Egg")]
    [InlineData(typeof(Egg), "Egg > Hen")]
    public void ACycleOfConstructorsAloneIsRefusedWithItsChainAndCure(Type first, string chain)
    {
        m_project.Bind<Hen>();
        m_project.Bind<Egg>();

        var error = Assert.Throws<WiringException>(() => m_project.Resolve(first));

        Assert.EndsWith($"inject a field instead, asked for by {chain}.", error.Message);
    }

    [Fact]
    public void AServiceBoundForOneContractKeepsItsCollectedInterfacesOnly()
    {
        m_project.Bind<ILight, Beacon>();

        m_project.CreateEagerServices();
        m_project.Tickables.Tick();

        Assert.Equal(1, m_project.Resolve<ILight>().Flashes);
        Assert.False(m_project.Has<ILandmark>());
    }

    [Fact]
    public void AMissingBindingNamesTheChainThatAskedForIt()
    {
        m_project.Bind<Till>();

        var error = Assert.Throws<WiringException>(() => m_project.Create<Shop>());

        Assert.Equal("Nothing is bound as Shop, asked for by Shop > Till.", error.Message);
    }

    [Fact]
    public void ExtraArgumentsAreMatchedByTypeInOrder()
    {
        var target = new Uri("unit://target");

        var hit = m_project.Create<Hit>(null, target, 3, 0.5f, 7);

        Assert.Equal(new Hit(m_project, null, target, 3, 7, 0.5f, true), hit);
    }

    [Fact]
    public void ASceneHidesTheProjectsBindingAndListsBoth()
    {
        var scene = new Container(m_project);
        m_project.BindInstance("project");
        m_project.BindInstance("named").WithId("id");
        scene.BindInstance("scene");

        Assert.Equal("scene", scene.Resolve<string>());
        Assert.Equal("named", scene.Resolve<string>("id"));
        Assert.Equal(["scene", "project"], scene.Resolve<List<string>>());
    }

    [Fact]
    public void SignalsBearChangesDuringDeliveryAndEndWithTheirScene()
    {
        var scene = new Container(m_project);
        var (projectBus, sceneBus) = (m_project.Resolve<SignalBus>(), scene.Resolve<SignalBus>());
        List<string> heard = [];
        void Removed(int n) => heard.Add($"removed {n}");
        void Added(int n) => heard.Add($"added {n}");
        projectBus.Subscribe<int>(n =>
        {
            heard.Add($"project {n}");
            sceneBus.Unsubscribe<int>(Removed);
            sceneBus.Subscribe<int>(Added);
        });
        sceneBus.Subscribe<int>(Removed);

        sceneBus.Fire(1);
        projectBus.Fire(2);
        scene.Dispose();
        new Container(m_project).Resolve<SignalBus>().Subscribe<int>(n => heard.Add($"next scene {n}"));
        sceneBus.Fire(3);

        Assert.Equal(["project 1", "project 2", "added 2", "project 3"], heard);
    }

    private interface ILight
    {
        int Flashes { get; }
    }

    private interface ILandmark;

    private sealed class Beacon : ILight, ILandmark, ITickable
    {
        public int Flashes { get; private set; }

        public void Tick() => Flashes++;
    }

    private sealed record Hen(Egg Egg);

    private sealed record Egg(Hen Hen);

    private sealed record Harbour(Pier Pier);

    private sealed record Ship(Harbour Harbour);

    private sealed class Pier
    {
        [Inject]
        public Ship Ship { get; set; } = null!;

        [Inject]
        public List<Ship> Fleet { get; set; } = null!;

        public List<Ship> ShipWhenOpened { get; } = [];

        [Inject]
        public void Open() => ShipWhenOpened.Add(Ship);
    }

    private sealed class Shop(Till till)
    {
        public Till Till => till;
    }

    private abstract class Furniture
    {
        [Inject]
        private readonly Shop m_shop = null!;

        public Shop Shop => m_shop;
    }

    private sealed class Till : Furniture;

    private sealed record Hit(
        Container Container,
        Uri? Attacker,
        Uri Target,
        int Damage,
        int Count,
        float Delay,
        bool CanBlock = true
    );
}
