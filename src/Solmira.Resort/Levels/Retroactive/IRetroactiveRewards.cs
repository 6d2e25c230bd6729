namespace Solmira.Resort.Levels.Retroactive;

/// <summary>Pays, each once, the rewards that levels, land and quests have gained since the player passed them.</summary>
internal interface IRetroactiveRewards
{
    void Init();

    /// <summary>The character who gives the quest, and the keys of its name and message; none for an unknown quest.</summary>
    (string Giver, string Name, string Message)? Describe(QuestReward reward);
}

/// <summary>What has just been paid for progress made earlier.</summary>
internal sealed record OnRetroactiveRewardsSignal(List<Reward> RetroactiveRewards);
