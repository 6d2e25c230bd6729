using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>One pad of a pair. It works while heroes are placed; without a twin, and in the fight, its cell is plain.</summary>
internal abstract class Teleport(string kind, char teleportKey) : ModifierBase(kind + teleportKey)
{
    [Inject]
    private readonly BattleGridService m_grid = null!;

    public sealed override string DescriptionKey => "Teleport";

    protected Teleport? Twin { get; private set; }

    /// <summary>The twin's cell.</summary>
    protected BattleGridNode? FarCell => Twin?.Cell;

    private char TeleportKey => teleportKey;

    protected override void OnCreate()
    {
        Listen<OnFightStartedSignal>(Close);
        Twin = m_grid.SearchNode(cell => IsTwin(cell.Modifier))?.Modifier as Teleport;
        Twin?.Twin = this;
    }

    protected void SetTriggerOnBoth(string trigger)
    {
        if (Twin is null)
            return;
        View?.SetTrigger(trigger);
        Twin.View?.SetTrigger(trigger);
    }

    protected virtual void OnFightStarted() { }

    private bool IsTwin(INodeModifier? modifier) =>
        modifier is Teleport other && other.GetType() != GetType() && other.TeleportKey == TeleportKey;

    private void Close()
    {
        OnFightStarted();
        Twin = null;
        View?.SetTrigger(ModifierView.DISAPPEAR);
    }
}

/// <summary>Sends a unit that is placed on it to its destination.</summary>
internal sealed class TeleportOrigin(char teleportKey)
    : Teleport(GridModifierKeys.TELEPORT_ORIGIN, teleportKey),
        ITeleportModifier
{
    /// <summary>Whether a hero stands on it who could go through. Heroes stay where the last round left them.</summary>
    public bool IsCovered => IsOpen && !Cell.IsEmpty;

    /// <summary>Whether whoever is put on it goes through.</summary>
    public bool IsOpen => FarCell is { IsEmpty: true };

    public bool IsNodeAvailable() => FarCell?.IsEmpty != false;

    public void OnPlaceOnNode(BattleUnit unit)
    {
        if (FarCell is not { IsEmpty: true } destination)
            return;
        Cell.ClearActor();
        destination.PlaceActor(unit);
        unit.Node.Position = destination.WorldPosition;
    }

    protected override void OnUpdate()
    {
        if (View is { } view && IsOpen && IsCovered != (view.State == ModifierView.COVERED))
            view.SetTrigger(IsCovered ? ModifierView.COVERED : ModifierView.FREE);
    }
}

/// <summary>Where the units of its origin arrive. While one stands here, the origin is closed.</summary>
internal sealed class TeleportDestination(char teleportKey)
    : Teleport(GridModifierKeys.TELEPORT_DESTINATION, teleportKey),
        IPlaceOnNodeModifier,
        IOnRemoveFromNodeModifier
{
    public void OnPlaceOnNode(BattleUnit unit) => SetTriggerOnBoth(ModifierView.OCCUPIED);

    public void OnRemoveFromNode(BattleUnit unit) => SetTriggerOnBoth(ModifierView.FREE);

    protected override void OnFightStarted() => Cell.NodeUnit?.Conditions.Add(UnitConditions.Teleported);
}
