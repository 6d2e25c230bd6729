using Solmira.Engine.Drawing;

namespace Solmira.Engine.Input;

/// <summary>Makes its node's rectangle stop the pointer without showing anything.</summary>
public sealed class PointerArea : Visual
{
    public PointerArea() => IsPointerTarget = true;

    protected internal override void Draw(Painter painter) { }
}
