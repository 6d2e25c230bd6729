namespace Solmira.Engine.Drawing;

/// <summary>Shows a sprite in the world, at its own size and with its pivot on the node.</summary>
public sealed class SpriteRenderer : Visual
{
    public Sprite? Sprite { get; set; }
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    public override Rect LocalBounds => Sprite?.Bounds.Transform(Flip) ?? default;

    private Matrix3x2 Flip => Matrix3x2.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1);

    protected internal override void Draw(Painter painter)
    {
        if (Sprite is not null)
            painter.Draw(Sprite, Flip, Color.White);
    }
}
