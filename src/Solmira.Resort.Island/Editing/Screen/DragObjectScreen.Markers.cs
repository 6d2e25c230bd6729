using Solmira.Resort.Buildings;
using Solmira.Resort.Editing.Markers;

namespace Solmira.Resort.Editing.Screen;

// The marker and the arrows that the lifted building carries. A click on an arrow moves it by one cell.
internal sealed partial class DragObjectScreen
{
    /// <summary>In cells, in the order of <see cref="Arrows"/>.</summary>
    private static readonly Int2[] s_steps = [new(0, 1), new(0, -1), new(-1, 0), new(1, 0)];

    /// <summary>In the middle of the footprint; the arrows lie on it.</summary>
    internal required Node m_followObject;
    internal required Node m_leftArrow;
    internal required Node m_rightArrow;
    internal required Node m_upArrow;
    internal required Node m_downArrow;

    [Inject]
    private readonly TavishInstantiator m_instantiator = null!;

    public required Canvas CanvasWorld { get; init; }

    private Node[] Arrows => [m_leftArrow, m_rightArrow, m_downArrow, m_upArrow];

    /// <summary>Null once it has been destroyed with the object that it lay under.</summary>
    public EditModeCustomizableTileBase? EditModeCustomizableTileBase
    {
        get => field.Exists() ? field : null;
        private set;
    }

    public void SetParentInCanvasWorlds(Node parent, Int2 tileSize)
    {
        CanvasWorld.Node.SetParent(parent);
        EditModeCustomizableTileBase ??= m_instantiator.Instantiate<EditModeCustomizableTileBase>(
            m_assetService.GetTileBasePrefab()!(),
            parent
        );
        EditModeCustomizableTileBase.Node.SetParent(parent);
        EditModeCustomizableTileBase.ConfigBase(tileSize.X, tileSize.Y);
        Surround(tileSize);
    }

    public void RollbackParentCanvasWorlds()
    {
        CanvasWorld.Node.SetParent(Node);
        AdjustOnCanvasWorlds();
        EditModeCustomizableTileBase?.Hide();
    }

    public void AdjustOnCanvasWorlds() =>
        (CanvasWorld.Node.LocalPosition, CanvasWorld.Node.LocalScale, CanvasWorld.SortingLayer) = (
            Vector2.Zero,
            Vector2.One,
            SortingLayers.CLICKABLE
        );

    public void AdjustArrows(int tileX, int tileY)
    {
        var (a, d, q) = (0.43f * tileX, 0.86f * tileX / tileY, tileY / 4f);
        Vector2[] places =
            tileX == tileY ? [new(-a, q), new(a, -q), new(-a, -q), new(a, q)]
            : tileX > tileY ? [new(-d / 2, q), new(d / 2, -q), new(-d, -2 * q), new(d, 2 * q)]
            : [new(-2 * a, 1.5f * q), new(2 * a, -q), new(-a / 2, -q / 2), new(a, q / 2)];
        foreach (var (arrow, place) in Arrows.Zip(places))
            arrow.LocalPosition = place;
    }

    /// <summary>By how many cells a click there moves the building. Null beside the arrows.</summary>
    public Int2? StepOfArrow(Node? pressed) =>
        Array.FindIndex(Arrows, arrow => pressed?.IsWithin(arrow) == true) is >= 0 and var index
            ? s_steps[index]
            : null;

    private void OnBuildingFlipped(OnBuildingFlippedSignal signal) =>
        Surround(signal.IsoTile.GetSize(signal.IsFlipped));

    private void Surround(Int2 size)
    {
        m_followObject.LocalPosition = m_buildingsTilemap.Grid.CellToLocal(size) / 2;
        AdjustOnCanvasWorlds();
        AdjustArrows(size.X, size.Y);
    }
}

/// <summary>Lies on the canvas that is lent to the lifted building, and warns if it is destroyed before it is given back.</summary>
internal sealed class CanvasWorldEditMode : Component
{
    protected override void OnDestroy()
    {
        if (Node.Parent?.Find<DragObjectScreen>() is null)
            Log.Warning("THIS OBJECT ONLY CAN BE DESTROYED WHEN ENTERING FRIEND MODE, PLEASE CHECK STACKTRACE");
    }
}
