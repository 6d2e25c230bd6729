namespace Solmira.Engine.Drawing;

/// <summary>Shows another visual of its node once more, with a look and an order of its own.</summary>
public sealed class Echo(Visual original) : Visual
{
    public override Rect LocalBounds => original.LocalBounds;

    protected internal override void Draw(Painter painter) => original.Draw(painter);
}
