namespace Solmira.Resort.Friends;

/// <param name="PlayerID">The player's id, or a stored city's number.</param>
internal sealed record OnFriendResortVisitedSignal(string PlayerID);

/// <inheritdoc cref="OnFriendResortVisitedSignal"/>
internal sealed record OnLikeFriendResortSignal(string PlayerID);

internal sealed record OnReturnToHomeSignal;

/// <summary>What a visited city shows of the visitor.</summary>
internal sealed class PlayerLocalCache
{
    public int CurrentLevel { get; private set; }

    public void SetPlayerInfo(int currentLevel) => CurrentLevel = currentLevel;
}

/// <summary>What the resort keeps across scenes.</summary>
internal sealed class FriendModeModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<PlayerLocalCache>();
        container.Bind<FriendModeManager>().Eager();
    }
}
