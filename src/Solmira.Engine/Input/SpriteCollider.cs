using Solmira.Engine.Drawing;
using Solmira.Engine.Drawing.Motion;

namespace Solmira.Engine.Input;

/// <summary>The drawn shape of whatever a renderer on the same node shows: the pointer passes its empty corners.</summary>
public sealed class SpriteCollider(SpriteRenderer renderer) : Collider
{
    protected override Rect Extent => renderer.LocalBounds;

    protected override bool Covers(Vector2 point)
    {
        if (renderer.Sprite is not { } sprite || !Extent.Contains(point))
            return false;
        Matrix3x2.Invert(sprite.PixelsToUnits * renderer.Placement, out var toPicture);
        var pixel = Vector2.Transform(point, toPicture) * new Vector2(1, -1);
        return Runtime.Current.Get<CutOuts>().SilhouetteOf(sprite).Covers(pixel);
    }
}
