namespace Solmira.Engine.Tweens;

/// <summary>How a motion speeds up and slows down. The default is <see cref="OutQuad"/>.</summary>
public enum Ease
{
    OutQuad,
    InQuad,
    InOutQuad,
    Linear,

    /// <summary>Stays at the start and jumps at the very end.</summary>
    Step,
    InSine,
    OutSine,
    InOutSine,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
}
