using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Gifts;

/// <summary>A gift that waits for its screen. Its callback, target and greeting do not outlast a restart.</summary>
[StoredAs("LootBoxInfo")]
internal sealed class LootBoxInfo
{
    /// <summary>The key of the box in which features wrap their rewards.</summary>
    public const string GIFT = "loot_box_1";

    [JsonProperty]
    public string LootBoxKey { get; init; } = "";

    [JsonProperty]
    public List<Reward> Rewards { get; init; } = [];

    [JsonProperty]
    public List<Reward>? AdsRewards { get; init; }

    /// <summary>The rewards are granted when the screen opens. Otherwise it only shows what has been granted.</summary>
    [JsonProperty]
    public bool GiveRewards { get; init; }

    /// <summary>Picks the chest, such as "loot_box/gift.yellow". When empty, the key does.</summary>
    [JsonProperty]
    public string? Resource { get; init; }

    /// <summary>Runs when the player closes the opened box.</summary>
    public Action? OnOpenLootBox { get; init; }

    /// <summary>The key of what is said of it. Without one it is any of what is said of gifts.</summary>
    public string? Greeting { get; set; }

    /// <summary>Where the rewards fly instead of to the HUD.</summary>
    public Node? OverrideTarget { get; init; }

    public sealed class Factory
    {
        [Inject]
        private readonly ILootBoxManager m_lootBoxManager = null!;

        /// <summary>The ad rows of the key's last roll become its ad rewards, and leave <paramref name="rewards"/>.</summary>
        public LootBoxInfo Create(
            string lootBoxKey,
            IEnumerable<Reward> rewards,
            Action? onOpenLootBox,
            bool giveRewards,
            string? resource = "",
            Node? overrideTarget = null
        )
        {
            var rows = m_lootBoxManager.GetLootBoxData(lootBoxKey).FindAll(row => row.IsAdReward && row.IsDrop);
            var forAds = rows.ConvertAll(row => row.Reward);
            var given = rewards.Where(reward => !forAds.Contains(reward));
            return Build(lootBoxKey, given, forAds, onOpenLootBox, giveRewards, resource, overrideTarget);
        }

        /// <summary>A box without ad rewards.</summary>
        public LootBoxInfo CreateFalse(
            string lootBoxKey,
            IEnumerable<Reward> rewards,
            Action? onOpenLootBox,
            bool giveRewards,
            string? resource = "",
            Node? overrideTarget = null
        ) => Build(lootBoxKey, rewards, null, onOpenLootBox, giveRewards, resource, overrideTarget);

        private static LootBoxInfo Build(
            string key,
            IEnumerable<Reward> rewards,
            List<Reward>? forAds,
            Action? onOpen,
            bool giveRewards,
            string? resource,
            Node? target
        ) =>
            new()
            {
                LootBoxKey = key,
                Rewards = [.. rewards],
                AdsRewards = forAds,
                OnOpenLootBox = onOpen,
                GiveRewards = giveRewards,
                Resource = resource,
                OverrideTarget = target,
            };
    }
}
