namespace Solmira.Common.Core;

/// <summary>Moves or scales its node on screens that are nearly square. Nothing calls this yet.</summary>
public sealed class AspectRatio4x3RectModifierComponent : Component
{
    public Vector2? Position { get; init; }
    public Vector2? Scale { get; init; }

    public static bool Is4x3AspectRatio() => Runtime.Current.ScreenSize.X / Runtime.Current.ScreenSize.Y < 1.5f;

    protected override void OnEnable()
    {
        if (!Is4x3AspectRatio())
            return;
        Node.LocalPosition = Position ?? Node.LocalPosition;
        Node.LocalScale = Scale ?? Node.LocalScale;
    }
}
