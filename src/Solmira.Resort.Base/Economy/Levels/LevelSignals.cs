namespace Solmira.Resort.Economy.Levels;

/// <summary>A gain that did not raise the level.</summary>
/// <param name="CurrentXp">What is held afterwards.</param>
/// <param name="Level">The level's total of experience, not its number.</param>
internal sealed record OnPlayerGainXpSignal(int CurrentXp, int Level);

/// <summary>Follows every positive gain.</summary>
/// <param name="TotalXp">What was held before, plus the gain.</param>
internal sealed record OnPlayerGainXpAnalyticsSignal(
    int EarnedXp,
    int TotalXp,
    ActionType Origin,
    string DetailedOrigin
);

/// <summary>The player's level-up screen has closed.</summary>
internal sealed record OnLevelUpRewardsClaimedSignal(int Level);

internal sealed record OnResortLevelUpSignal(int Level);

internal sealed record OnAppealXpAddedSignal(int AppealXpAmount);

/// <summary>Fired by a building that has granted its appeal.</summary>
internal sealed record OnAppealClaimedSignal(int AppealAmount, string BuildingType, string BuildingKey);
