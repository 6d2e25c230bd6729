namespace Solmira.Common.Tutorial.Steps.Flow;

/// <summary>
/// Saves what the player has gained while the lesson still waited for its turn. An interruption then takes back the lesson
/// alone, and no reward is handed out a second time.
/// </summary>
internal sealed class SaveBeforehandTutorialStep : InstantTutorialStep
{
    [Inject]
    private readonly ScheduledSaver m_saver = null!;

    protected override void Execute() => m_saver.TrySaveLocalAndServer(force: true);
}
