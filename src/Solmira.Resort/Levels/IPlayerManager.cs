namespace Solmira.Resort.Levels;

internal interface IPlayerManager
{
    /// <summary>The levels whose rewards wait for their screen, the oldest first.</summary>
    Queue<int> LevelsToCollectRewardsQueue { get; }

    /// <summary>The version's digits without its dots; 0 until the resort has been played.</summary>
    int LastPlayedVersion { get; }

    /// <summary>False if experience from this origin is refused at the player's level.</summary>
    bool AddXp(int xp, ActionType origin, string detailedOrigin);

    int GetLevelTotalXp(int level);

    void RemoveLevelToCollectRewardsOfQueue();
}
