namespace Solmira.Engine.Tweens;

public abstract partial class Tween
{
    public static Tween<float> To(Func<float> get, Action<float> set, float end, float seconds) =>
        new(get, set, float.Lerp, end, seconds);

    public static Tween<Vector2> To(Func<Vector2> get, Action<Vector2> set, Vector2 end, float seconds) =>
        new(get, set, Vector2.Lerp, end, seconds);

    public static Tween<Color> To(Func<Color> get, Action<Color> set, Color end, float seconds) =>
        new(get, set, Color.Lerp, end, seconds);

    /// <summary>Hands a number that runs from one value to another to a callback.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> set) =>
        To(() => from, set, to, seconds);

    /// <summary>A delayed call. Name it with <see cref="For"/> to cancel it with <see cref="KillAll"/>.</summary>
    public static Tween After(float seconds, Action call) => Wait(seconds).OnComplete(call);

    /// <summary>A gap in a sequence.</summary>
    public static Tween Wait(float seconds) => new Interval(seconds);

    /// <summary>A call at one moment of a sequence or clip.</summary>
    public static Tween Call(Action call) => After(0, call);

    /// <summary>Plays tweens one after another.</summary>
    public static Sequence Sequence(params ReadOnlySpan<Tween> steps)
    {
        var sequence = new Sequence();
        foreach (var step in steps)
            sequence.Append(step);
        return sequence;
    }

    /// <summary>Plays tweens side by side.</summary>
    public static Sequence Together(params ReadOnlySpan<Tween> steps)
    {
        var sequence = new Sequence();
        foreach (var step in steps)
            sequence.Insert(0, step);
        return sequence;
    }

    /// <summary>Kills the tweens of a target or id. Steps of a sequence answer only to the sequence's own target.</summary>
    public static void KillAll(object target, bool complete = false) => Runner.KillAll(target, complete);

    public static bool IsTweening(object target) => Runner.IsTweening(target);

    private sealed class Interval(float seconds) : Tween(null, seconds, Tweens.Ease.Linear)
    {
        private protected override void Apply(float progress) { }
    }
}
