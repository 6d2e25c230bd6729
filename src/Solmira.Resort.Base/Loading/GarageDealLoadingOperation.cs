namespace Solmira.Resort.Loading;

/// <summary>Garage deals have no table. The step only keeps its place among the steps that analytics are told of.</summary>
[LoadingGroup(GroupNames.GAME)]
internal sealed class GarageDealLoadingOperation : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string FailTitle => "Failed to load garagedeals file";
    public override string FailDescription => "There was an error loading garagedeals." + TRY_AGAIN;

    protected override void Start(LoadingArguments args) => Succeed();
}
