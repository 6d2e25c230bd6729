using Newtonsoft.Json;

namespace Solmira.Resort.Shop.DailyRewards;

[StoredAs("DailyRewardsPersistence")]
internal sealed class DailyRewardsPersistence : BasePersistable<DailyRewardsPersistence>
{
    [JsonProperty("last_date_collected")]
    public DateTime LastDateCollected { get; private set; } = DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);

    /// <summary>The days claimed in the running streak, and so the index of the next reward.</summary>
    [JsonProperty("current_reward")]
    public int CurrentReward { get; private set; }

    public void SetLastDateCollected(DateTime date) => (LastDateCollected, IsDirty) = (date, true);

    public void SetRewardCount(int value) => (CurrentReward, IsDirty) = (value, true);

    public void IncrementRewardCollectedCount() => SetRewardCount(CurrentReward + 1);

    public void ResetRewardCount() => SetRewardCount(0);
}
