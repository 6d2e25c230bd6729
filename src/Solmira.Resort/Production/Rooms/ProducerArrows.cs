using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.UI.Tooltips;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Production.Rooms;

/// <summary>The arrows at a room's sides, which lead round the player's producers of one type.</summary>
internal sealed class ProducerArrows : Component
{
    internal required Button m_nextButton;
    internal required Button m_previousButton;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private IBuilding? m_current;

    /// <summary>The screen is to show this building.</summary>
    public event Action<IBuilding>? Turned;

    public List<BuildingView> Producers { get; } = [];

    /// <summary>Covers the room that it is added to.</summary>
    public static Node Template(out ProducerArrows arrows) =>
        new Node("Arrows")
            .Fill()
            .Add(
                Arrow("arrow-left", out var previous).Named("Previous").Pinned(Anchor.Left, 60, -40),
                Arrow("arrow-right", out var next).Named("Next").Pinned(Anchor.Right, -60, -40)
            )
            .With(arrows = new ProducerArrows { m_nextButton = next, m_previousButton = previous });

    /// <summary>Starts at a building, and gathers those of its type that are in use.</summary>
    public void UpdateAvailableFactories(IBuilding current)
    {
        m_current = current;
        Producers.Clear();
        Producers.AddRange(m_buildingService.BuildingViews.Where(view => IsAvailable(view.Building, current)));
        foreach (var arrow in (Button[])[m_nextButton, m_previousButton])
            arrow.AllowIf(Producers.Count > 1, "greyed.only_producer");
    }

    public void Next() => Turn(1);

    public void Previous() => Turn(-1);

    protected override void OnCreate()
    {
        m_nextButton.Clicked += Next;
        m_previousButton.Clicked += Previous;
    }

    private static Node Arrow(string icon, out Button button) =>
        Kit.IconButton(ButtonStyle.Secondary, icon, out button, 96).Tall(132);

    private bool IsAvailable(IBuilding? building, IBuilding like) =>
        building is { IsLocked: false, IsBlocked: false, IsUpgrading: false }
        && building.Model.Type == like.Model.Type
        && m_neighborhoodManager.GetNeighborhoodByBuidingId(building.Id) is { } land
        && m_neighborhoodManager.IsUnlocked(land.NeighborhoodId);

    private void Turn(int step)
    {
        var index = Producers.FindIndex(view => view.Building?.Id == m_current?.Id);
        if (index < 0)
            return;
        m_current = Producers[(index + step + Producers.Count) % Producers.Count].Building!;
        m_screenManager.GetScreen<TooltipRequirementScreen>().Hide();
        Turned?.Invoke(m_current);
    }
}
