using Solmira.Engine.Input;

namespace Solmira.Engine.UI;

/// <summary>A control that picks a number by a handle on a level track.</summary>
public sealed class Slider : Control, IDragHandler
{
    private float m_value;

    public event Action<float>? ValueChanged;

    /// <summary>Holds the handle; its width spans the range.</summary>
    public required Node Track { get; init; }

    /// <summary>Travels from the left end of the track to the right.</summary>
    public required Node Handle { get; init; }

    /// <summary>Stretched from the left end of its parent as far as the value reaches.</summary>
    public required Node Fill { get; init; }

    public float Min { get; private set; }
    public float Max { get; private set; } = 1;
    public bool WholeNumbers { get; set; }

    public float Value
    {
        get => m_value;
        set
        {
            var before = m_value;
            SetWithoutNotify(value);
            if (m_value != before)
                ValueChanged?.Invoke(m_value);
        }
    }

    public void SetRange(float min, float max)
    {
        (Min, Max) = (min, MathF.Max(min, max));
        Value = m_value;
    }

    public void SetWithoutNotify(float value)
    {
        m_value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, Max);
        var share = MathX.InverseLerp(Min, Max, m_value);
        Handle.AnchorMin = Handle.AnchorMax = new Vector2(share, 0.5f);
        Fill.AnchorMax = Fill.AnchorMax with { X = share };
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!IsUsable)
            return;
        Value = MathX.Lerp(
            Min,
            Max,
            MathX.InverseLerp(Track.Rect.Min.X, Track.Rect.Max.X, pointer.PositionIn(Track).X)
        );
    }

    protected override void OnCreate() => SetWithoutNotify(m_value);
}
