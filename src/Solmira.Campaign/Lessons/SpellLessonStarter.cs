using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons;

/// <summary>Starts the lesson about spells once the player, free since the lesson before, fights for a new stage.</summary>
internal sealed class SpellLessonStarter(
    SignalBus signalBus,
    TutorialManager tutorials,
    BattleStageManager battle,
    StagePersistence stages
) : IInitializable
{
    public void Initialize() =>
        signalBus.Subscribe<OnRoundStateStartedSignal>(signal =>
        {
            if (signal.CurrentState is BattleState && IsDue())
                tutorials.TryStartTutorial(SpellLesson.NAME);
        });

    private bool IsDue() =>
        !tutorials.HasActiveTutorial
        && tutorials.IsAlreadyDone(CampLesson.NAME)
        && !tutorials.IsAlreadyDone(SpellLesson.NAME)
        && !stages.IsStageCleared(battle.CurrentStage.StageData.Key);
}
