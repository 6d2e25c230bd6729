namespace Solmira.Engine.UI;

/// <summary>The part of the screen that no notch or system bar covers. A host that knows of any sets the insets.</summary>
public sealed class SafeArea
{
    /// <summary>In screen pixels.</summary>
    public Edges Insets { get; set; }

    public Rect Rect => Insets.Shrink(new Rect(Vector2.Zero, Runtime.Current.ScreenSize));
}

/// <summary>Keeps its node, whose parent covers the screen, inside the <see cref="SafeArea"/>.</summary>
public sealed class SafeAreaFitter : Component
{
    protected override void OnEnable() => OnLateUpdate();

    protected internal override void OnLateUpdate()
    {
        var (area, screen) = (Runtime.Current.Get<SafeArea>().Rect, Vector2.Max(Runtime.Current.ScreenSize, Vector2.One));
        (Node.AnchorMin, Node.AnchorMax) = (area.Min / screen, area.Max / screen);
    }
}
