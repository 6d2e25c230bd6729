using Newtonsoft.Json;

namespace Solmira.Campaign.Battle.Progress;

/// <summary>Unlocks a hero.</summary>
[StoredAs("CharacterReward")]
internal sealed class CharacterReward : Reward
{
    [JsonProperty("p1")]
    public string CharacterKey { get; set; } = "";
}

internal sealed class CharacterRewardClaimer(CharacterReward reward, CharacterPersistence persistence)
    : RewardClaimer<CharacterReward>(reward)
{
    public override bool CanClaim() => !persistence.IsCharacterUnlocked(Reward.CharacterKey);

    protected override void OnClaim() => persistence.AddUnlockedCharacter(Reward.CharacterKey);
}

internal sealed class CharacterRewardCollectionClaimer(IEnumerable<CharacterReward> rewards)
    : UnlockCollectionClaimer<CharacterReward>(rewards)
{
    public sealed class Factory : Factory<IEnumerable<CharacterReward>, CharacterRewardCollectionClaimer>;
}
