namespace Solmira.Common.UI.Motion;

/// <summary>What the kinds of configured tween share: their data, and the timing that it puts on their tween.</summary>
public abstract class EasyTweenComponent<TData> : EasyTweenBase
    where TData : EasyTweenData, new()
{
    private Tween? m_tween;

    public event Action? Completed;

    public TData Data { get; set; } = new();

    /// <summary>Takes the place of <see cref="Data"/> at every start.</summary>
    public EasyTweenPreset<TData>? Preset { get; set; }

    public sealed override void Animate()
    {
        StopAndKillTween();
        Data = Preset?.Data ?? Data;
        Begin();
    }

    public override void StopAndKillTween()
    {
        SetStoped();
        m_tween?.Kill();
    }

    /// <summary>Makes the kind's tween and hands it to <see cref="Play"/>.</summary>
    protected abstract void Begin();

    /// <summary>Plays a tween, from <paramref name="start"/> if the data asks for its start value.</summary>
    protected void Play<T>(Tween<T> tween, T start, bool raisesCompleted = true)
        where T : struct
    {
        var timing = Data.Base;
        if (timing.SetStartValue)
            tween.From(start);

        SetPlaying();
        m_tween = tween
            .Delay(GetDelay(timing))
            .Ease(timing.Ease)
            .Loops(timing.Loop ? timing.Loops : 1, timing.LoopType)
            .UpdateIn(timing.UpdateType)
            .Unscaled(timing.UnscaledTime)
            .OnComplete(SetStoped);
        if (timing is { UseAnimationCurve: true, AnimationCurve: { } curve })
            tween.Ease(curve);
        if (raisesCompleted)
            tween.OnComplete(() => Completed?.Invoke());
    }
}
