using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Rounds;

internal enum TimeStatus
{
    Pause,
    Play,
}

/// <summary>Stops game time until another such step lets it run again.</summary>
internal sealed class PauseBattleTutorialStep(TimeStatus setStatus = TimeStatus.Pause) : InstantTutorialStep
{
    private const string TIME_SCALER = nameof(PauseBattleTutorialStep);

    [Inject]
    private readonly TimeScaleService m_timeScale = null!;

    public override string Description() => $"{base.Description()} [{setStatus}]";

    protected override void Execute()
    {
        if (setStatus == TimeStatus.Pause)
            m_timeScale.AddTimeScaler(TIME_SCALER, 0);
        else
            m_timeScale.RemoveTimeScaler(TIME_SCALER);
    }
}

/// <summary>
/// Slows game time. The scaler is never removed: another such step with 1 undoes it. Nothing calls this yet.
/// </summary>
internal sealed class SetTimeScaleTutorialStep(float timeScaleToSet = 1) : InstantTutorialStep
{
    [Inject]
    private readonly TimeScaleService m_timeScale = null!;

    protected override void Execute() => m_timeScale.AddTimeScaler(nameof(SetTimeScaleTutorialStep), timeScaleToSet);
}
