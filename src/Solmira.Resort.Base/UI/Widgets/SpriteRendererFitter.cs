namespace Solmira.Resort.UI.Widgets;

internal enum FitterMode
{
    None,

    /// <summary>As large as fits inside the box.</summary>
    FitIn,

    /// <summary>As small as covers the box.</summary>
    Envelop,
    Stretch,
}

/// <summary>
/// Scales its node so that the sprite on it suits a box, which is given in pixels. Nothing calls this yet.
/// </summary>
internal sealed class SpriteRendererFitter(FitterMode mode, Vector2 preferredSize) : Component
{
    private const float DEFAULT_PIXEL_PER_UNIT = 100;

    public Sprite? Sprite => Node.Get<SpriteRenderer>().Sprite;

    public void RefreshFitter()
    {
        var stretch = preferredSize / (Sprite?.Bounds.Size * DEFAULT_PIXEL_PER_UNIT) ?? Vector2.One;
        Node.LocalScale = mode switch
        {
            FitterMode.FitIn => new(MathF.Min(stretch.X, stretch.Y)),
            FitterMode.Envelop => new(MathF.Max(stretch.X, stretch.Y)),
            FitterMode.Stretch => stretch,
            _ => Vector2.One,
        };
    }

    protected override void OnEnable() => RefreshFitter();
}
