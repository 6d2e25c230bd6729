namespace Solmira.Resort.Economy.Gifts;

internal interface ILootBoxScreenController : IScreenController
{
    /// <summary>Runs when the player closes the opened box.</summary>
    Action? OnOpenLootBox { get; }
    string LootBoxKey { get; }
    List<Reward> Rewards { get; }
}

/// <param name="LootBoxResource">Picks the chest; when it is empty, the key does.</param>
/// <param name="OverrideTarget">Where the rewards fly instead of to the HUD.</param>
/// <param name="Greeting">The key of what is said of it, if that is something special.</param>
internal sealed record LootBoxScreenController(
    string LootBoxKey,
    List<Reward> Rewards,
    Action? OnOpenLootBox = null,
    List<Reward>? AdsRewards = null,
    string? LootBoxResource = "",
    Node? OverrideTarget = null,
    string? Greeting = null
) : ILootBoxScreenController;
