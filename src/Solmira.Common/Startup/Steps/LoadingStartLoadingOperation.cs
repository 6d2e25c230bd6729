namespace Solmira.Common.Startup.Steps;

/// <summary>Notes when loading began.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class LoadingStartLoadingOperation : LoadingOperation
{
    public override string FailTitle => "Failed to start loading";
    public override string FailDescription => "There was an error starting loading." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        Runtime.Current.Get<LoadingStaticVariables>().StartLoadingRealtime = (float)Time.RealSinceStart;
        yield return Wait.EndOfFrame;
        Succeed();
    }
}

/// <summary>What the start-up group leaves for later groups.</summary>
public sealed class LoadingStaticVariables
{
    public float StartLoadingRealtime { get; set; }
}
