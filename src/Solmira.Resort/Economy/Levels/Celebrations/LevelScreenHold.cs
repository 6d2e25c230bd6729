namespace Solmira.Resort.Economy.Levels.Celebrations;

/// <summary>Keeps both level-up screens back while there is something to watch on the map. Their levels wait in the save.</summary>
internal sealed class LevelScreenHold(Scene scene)
{
    private Tween? m_timer;

    public event Action? Ended;

    public bool IsHeld => m_timer is not null;

    public void HoldFor(float seconds)
    {
        m_timer?.Kill();
        m_timer = Tween.After(seconds, End).For(scene.Root);
    }

    private void End()
    {
        m_timer = null;
        Ended?.Invoke();
    }
}
