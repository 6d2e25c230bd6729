namespace Solmira.Common.UI.Motion;

/// <summary>The styles of a shake. The smooth ones glide to each place instead of jumping there.</summary>
public enum ShakeType
{
    DEFAULT = 0,
    SMOOTH_DEFAULT = 1,
    HORIZONTAL = 2,
    SMOOTH_HORIZONTAL = 3,
    VERTICAL = 4,
    SMOOTH_VERTICAL = 5,
}

/// <summary>Describes a shake, and by its identity names it while it runs.</summary>
/// <param name="startPosition">Null is where the node is now.</param>
/// <param name="resetPositionDuration">Negative is the length of this frame.</param>
public sealed class ShakeMotionInfo(
    float intensity,
    float shakeDuration,
    Vector2? startPosition,
    Node transform,
    float decreaseFactor = 1,
    float resetPositionDuration = -1,
    Action? finishShakeCallback = null,
    bool ignoreValidation = false
)
{
    /// <summary>The largest offset, in local units.</summary>
    public float Intensity { get; } = intensity;

    public float ShakeDuration { get; } = shakeDuration;

    /// <summary>How fast <see cref="ShakeDuration"/> is used up: 2 halves the shake.</summary>
    public float DecreaseFactor { get; } = decreaseFactor;

    public float ResetPositionDuration { get; } = resetPositionDuration < 0 ? Time.Delta : resetPositionDuration;

    /// <summary>The centre of the shake, a local position.</summary>
    public Vector2 StartPosition { get; } = startPosition ?? transform.LocalPosition;

    public Node Transform { get; } = transform;

    /// <summary>Called when the shake ends or is stopped.</summary>
    public Action? FinishShakeCallback { get; } = finishShakeCallback;

    /// <summary>Lets a new start replace the running shake instead of being refused.</summary>
    public bool IgnoreValidation { get; } = ignoreValidation;
}
