using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Grid;

/// <summary>A cell of the board. It holds at most one unit, one reservation and one modifier.</summary>
internal sealed partial class BattleGridNode : Component
{
    public const int BASE_SORT_VALUE = 30;

    /// <summary>How a cell glows for a hero who cannot be placed there yet.</summary>
    private static readonly Look s_faint = new() { Tint = Color.White.WithAlpha(0.3f) };

    [Inject]
    private readonly IRound m_round = null!;

    internal required Node m_selectOverlay;
    internal required SpriteRenderer m_glow;
    internal required Node m_plus;
    internal required Node m_art;
    internal required SpriteRenderer m_tile;
    internal required SpriteRenderer m_calm;
    internal required SpriteRenderer m_print;
    internal required NodeImageController m_nodeImageController;

    private readonly List<BattleGridNode> m_neighbors = [];

    /// <summary>Raised when the answer of <see cref="IsAvailable"/> changes through a unit or a reservation.</summary>
    public event Action? OnUpdateAvailability;

    /// <summary>The column from the left and the row from the top.</summary>
    public required Int2 Index { get; init; }
    public required bool IsEnemyNode { get; init; }

    /// <summary>Where the modifier's picture hangs.</summary>
    public required Node ModifierGroup { get; init; }
    public INodeModifier? Modifier { get; set; }
    public BattleUnit? NodeUnit { get; private set; }

    /// <summary>The unit that is on its way here.</summary>
    public BattleUnit? ReservedForActor { get; private set; }
    public bool IsEmpty => NodeUnit is null;
    public bool IsNotReserved => ReservedForActor is null;
    public bool IsHighlighted => m_selectOverlay.IsActiveSelf;

    /// <summary>The tint that the place gives the cell while a round is prepared.</summary>
    public Color Light
    {
        set => m_tile.Color = value;
    }

    /// <summary>What the place leaves on every third cell in a fight: sand, leaves, cracks.</summary>
    public Sprite? Print
    {
        set => m_print.Sprite = IsWorn(Index) ? value : null;
    }

    /// <summary>What a rock looks like here; null for the usual one.</summary>
    public Sprite? Rock { get; set; }

    /// <summary>How high its picture is lifted off the ground, in design pixels. Who stands on it does not move.</summary>
    public float Lift
    {
        set => m_art.LocalPosition = BattleSpace.Pixels(0, value);
    }

    /// <summary>The sorting order of what stands here: lower rows cover higher ones.</summary>
    public int NodeSortOrder => Index.Y * BASE_SORT_VALUE;
    public Vector2 WorldPosition => Node.Position;

    /// <summary>In world units.</summary>
    public Vector2 Size => m_nodeImageController.GetNodeSize();

    /// <summary>In the grid's order, which breaks the ties of the path search.</summary>
    public ListView<BattleGridNode> Neighbors => m_neighbors;

    public bool IsAvailable() =>
        IsEmpty && IsNotReserved && (Modifier is not INodeAccessModifier access || access.IsNodeAvailable());

    /// <summary>Sets the occupant and drops the reservation, without telling the modifier.</summary>
    public void SetNodeActor(BattleUnit? unit)
    {
        m_nodeImageController.SetUnitColor(unit);
        Occupy(unit, reservedFor: null);
        unit?.BattleUnitView.ChangeSortValue(NodeSortOrder);
    }

    public void ClearActor() => SetNodeActor(null);

    public void ReserveForActor(BattleUnit? unit)
    {
        m_nodeImageController.SetReservedColor(unit);
        Occupy(NodeUnit, reservedFor: unit);
    }

    public void PlaceActor(BattleUnit unit)
    {
        SetNodeActor(unit);
        (Modifier as IPlaceOnNodeModifier)?.OnPlaceOnNode(unit);
    }

    public void RemoveActor(BattleUnit unit)
    {
        ClearActor();
        (Modifier as IOnRemoveFromNodeModifier)?.OnRemoveFromNode(unit);
    }

    public void UnitEnter(BattleUnit unit)
    {
        SetNodeActor(unit);
        (Modifier as INodeOnStepOnModifier)?.OnStepOnNode(unit);
    }

    public void UnitExit(BattleUnit unit)
    {
        ClearActor();
        (Modifier as INodeOnStepOffModifier)?.OnStepOffNode(unit);
    }

    public List<BattleGridNode> GetNeighbors() => [.. m_neighbors];

    public void AddNeighbor(BattleGridNode node)
    {
        if (m_neighbors.Contains(node))
            Log.Error("Trying add same node twice!");
        else
            m_neighbors.Add(node);
    }

    public int GetDistanceToNode(BattleGridNode other) =>
        HexagonalHelper.ManhattanDistance(
            HexagonalHelper.SquigglyToAxial(Index),
            HexagonalHelper.SquigglyToAxial(other.Index)
        );

    /// <summary>Lights the cell. Every highlight looks the same, whatever colour is asked for.</summary>
    /// <param name="color">Not used.</param>
    /// <param name="invites">Whether it is bright, and a free cell also has a sign that a hero can be placed there.</param>
    public void Highlight(Color color = default, bool invites = true)
    {
        m_glow.Look = invites ? null : s_faint;
        m_plus.SetActive(invites && m_round.IsPreparing && !IsEnemyNode && Modifier is null && IsAvailable());
        m_selectOverlay.SetActive(true);
    }

    public void ClearHighlight(Color color = default) => m_selectOverlay.SetActive(false);

    /// <summary>Covers the colour of its side, which tells who may place here, with one that both sides share.</summary>
    /// <param name="tone">The shared colour.</param>
    /// <param name="share">How far, from 0 to 1.</param>
    public void Calm(Color tone, float share)
    {
        m_calm.Color = tone.WithAlpha(share);
        m_print.Color = Color.White.WithAlpha(share);
        m_tile.Enabled = share < 1;

        // A cell stays taken until its fighter has reached the next one, so in a fight its tint would lag behind.
        m_nodeImageController.SetVisible(share == 0);
    }

    protected override void OnCreate()
    {
        Calm(Color.White, 0);
        if (IsEnemyNode)
            m_nodeImageController.SetEnemySideColor();
    }

    private void Occupy(BattleUnit? unit, BattleUnit? reservedFor)
    {
        var wasAvailable = IsAvailable();
        (NodeUnit, ReservedForActor) = (unit, reservedFor);
        if (wasAvailable != IsAvailable())
            OnUpdateAvailability?.Invoke();
    }
}
