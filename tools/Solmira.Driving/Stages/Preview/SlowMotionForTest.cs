/*
 * Adds a time scaler under a fixed name at one press of the space key and removes it at the next.
 */
namespace Solmira.Driving.Stages.Preview;

/// <summary>Switches slow motion on and off with the space key.</summary>
internal sealed class SlowMotionForTest(float slowMotionTime = 0.1f) : Component
{
    private const string SLOW_MOTION_FOR_TEST = "SlowMotionForTest";

    [Inject]
    private readonly TimeScaleService m_timeScaleService = null!;

    protected override void OnUpdate()
    {
        if (!Keyboard.WentDown(Key.Space))
            return;
        // The service itself holds the on or off state, so no flag here can fall out of step with
        // it.
        if (m_timeScaleService.HasTimeScaler(SLOW_MOTION_FOR_TEST))
            m_timeScaleService.RemoveTimeScaler(SLOW_MOTION_FOR_TEST);
        else
            m_timeScaleService.AddTimeScaler(SLOW_MOTION_FOR_TEST, slowMotionTime);
    }
}
