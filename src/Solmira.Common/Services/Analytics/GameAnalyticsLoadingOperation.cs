/*
 * Gives the session service the player's identifier, initializes it and reports success. If an
 * active IDFARequester is still unresolved, the last two steps wait for the OnIDFAResponse signal,
 * so Load can end before the operation has succeeded.
 */
using Solmira.Common.Platform.Analytics;

namespace Solmira.Common.Services.Analytics;

/// <summary>Starts the session service, after the tracking request if the platform makes one.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class GameAnalyticsLoadingOperation(SignalBus signalBus, IGameAnalytics service) : LoadingOperation
{
    /// <summary>
    /// The wait for a player's answer has no upper limit.
    /// </summary>
    public override bool HasTimeout => false;
    public override string FailTitle => "";
    public override string FailDescription => "";

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        yield return Wait.Frame;
        service.SetCustomId(FennickPlayerPrefs.GetPlayerUniqueIdentifier());
        if (Runtime.Current.Scenes.Find<IDFARequester>() is { IsActiveAndEnabled: true, IdfaResolved: false })
            signalBus.Subscribe<OnIDFAResponse>(InitializeGameAnalyticsAndCompleteOperation);
        else
            InitializeGameAnalyticsAndCompleteOperation();
    }

    private void InitializeGameAnalyticsAndCompleteOperation()
    {
        // Unsubscribing first keeps a second response from initializing the service again.
        signalBus.Unsubscribe<OnIDFAResponse>(InitializeGameAnalyticsAndCompleteOperation);
        service.Initialize();
        Succeed();
    }
}
