using Solmira.Game.Scenes;

namespace Solmira.Game.Startup.Steps;

/// <summary>The last step of start-up: switches to the battle scene, which runs a group of its own.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class LoadGameSceneLoadingOperation : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string DisplayMessage => Texts.Get("loading_operation.load_game_scene");
    public override string FailTitle => "Failed to load game scene";
    public override string FailDescription => "There was an error loading game scene." + TRY_AGAIN;

    // The switch comes in the next frame, so the group still reports its end to this scene's listeners.
    protected override void Start(LoadingArguments args)
    {
        if (Runtime.Current.Scenes.Load(SceneNames.BATTLE).Error is { } error)
            Fail(error.Message);
        else
            Succeed();
    }
}
