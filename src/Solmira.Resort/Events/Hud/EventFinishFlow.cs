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

    [Inject]
    private readonly Announcer m_announcer = null!;

    private readonly Dictionary<IEvent, Routine> m_flows = [];

    /// <summary>In place of that event's flow, if one is waiting.</summary>
    /// <param name="isAskedFor">Whether the player has pressed the icon, and so wants to know why nothing opens.</param>
    public void Start(IEvent ended, HUDEvent icon, bool isAskedFor)
    {
        m_flows.GetValueOrDefault(ended)?.Stop();
        m_flows[ended] = Coroutiner.DoCoroutine(OnEventFinished(ended, icon, isAskedFor));
    }

    public void Dispose()
    {
        foreach (var flow in m_flows.Values)
            flow.Stop();
    }

    private IEnumerator<Wait> OnEventFinished(IEvent ended, HUDEvent icon, bool isAskedFor)
    {
        yield return Wait.Frame;
        if (ended.GetModules<LeaderboardEventModule>() is [var board, ..])
        {
            yield return Wait.Until(() => board.FinishedEvent || board.IsOutOfReach);
            if (isAskedFor && !board.FinishedEvent)
                m_announcer.Refuse("loading_operation.corvane_failed.title");
            yield return Wait.Until(() => board.FinishedEvent);
        }

        // It must not open over what the player does meanwhile, such as another event's result or a lesson.
        yield return Wait.Until(() => m_screenManager.ScreenStackCount == 0 && !m_tutorialManager.HasActiveTutorial);
        var hasPrizes =
            ended.HasRewardToCollect() || ended.Modules.Any(module => module.GetAlreadyCollectedRewards() is not []);
        Action<IEvent, HUDEvent> followUp = hasPrizes ? ShowEventHeroMomentScreen : ShowGenericScreen;
        m_dialogService.ShowDialog($"{ended.Data.Id}.dialog_event_end", () => followUp(ended, icon));
    }

    private void ShowEventHeroMomentScreen(IEvent ended, HUDEvent icon) =>
        m_screenManager.GetScreen<EventHeroMomentScreen>().Show(new(ended, icon));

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
        m_screenManager.GetScreen<GenericScreen>().Show(m_dialogFactory.Create(data));
    }
}
