namespace Solmira.Common.Startup.Loading;

/// <summary>Starts a scene's group. Each call answers null if the scene is loading or has loaded already.</summary>
public sealed class LoadingService(ILoadingManager loadingManager)
{
    public ILoadingOperationGroup? LoadLoadingScene() => Load(GroupNames.LOADING);

    public ILoadingOperationGroup? LoadGameScene() => Load(GroupNames.GAME);

    public ILoadingOperationGroup? LoadGameSceneFriendMode() => Load(GroupNames.FRIEND_LOAD);

    public ILoadingOperationGroup? LoadBattleScene() => Load(GroupNames.BATTLE);

    private ILoadingOperationGroup? Load(string group) =>
        loadingManager.IsLoaded || loadingManager.IsLoading ? null : loadingManager.Load(group);
}
