namespace Solmira.Resort.Buildings.Views;

/// <summary>
/// For developers: has the label of its node follow a building, for as long as that is switched on.
/// Nothing calls this yet.
/// </summary>
internal sealed class BuildingViewGuidDebug : Component
{
    private const float FOLLOW_RATE = 10;

    public Node? Target { get; set; }

    protected override void OnUpdate()
    {
        if (!Target.Exists() || !BuildingView.IsDebugEnabled)
        {
            Node.Destroy();
            return;
        }
        Node.Position = Vector2.Lerp(Node.Position, Target.Position, MathX.Clamp01(Time.Delta * FOLLOW_RATE));
        Node.Get<Label>().SortingLayer = SortingLayers.OVER_ALL;
    }
}

/// <summary>Holds <see cref="BuildingView.IsDebugEnabled"/> for one game.</summary>
internal sealed class BuildingDebugSwitch
{
    public bool IsOn { get; set; }
}
