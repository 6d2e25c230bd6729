namespace Solmira.Campaign.Lessons.Steps.Spotlighting;

/// <summary>Which spotlight a step means: the one over the screens, or the one over the fight.</summary>
internal enum VignetteLocation
{
    Map,
    Battle,
}

/// <summary>Lights the node at a path of names from the scene's root, such as "BattleCanvas/battleScreen".</summary>
internal sealed class ActivateVignetteOnObjectWithPathTutorialStep(
    string path,
    VignetteLocation vignetteLocation,
    OverlayType overlayType = OverlayType.Square
) : SpotlightTutorialStep
{
    [Inject(VignetteEffect.MAP_SCREEN)]
    private readonly VignetteEffect m_mapVignette = null!;

    [Inject]
    private readonly Scene m_scene = null!;

    /// <summary>Added to the size of the node's rectangle.</summary>
    public Vector2 ExpandVignette { get; init; }
    public Vector2 Offset { get; init; }

    protected override void Execute()
    {
        if (GetObjectFromPath() is not { } target)
        {
            ReportMissing(path);
            return;
        }

        var (overlay, layer) =
            vignetteLocation == VignetteLocation.Map
                ? (m_mapVignette, SortingLayers.SCREENS)
                : (m_vignette, SortingLayers.HUD);
        overlay.KeepPlaced(() =>
        {
            overlay.SetOverlay(
                target,
                overlayType,
                OverlaySize.Custom,
                GetObjectSize(target),
                default,
                Darkness,
                layer,
                VignetteOrderLayer,
                Pivot
            );
            overlay.SetOffset(Offset);
        });
    }

    private Vector2 GetObjectSize(Node target) =>
        target.FindInParents<Canvas>() is null ? Vector2.Zero : target.Size + ExpandVignette;

    private Node? GetObjectFromPath() =>
        path.Split('/')
            .Aggregate(
                (Node?)m_scene.Root,
                (parent, name) => parent?.Children.FirstOrDefault(child => child.Name == name)
            );
}
