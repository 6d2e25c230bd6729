using Newtonsoft.Json;

namespace Solmira.Campaign.Battle.Progress;

/// <summary>Unlocks a spell.</summary>
[StoredAs("PlayerSkillReward")]
internal sealed class PlayerSkillReward : Reward
{
    [JsonProperty("p1")]
    public string PlayerSkillKey { get; set; } = "";
}

internal sealed class PlayerSkillRewardClaimer(PlayerSkillReward reward, PlayerSkillPersistence persistence)
    : RewardClaimer<PlayerSkillReward>(reward)
{
    public override bool CanClaim() => !persistence.IsPlayerSkillUnlocked(Reward.PlayerSkillKey);

    protected override void OnClaim() => persistence.AddUnlockedPlayerSkill(Reward.PlayerSkillKey);
}

internal sealed class PlayerSkillRewardCollectionClaimer(IEnumerable<PlayerSkillReward> rewards)
    : UnlockCollectionClaimer<PlayerSkillReward>(rewards)
{
    public sealed class Factory : Factory<IEnumerable<PlayerSkillReward>, PlayerSkillRewardCollectionClaimer>;
}
