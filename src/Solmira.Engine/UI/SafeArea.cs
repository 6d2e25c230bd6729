namespace Solmira.Engine.UI;

/// <summary>The part of the screen that no notch or system bar covers. A host that knows of any sets the insets.</summary>
public sealed class SafeArea
{
    /// <summary>In screen pixels.</summary>
    public Edges Insets { get; set; }

    public Rect Rect => Insets.Shrink(new Rect(Vector2.Zero, Runtime.Current.ScreenSize));
}
