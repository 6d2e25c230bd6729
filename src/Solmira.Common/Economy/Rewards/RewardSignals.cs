namespace Solmira.Common.Economy.Rewards;

/// <summary>A reward has been claimed. It is the very object that was handed to the reward service.</summary>
public class RewardClaimedSignal(Reward reward)
{
    public RewardClaimedSignal(RewardClaimedSignal signal)
        : this(signal.Reward) { }

    public Reward Reward => reward;
}

public sealed class CargoShipRewardClaimedSignal(RewardClaimedSignal signal) : RewardClaimedSignal(signal);

public sealed class StoragesRewardClaimedSignal(RewardClaimedSignal signal) : RewardClaimedSignal(signal);

public sealed class TradingPostRewardClaimedSignal(RewardClaimedSignal signal) : RewardClaimedSignal(signal);

/// <summary>The player has been asked to rate the game, or has answered.</summary>
public sealed record OnRateMeRewardSignal(string? DetailedOrigin, RateMeRewardActions Action);

public enum RateMeRewardActions
{
    POPUP_TRIGGERED,
    VOTE_LIKE,
    VOTE_DONT_LIKE,
}
