/*
 * Calls Init on the log store as a loading step and then succeeds; if an earlier error has already
 * taken the slot, Init changes nothing.
 */
namespace Solmira.Common.Services.Logging;

/// <summary>Gives this run its slot for saved errors.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class LogSaverLoadingOperation(LogSaveHandler logSaveHandler) : SimpleLoadingOperation
{
    public override string FailTitle => "Failed to init log saver";
    public override string FailDescription => "There was an error initializing log saver." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        logSaveHandler.Init();
        Succeed();
    }
}
