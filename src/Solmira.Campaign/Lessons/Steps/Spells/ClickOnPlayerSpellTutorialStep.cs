using Solmira.Campaign.Battle.Spells;

namespace Solmira.Campaign.Lessons.Steps.Spells;

/// <summary>Points at a spell until one is being aimed. Nothing calls this yet.</summary>
internal sealed class ClickOnPlayerSpellTutorialStep(string playerSkillKey) : PlayerSkillTutorialStep(playerSkillKey)
{
    /// <inheritdoc cref="TutorialPointer.Data.Offset"/>
    public Vector2 ViewOffset { get; init; }

    protected override void OnStart(PlayerSkillUIItem playerSkillView)
    {
        CompleteOn<OnSetPlayerSkillStateSignal>(signal => signal.State == PlayerSkillUIItem.State.PendingNode);
        Point(
            new(playerSkillView.Node, PointerDirection.Down) { Offset = ViewOffset },
            [playerSkillView.Node],
            forceTutorialUI: true
        );
    }
}
