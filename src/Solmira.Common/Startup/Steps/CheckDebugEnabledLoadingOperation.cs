/*
 * Decides whether the trigger of the debug panel is enabled. A debugger build in the version match
 * settles that at once; otherwise the backend is asked for a lifetime, and the trigger depends on
 * whether it is above zero. Each of these ways, a failed request included, ends in Finish. The
 * version match has to come first, since Start throws while ApiVersion is null.
 */
using Corvane.SDK;
using Solmira.Common.Debugging;

namespace Solmira.Common.Startup.Steps;

/// <summary>Asks whether the player may use the debug tools. Loading goes on without an answer.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class CheckDebugEnabledLoadingOperation : SimpleLoadingOperation
{
    private const string KEY = "loading_operation.check_debug_enabled";
    private const string TAG = $"[{nameof(CheckDebugEnabledLoadingOperation)}]: ";

    [Inject]
    private readonly DebugPanel m_debugPanel = null!;

    public override string DisplayMessage => Texts.GetOrDefault(KEY, "Checking permissions");
    public override string FailTitle => Texts.GetOrDefault($"{KEY}_failed.title", "Failed to check permissions");
    public override string FailDescription =>
        Texts.GetOrDefault($"{KEY}_failed.description", "There was an error checking the permissions." + TRY_AGAIN);

    protected override void Start(LoadingArguments args)
    {
        var match =
            CorvaneSDK.ApiMatchController.ApiVersion
            ?? throw BrokenPrecondition(TAG + "ApiVerion is null. Corvane Get Api must be called first!");
        if (match.DebuggerBuild)
            Finish(isTester: true);
        else
            CorvaneSDK.Player.PlayerDebuggerTTL(response => OnAnswer((float)response.PlayerDebuggerTTL), OnFailure);
    }

    private void OnAnswer(float lifetime)
    {
        // A zero is stored too, so it replaces an older positive lifetime. OnFailure leaves the
        // stored value as it was.
        FennickPlayerPrefs.Set(FirebaseRemoteConfigDataSource.PLAYER_DEBUGGER_KEY, lifetime);
        Finish(lifetime > 0);
    }

    private void OnFailure(CorvaneError error)
    {
        Log.Error($"{TAG}Error {error.Message}");
        Finish(isTester: false);
    }

    /// <summary>
    /// Sets the trigger before the step succeeds. A lifetime of 0 arrives here as false, one of 0.5
    /// as true.
    /// </summary>
    private void Finish(bool isTester)
    {
        m_debugPanel.IsTriggerEnabled = isTester;
        Succeed();
    }
}
