using Solmira.Engine.Input;

namespace Solmira.Engine.UI;

/// <summary>A thumb on a track that shows, and sets, how far something is scrolled.</summary>
public sealed class Scrollbar(Axis axis, Node thumb) : Control, IDragHandler
{
    private float m_grip;

    /// <summary>Raised when the player moves the thumb.</summary>
    public event Action<float>? Moved;

    /// <summary>From 0 at the left or bottom to 1 at the right or top.</summary>
    public float Value
    {
        get;
        set
        {
            field = MathX.Clamp01(value);
            Show();
        }
    }

    /// <summary>The share of the track that the thumb covers.</summary>
    public float Size
    {
        get;
        set
        {
            field = MathX.Clamp01(value);
            Show();
        }
    } = 1;

    private float ThumbStart => Value * (1 - Size);

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        var grip = ShareAt(pointer) - ThumbStart;
        m_grip = grip >= 0 && grip <= Size ? grip : Size / 2;
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!IsUsable || Size >= 1)
            return;
        Value = (ShareAt(pointer) - m_grip) / (1 - Size);
        Moved?.Invoke(Value);
    }

    private float ShareAt(PointerEvent pointer) => ((pointer.PositionIn(Node) - Node.Rect.Min) / Node.Size)[(int)axis];

    private void Show()
    {
        var (min, max) = (Vector2.Zero, Vector2.One);
        min[(int)axis] = ThumbStart;
        max[(int)axis] = ThumbStart + Size;
        (thumb.AnchorMin, thumb.AnchorMax) = (min, max);
    }
}
