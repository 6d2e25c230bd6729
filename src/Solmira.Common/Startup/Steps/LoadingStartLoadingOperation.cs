using Solmira.Common.Debugging;

namespace Solmira.Common.Startup.Steps;

/// <summary>Notes when loading began, and derives the access code of the tester's panel.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class LoadingStartLoadingOperation : LoadingOperation
{
    [Inject]
    private readonly DebugPanel m_debugPanel = null!;

    public override string FailTitle => "Failed to start loading";
    public override string FailDescription => "There was an error starting loading." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        // The code guards against slips only: it is the day's date.
        if (!BuildInfo.IsDebugBuild)
            m_debugPanel.SetAccessCode($"{Time.DeviceLocalNow:ddMM}");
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
