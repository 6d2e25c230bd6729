using Solmira.Common.Startup.Views;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Common.Startup.Loading;

/// <summary>Runs its scene's loading group, shows how far it is, and offers another try when a step fails.</summary>
internal sealed class LoadingInitializer : Component
{
    [Inject]
    private readonly LoadingService m_loadingService = null!;

    [Inject]
    private readonly ICacheManager m_cacheManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject(Optional = true)]
    private readonly IFriendMode? m_friendMode = null;

    internal required LoadingBar? m_slider;
    internal required Label? m_text;

    /// <summary>Off only in the start-up scene.</summary>
    internal required bool m_useGameGroup;

    private ILoadingOperationGroup? m_loadingOperation;

    protected override void OnStart() => Load();

    protected override void OnUpdate()
    {
        if (m_loadingOperation is not { IsDone: false } group)
            return;
        m_slider?.Progress = group.Progress;
        m_text?.Text = group.DisplayMessage;
    }

    private void Load() => StartRoutine(LoadRoutine());

    private IEnumerator<Wait> LoadRoutine()
    {
        if (StartGroup() is not { } group)
            yield break;
        m_loadingOperation = group;
        yield return Wait.Until(() => group.IsDone);
        if (group.FailedLoadingOperation is not { } step)
            yield break;
        // Another try must not fail on what this one has read.
        m_cacheManager.Clear();
        ShowFailure(group);
        var scene = m_useGameGroup ? SceneNames.CITY : SceneNames.LOADING;
        var player = FennickPlayerPrefs.GetPlayerUniqueIdentifier();
        Log.Exception(LoadingException.Create(group.FailMessage, scene, player, step.GetType()));
    }

    private ILoadingOperationGroup? StartGroup() =>
        !m_useGameGroup ? m_loadingService.LoadLoadingScene()
        : Node.Scene!.Name == SceneNames.BATTLE ? m_loadingService.LoadBattleScene()
        : m_friendMode is { IsFriendMode: true } ? m_loadingService.LoadGameSceneFriendMode()
        : m_loadingService.LoadGameScene();

    private void ShowFailure(ILoadingStatus group) =>
        m_signalBus.Fire(
            new ShowGenericScreenNonUISignal(
                new GenericScreenData(
                    group.FailRetryCallback ?? Load,
                    group.FailCancelCallback,
                    group.FailTitle == "" ? "No Data Found" : group.FailTitle,
                    group.FailDescription == "" ? "Please reload with internet" : group.FailDescription,
                    "Retry",
                    "Cancel",
                    UseLocalizedText: false
                )
            )
        );
}
