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

    /// <summary>
    /// A half-built scene can show nothing. After a resort's the battle scene opens, and says so. After a battle scene's
    /// start-up runs again, and fails at this step with the error.
    /// </summary>
    public static void ComeBack(SceneLoad failed)
    {
        if (failed.Name is not (SceneNames.BATTLE or SceneNames.CITY))
            return;
        Last.Error = failed.Error;
        Runtime.Current.Scenes.Load(failed.Name == SceneNames.CITY ? SceneNames.BATTLE : SceneNames.LOADING);
    }

    /// <summary>Why the last switch failed, for whoever tells the player; null for anybody after them.</summary>
    public static Exception? TakeError()
    {
        (var error, Last.Error) = (Last.Error, null);
        return error;
    }

    // The switch comes in the next frame, so the group still reports its end to this scene's listeners.
    protected override void Start(LoadingArguments args)
    {
        if ((TakeError() ?? Runtime.Current.Scenes.Load(SceneNames.BATTLE).Error) is { } failure)
            Fail(failure.Message);
        else
            Succeed();
    }

    private sealed class LastSwitch
    {
        public Exception? Error { get; set; }
    }
}
