namespace Solmira.Common.Story.Cinematics;

/// <summary>Starts the intro over the loading screen, for a player who is new.</summary>
[LoadingGroup(GroupNames.LOADING)]
internal sealed class CinematicLoadingOperation(CinematicAdapterForLoading adapter) : LoadingOperation
{
    public override string DisplayMessage => Texts.Get("loading_operation.start_cinematic");
    public override string FailTitle => "Failed to load Cinematic";
    public override string FailDescription => "There was an error loading the Cinematic." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        if (!adapter.IsCinematicWatched())
            adapter.StartCinematic();
        yield return Wait.Frame;
        Succeed();
    }
}

/// <summary>Keeps the loading scene until the intro has ended, however long the player looks at it.</summary>
[LoadingGroup(GroupNames.LOADING)]
internal sealed class WaitForCinematicEndLoadingOperation(CinematicAdapterForLoading adapter) : LoadingOperation
{
    public override bool HasTimeout => false;
    public override string DisplayMessage => Texts.Get("loading_operation.wait_end_cinematic");
    public override string FailTitle => "Failed to end Cinematic";
    public override string FailDescription => "There was an error Ending the Cinematic." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        while (adapter.IsCinematicRunning())
            yield return Wait.Frame;
        Succeed();
    }
}
