using Solmira.Common.Tutorial;
using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Modules.Leaderboards;
using Solmira.Resort.Events.Screens.Results;
using Solmira.Resort.UI;

namespace Solmira.Resort.Events.Hud;

/// <summary>Takes the player through the end of an event: its last conversation, then its result or a word of comfort.</summary>
internal sealed class EventFinishFlow : IDisposable
{
    private const string NO_REWARD = "event.screen.final_reward.no_reward.";

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly IDialogService m_dialogService = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_dialogFactory = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    private readonly Dictionary<IEvent, Routine> m_flows = [];

    // The flows share their screens, so they take turns.
    private IEvent? m_presented;

    /// <summary>Does nothing while that event's flow is under way.</summary>
    public void Start(IEvent ended, HUDEvent icon)
    {
        if (!m_flows.ContainsKey(ended))
            m_flows[ended] = Coroutiner.DoCoroutine(OnEventFinished(ended, icon));
    }

    public void Dispose()
    {
        foreach (var flow in m_flows.Values)
            flow.Stop();
    }

    private IEnumerator<Wait> OnEventFinished(IEvent ended, HUDEvent icon)
    {
        var board = ended.GetModules<LeaderboardEventModule>().FirstOrDefault();
        // A lesson's lock would keep the player from answering.
        do yield return Wait.Frame;
        while (board is { FinishedEvent: false } || m_presented is not null || m_tutorialManager.HasActiveTutorial);

        m_presented = ended;
        var hasPrizes =
            ended.HasRewardToCollect() || ended.Modules.Any(module => module.GetAlreadyCollectedRewards() is not []);
        Action<IEvent, HUDEvent> followUp = hasPrizes ? ShowEventHeroMomentScreen : ShowGenericScreen;
        m_dialogService.ShowDialog($"{ended.Data.Id}.dialog_event_end", () => followUp(ended, icon));
    }

    private void ShowEventHeroMomentScreen(IEvent ended, HUDEvent icon) =>
        m_screenManager.GetScreen<EventHeroMomentScreen>().Show(new(ended, icon), null, () => End(ended));

    /// <summary>Only its button closes the event.</summary>
    private void ShowGenericScreen(IEvent ended, HUDEvent icon)
    {
        var data = new GenericScreenData(
            () => icon.FinishEvent(ended),
            null,
            NO_REWARD + "title",
            NO_REWARD + "description",
            "button.confirm"
        );
        m_screenManager.GetScreen<GenericScreen>().Show(m_dialogFactory.Create(data), null, () => End(ended));
    }

    private void End(IEvent ended)
    {
        m_flows.Remove(ended);
        m_presented = null;
    }
}
