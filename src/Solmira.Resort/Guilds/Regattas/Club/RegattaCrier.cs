using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.UI;

namespace Solmira.Resort.Guilds.Regattas.Club;

/// <summary>Tells the player on the map what a task has brought, and what waits at the club, which is seldom in view.</summary>
internal sealed class RegattaCrier : Component
{
    /// <summary>How long the map must have been in front: conversations, gifts and new land come by themselves, and go first.</summary>
    private const float QUIET_SECONDS = 1.5f;

    private static readonly AudioEvent s_taskCompleted = new("play_regatta_task_completed");

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly BuildingService m_buildings = null!;

    [Inject]
    private readonly Signpost m_signpost = null!;

    private Routine? m_call;

    private bool IsMapInFront =>
        m_screenManager is { ScreenStackCount: 0, Cover: null } && !m_tutorialManager.HasActiveTutorial;

    /// <summary>Says once nothing else wants the player's eye what waits at the club, and where that is.</summary>
    public void CallCrew()
    {
        m_call?.Stop();
        m_call = StartRoutine(Steps());

        IEnumerator<Wait> Steps()
        {
            for (var quiet = 0f; quiet < QUIET_SECONDS; quiet = IsMapInFront ? quiet + Time.Delta : 0)
                yield return Wait.Frame;
            if (FindCall() is { } call && Runtime.Current.Get<Calls>().Add(call))
                m_announcer.Say(
                    call.Text,
                    m_signpost.WithWay(
                        m_buildings.GetBuildingModel(RegattaBuildingController.MODEL_KEY)!.Name,
                        RegattaBuildingController.MODEL_KEY
                    )
                );
        }
    }

    protected override void OnCreate()
    {
        Listen<OnRegattaRewardReadySignal>(CallCrew);
        Listen<OnRegattaTaskCompletedSignal>(() =>
        {
            TellGain();
            CallCrew();
        });
    }

    /// <summary>The club's board has a stamp for it.</summary>
    private void TellGain()
    {
        if (
            m_regattaManager.RegattaScreen.IsShown()
            || m_persistence.GetLastCompletedTask() is not { Score: var score }
            || m_regattaManager.RegattaCurrencyItem is not { } currency
        )
            return;
        m_audioManager.PostEvent(s_taskCompleted);
        m_announcer.Say("regatta.task_counted", $"{score:N0}", currency.NameFor(score));
    }

    /// <summary>A task that ran out of time is over, though only the club's board settles it.</summary>
    private (string Text, int Race)? FindCall() =>
        m_regattaManager.HasRewards ? ("regatta.called.prize", m_persistence.LastPlayedRegattaID)
        : !m_regattaManager.AdmitsPlayer ? null
        : !m_regattaManager.JoinedCurrentRegatta ? ("regatta.called.join", m_regattaManager.RegattaDTO!.Id)
        : m_regattaManager is { JoinedWithCurrentGuild: true, HasTasksLeft: true }
        && m_persistence.CurrentTaskEnd < m_timeManager.UtcNow
            ? ("regatta.called.task", m_regattaManager.RegattaDTO!.Id)
        : null;

    /// <summary>What has been said since the start of the game. Outlives the scene.</summary>
    private sealed class Calls : HashSet<(string Text, int Race)>;
}
