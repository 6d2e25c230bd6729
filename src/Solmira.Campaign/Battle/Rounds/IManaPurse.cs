namespace Solmira.Campaign.Battle.Rounds;

/// <summary>The mana of the running stage. Each round fills it, and the shop spends it.</summary>
internal interface IManaPurse
{
    int CurrentMana { get; }

    /// <summary>What rounds and retries have given in this stage.</summary>
    int ManaEarned { get; }

    /// <summary>What purchases and merges have cost in this stage, less the refunds.</summary>
    int ManaSpent { get; }

    void SetupRound(int mana);

    void SetupRetryRound(int currentMana, int retryMana, int manaEarned, int manaSpent);
}
