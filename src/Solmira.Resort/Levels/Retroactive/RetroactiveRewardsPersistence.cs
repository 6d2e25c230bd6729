using Newtonsoft.Json;

namespace Solmira.Resort.Levels.Retroactive;

/// <summary>The keys of the retroactive rewards that have been paid, by whichever road.</summary>
[StoredAs("RetroactiveRewardsPersistence")]
internal sealed class RetroactiveRewardsPersistence : BasePersistable<RetroactiveRewardsPersistence>
{
    [JsonProperty("retroactive_rewards", NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<string?> m_retroactiveRewards = [];

    public bool HasCollectedReward(string? rewardKey) => m_retroactiveRewards.Contains(rewardKey);

    public void OnCollectRetroactiveReward(string? rewardKey)
    {
        if (HasCollectedReward(rewardKey))
        {
            Log.Error("Trying to collect reward that is already collected");
            return;
        }
        m_retroactiveRewards.Add(rewardKey);
        IsDirty = true;
    }
}
