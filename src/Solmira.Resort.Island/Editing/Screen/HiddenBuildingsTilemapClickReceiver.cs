using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Pointing;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing.Screen;

/// <summary>A click on the coloured cell of a hidden building finishes the move, and picks that building up.</summary>
internal sealed class HiddenBuildingsTilemapClickReceiver : Component, IPointerClickReceiver
{
    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    [Inject]
    private readonly Camera m_camera = null!;

    public void OnPointerClick(PointerEvent eventData)
    {
        var screen = m_screenManager.GetScreen<DragObjectScreen>();
        var point = m_camera.ScreenToWorld(eventData.Position);
        if (!screen.IsShown() || screen.Controller.IsBuying || !m_neighborhoodManager.IsUnlocked(point))
            return;
        var origin = m_buildingsTilemap.OriginOf(m_buildingsTilemap.WorldToCell(point));
        if (m_buildingsTilemap.GetTile(origin) is IsoTile { IsBuilding: false })
            return;
        if (m_worldManager.MovableAt(m_buildingsTilemap, point) is not { } building)
        {
            var cell = Cells.Text(m_buildingsTilemap.WorldToCell(point));
            Log.Error($"HiddenBuildingsTilemapClickReceiver.OnPointerClick() Null OBJ -> instantiatedObjectAt: {cell}");
            return;
        }
        screen.SwitchTo(building);
    }
}
