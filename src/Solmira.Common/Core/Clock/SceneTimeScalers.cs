namespace Solmira.Common.Core.Clock;

/// <summary>
/// Takes away, when its scene ends, the time scalers that were set while the scene ran; the next scene must not begin
/// paused or in slow motion. Bind it first, so that it is the last to go.
/// </summary>
internal sealed class SceneTimeScalers(TimeScaleService timeScale) : IDisposable
{
    private readonly string[] m_older = [.. timeScale.Keys];

    public void Dispose()
    {
        foreach (var key in timeScale.Keys.Except(m_older).ToList())
            timeScale.RemoveTimeScaler(key);
    }
}
