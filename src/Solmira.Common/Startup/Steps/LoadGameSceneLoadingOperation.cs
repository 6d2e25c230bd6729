namespace Solmira.Common.Startup.Steps;

/// <summary>The last step of start-up: switches to the battle scene, which runs a group of its own.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class LoadGameSceneLoadingOperation : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string DisplayMessage => Texts.Get("loading_operation.load_game_scene");
    public override string FailTitle => "Failed to load game scene";
    public override string FailDescription => "There was an error loading game scene." + TRY_AGAIN;

    private static LastSwitch Last => Runtime.Current.Get<LastSwitch>();

    /// <summary>A half-built battle scene can show nothing, so start-up runs again and fails at this step with the error.</summary>
    public static void ComeBack(SceneLoad failed)
    {
        if (failed.Name != SceneNames.BATTLE)
            return;
        Last.Error = failed.Error;
        Runtime.Current.Scenes.Load(SceneNames.LOADING);
    }

    // The switch comes in the next frame, so the group still reports its end to this scene's listeners.
    protected override void Start(LoadingArguments args)
    {
        (var error, Last.Error) = (Last.Error, null);
        if ((error ?? Runtime.Current.Scenes.Load(SceneNames.BATTLE).Error) is { } failure)
            Fail(failure.Message);
        else
            Succeed();
    }

    private sealed class LastSwitch
    {
        public Exception? Error { get; set; }
    }
}
