/*
 * Asks the backend for its time and hands it to the time manager; an error fails the step through
 * the inherited Fail.
 */
using Corvane.SDK;

namespace Solmira.Common.Startup.Steps;

/// <summary>Sets the game's clock by the backend's.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class GetCorvaneTimeLoadingOperation(ITimeManager timeManager) : ServerLoadingOperation
{
    public override bool HasTimeout => false;
    public override string DisplayMessage => Texts.GetOrDefault("loading_operation.corvane_time", "Syncing clocks");

    protected override void Start(LoadingArguments args) =>
        CorvaneSDK.TimeController.GetTime(
            response =>
            {
                // Set before Succeed, so the steps that wait for this one already find the
                // server's time.
                timeManager.SetServerStartTime(response.Time);
                Log.Info($"Server time: {response.Time:O}");
                Succeed();
            },
            Fail
        );
}
