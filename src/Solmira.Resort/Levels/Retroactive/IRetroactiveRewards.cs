namespace Solmira.Resort.Levels.Retroactive;

/// <summary>Pays the retroactive rewards that the player has passed without getting them, each once.</summary>
internal interface IRetroactiveRewards
{
    void Init();
}

/// <summary>What has just been paid for progress made earlier.</summary>
internal sealed record OnRetroactiveRewardsSignal(List<Reward> RetroactiveRewards);
