namespace Solmira.Common.UI.Motion;

/// <summary>A motion that a template sets up as data. It plays when enabled, unless told not to, and stops when disabled.</summary>
public abstract class EasyTweenBase : Component
{
    public bool IsPlayOnAwake { get; init; } = true;

    public bool IsPlaying { get; private set; }

    /// <summary>Starts, or starts again.</summary>
    public abstract void Animate();

    /// <summary>Stops where it stands, without completing.</summary>
    public abstract void StopAndKillTween();

    protected override void OnEnable()
    {
        if (IsPlayOnAwake)
            Animate();
    }

    protected override void OnDisable() => StopAndKillTween();

    protected void SetPlaying() => IsPlaying = true;

    protected void SetStoped() => IsPlaying = false;

    protected float GetDelay(EasyTweenBaseData data) =>
        data.Delay + (data.UseChildOrder ? data.OrderDelay * GetSiblingIndex() : 0);

    /// <summary>How many siblings of this kind are playing, up to and including this one; -1 if it is not among them.</summary>
    protected int GetSiblingIndex()
    {
        var playing = 0;
        foreach (var other in Node.Parent?.FindAll<EasyTweenBase>() ?? [])
        {
            if (other.IsPlaying && other.Node.Parent == Node.Parent && other.GetType() == GetType())
                playing++;
            if (other == this)
                return playing;
        }
        return -1;
    }
}
