namespace Solmira.Common.Services.HelpDesk;

/// <summary>Logs the player in to the help desk, without waiting for its answer.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class HelpshiftLoadingOperation(HelpshiftCustomManager helpshift) : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string DisplayMessage => "Checking support system";
    public override string FailTitle => "Failed to Login on helpshift";
    public override string FailDescription => "There was an error on helpshift login." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        helpshift.Login();
        Succeed();
    }
}
