namespace Solmira.Resort.Economy.Levels;

/// <summary>Keeps both level-up screens back while there is something to watch on the map. Their levels wait in the save.</summary>
internal sealed class LevelScreenHold(Scene scene)
{
    private Tween? m_timer;
    private Action? m_next;

    public event Action? Ended;

    public bool IsHeld => m_timer is not null;

    public void HoldFor(float seconds)
    {
        m_timer?.Kill();
        m_timer = Tween.After(seconds, End).For(scene.Root);
    }

    /// <summary>Runs it as soon as there is nothing to watch, and ahead of the level-up screens.</summary>
    public void Then(Action action)
    {
        if (IsHeld)
            m_next += action;
        else
            action();
    }

    private void End()
    {
        m_timer = null;
        (var next, m_next) = (m_next, null);
        next?.Invoke();
        Ended?.Invoke();
    }
}
