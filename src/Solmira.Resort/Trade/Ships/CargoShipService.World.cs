using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Buildings.Views.Harbour;
using Solmira.Resort.World.Design;

namespace Solmira.Resort.Trade.Ships;

// The piers and ships on the map. They only show what the clock has decided.
internal sealed partial class CargoShipService : IDisposable
{
    public const int MAX_LANES = 3;

    /// <summary>An open lane card sees the return first, and takes over.</summary>
    private static readonly TimeSpan s_returnDelay = TimeSpan.FromSeconds(1);

    private readonly Routine?[] m_scheduledReturns = new Routine?[MAX_LANES];

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly IslandMap m_map = null!;

    /// <summary>In lane order.</summary>
    public ShipView[] ShipViews { get; private set; } = [];
    public PierView[] PierViews { get; private set; } = [];

    public void ScheduleShipReturn(int index)
    {
        UnScheduleShipReturn(index);
        if (index < ShipViews.Length)
            m_scheduledReturns[index] = Coroutiner.DoCoroutine(AwaitReturn(m_cargoShips[index]!));
    }

    public void UnScheduleShipReturn(int index) => m_scheduledReturns.ElementAtOrDefault(index)?.Stop();

    public void Dispose() => Array.ForEach(m_scheduledReturns, routine => routine?.Stop());

    // It watches the date and not a length of time, since a power-up can bring the return forward.
    private IEnumerator<Wait> AwaitReturn(ICargoShip ship)
    {
        yield return Wait.While(() => m_timeManager.UtcNow < ship.GetCooldown() + s_returnDelay);
        ShipViews[ship.LaneIndex].PlayAnimation(isGoing: false);
        m_signalBus.Fire<OnCargoShipLaneEndedAutomaticSignal>();
    }

    private void CreateVisitedShips(IBuilding building)
    {
        BuildBerths(building);
        Array.ForEach(PierViews, pier => pier.SetState(isFixed: true));
        Array.ForEach(ShipViews, ship => ship.SetIdle());
    }

    private void CreateWorldShips(IBuilding building)
    {
        BuildBerths(building);
        SetUpShips();
    }

    private void BuildBerths(IBuilding building)
    {
        if (m_buildingService.GetBuildingView(building.Id) is not BuildingView office)
        {
            Log.Error("ERROR: CARGOSHIP NOT FOUND IN THE SCENE");
            return;
        }
        (PierViews, ShipViews) = Berths.Build(office, m_map);
        SortShips();
    }

    private void SortShips()
    {
        Array.ForEach(PierViews, pier => pier.SetLayerAndOrder(SortingLayers.TILEMAP_DYNAMIC));
        Array.ForEach(ShipViews, ship => ship.SetLayerAndOrder(SortingLayers.TILEMAP_DYNAMIC));
    }

    private void SetUpShips()
    {
        foreach (var (lane, view) in ShipViews.Index())
        {
            var ship = m_cargoShips.ElementAtOrDefault(lane);
            PierViews[lane].SetState(isFixed: ship is { IsUnlocked: true });
            UnScheduleShipReturn(lane);
            if (ship is not { IsUnlocked: true })
                view.SetInvisible();
            else if (!ship.IsUnderWay)
                view.SetIdle();
            else
            {
                view.SetAlreadyAnimatedState();
                ScheduleShipReturn(lane);
            }
        }
    }

    private void OnApplicationFocus(OnApplicationFocusSignal signal)
    {
        if (!signal.Focus)
            return;
        m_cargoShips = m_cargoShipManager.FetchCargoShips(CargoShipBuilding!.Id);
        SetUpShips();
    }
}
