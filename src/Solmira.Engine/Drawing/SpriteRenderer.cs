namespace Solmira.Engine.Drawing;

/// <summary>Shows a sprite in the world, at its own size and with its pivot on the node.</summary>
public class SpriteRenderer : Visual
{
    private Vector2? m_size;
    private Rect? m_localBounds;

    public Sprite? Sprite
    {
        get;
        set => Reshape(ref field, value);
    }

    public bool FlipX
    {
        get;
        set => Reshape(ref field, value);
    }

    public bool FlipY
    {
        get;
        set => Reshape(ref field, value);
    }

    /// <summary>The size in units at which it is drawn about its pivot; the sprite's own until one is set.</summary>
    public Vector2 Size
    {
        get => m_size ?? Sprite?.Bounds.Size ?? default;
        set => Reshape(ref m_size, value);
    }

    /// <summary>Whether a smaller <see cref="Size"/> cuts the sprite off, as a gauge does, instead of squeezing it.</summary>
    public bool IsCutToSize { get; init; }

    /// <summary>Kept, since every frame asks it of all that stands in the world, in view or not.</summary>
    public override Rect LocalBounds => m_localBounds ??= Sprite?.Bounds.Transform(Placement) ?? default;

    /// <summary>From the sprite's own space to the node's.</summary>
    internal Matrix3x2 Placement => m_size is null ? Flip : Matrix3x2.CreateScale(Share) * Flip;

    /// <summary>How much of the sprite's own size is drawn.</summary>
    private Vector2 Share => m_size / Sprite?.Bounds.Size ?? Vector2.One;
    private Matrix3x2 Flip => Matrix3x2.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1);

    protected internal override void Draw(Painter painter)
    {
        if (Sprite is null)
            return;
        if (IsCutToSize)
            painter.Draw(Sprite, new Rect(Sprite.Pivot * (Vector2.One - Share), Share), Flip, Color.White);
        else
            painter.Draw(Sprite, Placement, Color.White);
    }

    private void Reshape<T>(ref T field, T value)
    {
        field = value;
        m_localBounds = null;
    }
}
