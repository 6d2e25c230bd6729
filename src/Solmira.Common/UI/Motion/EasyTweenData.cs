namespace Solmira.Common.UI.Motion;

/// <summary>The timing that every configured tween has.</summary>
public sealed record EasyTweenBaseData
{
    public float Duration { get; set; }
    public float Delay { get; set; }
    public Ease Ease { get; set; }
    public bool UseAnimationCurve { get; set; }
    public AnimationCurve? AnimationCurve { get; set; }

    /// <summary>Staggers siblings that start together, by <see cref="OrderDelay"/> each.</summary>
    public bool UseChildOrder { get; set; }
    public float OrderDelay { get; set; }

    /// <summary>Puts the start value on the node before playing, instead of going on from what it has.</summary>
    public bool SetStartValue { get; set; }
    public bool Loop { get; set; }
    public int Loops { get; set; } = Tween.ENDLESS;
    public LoopType LoopType { get; set; }
    public UpdateType UpdateType { get; set; }
    public bool UnscaledTime { get; set; }
}

/// <summary>The settings of one kind of configured tween.</summary>
public abstract record EasyTweenData
{
    public EasyTweenBaseData Base { get; set; } = new();
}

/// <summary>The settings of a fade.</summary>
public sealed record EasyTweenFadeData : EasyTweenData
{
    public float StartAlpha { get; set; }
    public float EndAlpha { get; set; }
}

/// <summary>The settings of a move. Both positions are offsets from where the node begins.</summary>
public sealed record EasyTweenPositionData : EasyTweenData
{
    public Vector2 StartPosition { get; set; }
    public Vector2 EndPosition { get; set; }
}

/// <summary>The settings of a turn, in degrees. Nothing calls this yet.</summary>
public sealed record EasyTweenRotationData : EasyTweenData
{
    public float StartRotation { get; set; }
    public float EndRotation { get; set; }
}

/// <summary>The settings of a change of scale.</summary>
public sealed record EasyTweenScaleData : EasyTweenData
{
    public Vector2 StartScale { get; set; }
    public Vector2 EndScale { get; set; }
}
