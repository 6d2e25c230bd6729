using Solmira.Resort.World.Pointing;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Neighborhoods.Unlocking;

/// <summary>On the neighborhoods tilemap: a tap on locked land opens its screen.</summary>
internal sealed class ClickReceiver : Component, IPointerClickReceiver
{
    [Inject(nameof(TilemapEnum.Neighborhoods))]
    private readonly Tilemap m_tilemap = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly Camera m_camera = null!;

    public void OnPointerClick(PointerEvent eventData)
    {
        if (m_friendMode.IsFriendMode)
            return;

        // A sign stands for its land, also where its board reaches over the neighbour's.
        var point =
            eventData.PressHit?.Node.FindInParents<NeighborhoodSign>()?.Node.Position
            ?? m_camera.ScreenToWorld(eventData.Position);
        var cell = m_tilemap.WorldToCell(point);
        var id = m_neighborhoodManager.GetNeighborhoodIdByCell(cell);
        if (id == NeighborhoodManager.NONE)
            Log.Warning($"Invalid neighborhood: {Cells.Text(cell)}");
        else if (
            !m_neighborhoodManager.IsUnlocked(id) && m_neighborhoodManager.GetNeighborhoodModelById(id) is { } model
        )
            m_screenManager.GetScreen<NeighborhoodScreen>().Show(new NeighborhoodScreenController(model));
    }

    protected override void OnStart() =>
        Listen<OnNeighborhoodUnlockedSignal>(signal =>
            m_neighborhoodManager.GetNeighborhoodById(signal.NeighborhoodId)?.Cells.ForEach(m_tilemap.RefreshTile)
        );
}
