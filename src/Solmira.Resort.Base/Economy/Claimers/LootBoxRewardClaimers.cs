using Solmira.Resort.Economy.Gifts;

namespace Solmira.Resort.Economy.Claimers;

/// <summary>The kind holds nothing, so its claim is only announced.</summary>
internal sealed class LootBoxRewardClaimer(LootBox reward) : GrantClaimer<LootBox>(reward)
{
    protected override void OnClaim() { }
}

/// <inheritdoc cref="LootBoxRewardClaimer"/>
internal sealed class LootBoxDropRewardClaimer(LootBox reward) : GrantClaimer<LootBox>(reward)
{
    protected override void OnClaim() { }
}
