namespace Solmira.Common.Tutorial.Steps.Flow;

/// <summary>
/// Saves what the player has gained so far, such as while the lesson still waited for its turn. An interruption then takes
/// back only the rest of the lesson, and no reward is handed out a second time.
/// </summary>
internal sealed class SaveBeforehandTutorialStep : InstantTutorialStep
{
    [Inject]
    private readonly ScheduledSaver m_saver = null!;

    protected override void Execute() => m_saver.TrySaveLocalAndServer(force: true);
}
