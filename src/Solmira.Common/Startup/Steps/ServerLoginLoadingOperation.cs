/*
 * Logs in with the language and model of the host device. The success callback ignores its
 * argument and just ends the step.
 */
using Corvane.Models.Entities;
using Corvane.SDK;

namespace Solmira.Common.Startup.Steps;

/// <summary>Finds or creates this device's player on the backend.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class ServerLoginLoadingOperation : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string DisplayMessage => "Executing login on the server";
    public override string FailTitle => "Failed to server login";
    public override string FailDescription => "There was an error on server login." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        var device = Runtime.Current.Host;
        CorvaneSDK.Player.LoginPlayer(
            _ => Succeed(),
            OnFailure,
            new Player { Language = device.Language },
            device.DeviceModel
        );
    }

    /// <summary>
    /// Stands in for a direct call of Fail so that the error is logged as well; the same message
    /// then becomes the reason of the failure.
    /// </summary>
    private void OnFailure(CorvaneError error)
    {
        Log.Error($"[PlayerManager]: Error: {error.Message}");
        Fail(error.Message);
    }
}
