namespace Solmira.Engine.Drawing;

/// <summary>Fades, locks or opens to the pointer everything on and below its node. Nested groups add up.</summary>
public sealed class CanvasGroup : DrawingComponent
{
    public float Alpha { get; set; } = 1;

    /// <summary>When false, the widgets below still stop the pointer but do not answer it.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>When false, the pointer passes through everything below.</summary>
    public bool BlocksPointer { get; set; } = true;

    /// <summary>The next group up, as of the last draw list.</summary>
    internal CanvasGroup? Outer { get; set; }

    internal float TotalAlpha => MathX.Clamp01(Alpha) * (Outer?.TotalAlpha ?? 1);
    internal bool LetsPointerThrough => !BlocksPointer || Outer is { LetsPointerThrough: true };

    /// <summary>False if any enabled group on or above the node is not interactable.</summary>
    public static bool AllowsInteraction(Node node) =>
        node.Find<CanvasGroup>() is not { Enabled: true, Interactable: false }
        && (node.Parent is null || AllowsInteraction(node.Parent));
}
