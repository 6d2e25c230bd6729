using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Friends.Account;

// The gift for the first login.
internal sealed partial class FacebookManager
{
    [Inject]
    private readonly PlayerPersistence m_playerPersistence = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ILootBoxManager m_lootBoxManager = null!;

    [Inject]
    private readonly LootBoxInfo.Factory m_lootBoxInfoFactory = null!;

    private List<SocialRewardInfo> m_loginRewards = [];

    /// <summary>Whether this is the first login that pays.</summary>
    public bool OwesLoginGift => !m_playerPersistence.FacebookRewardCollected && GetRewards() is not [];

    public void SetLoginRewards(List<SocialRewardInfo> rows) => m_loginRewards = rows;

    public List<Reward> GetRewards() => [.. m_loginRewards.SelectMany(row => row.LoginRewards)];

    /// <summary>Pays once, and queues the box that shows it. Without a table the gift stays owed.</summary>
    public void ClaimLoginRewards()
    {
        if (!OwesLoginGift)
            return;
        var rewards = GetRewards();
        m_rewardService.ForceClaim(
            rewards,
            new RewardClaimerInfo(Vector2.Zero, ActionType.FacebookLogin, AnalyticsOrigin.Facebook)
        );
        m_lootBoxManager.AddLootBoxInQueue(
            m_lootBoxInfoFactory.CreateFalse(LootBoxInfo.GIFT, rewards, null, false, "loot_box/gift.yellow")
        );
        m_playerPersistence.UpdateFacebookReward(true);
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class SocialLoginRewardsLoadingOperation(FacebookManager facebookManager) : TableLoadingOperation
{
    public override string FailTitle =>
        Texts.GetOrDefault("loading_operation.fail_to_load_social_rewards_title", "Failed to load social rewards");

    public override string FailDescription =>
        Texts.GetOrDefault(
            "loading_operation.fail_to_load_social_rewards_description",
            "There was an error loading Social Rewards." + TRY_AGAIN
        );

    protected override void LoadTables() =>
        facebookManager.SetLoginRewards(TableOrEmpty<SocialRewardInfo>("socialrewards"));
}
