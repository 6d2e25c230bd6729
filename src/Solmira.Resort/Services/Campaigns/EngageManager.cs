using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Solmira.Common.Platform.Engagement;
using Solmira.Common.Services.Analytics;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Levels;

namespace Solmira.Resort.Services.Campaigns;

/// <summary>Asks for a campaign and grants what it carries. An answer that comes twice is granted twice.</summary>
internal sealed class EngageManager(IOstrelSettings settings)
{
    private const int ONE_MINUTE = 60;
    private const int CAMPAIGN_REFRESH_DEFAULT_TIME = 30;
    private const string CAMPAIGN_REFRESH_TIME_KEY = "ddna_campaign_refresh_time";
    private const string PARAMETERS_RESPONSE_KEY = "parameters";
    private const string CAMPAIGN_REWARD_KEY = "campaign_reward_json";
    private const string PARAMETERS_TYPE_KEY = "type";

    private static readonly RewardClaimerInfo s_origin = new(
        Vector2.Zero,
        ActionType.DDNADecisionPoint,
        AnalyticsOrigin.DDNADecisionPoint
    );

    // Only these can be named by an answer.
    private static readonly Dictionary<string, Type> s_rewardClasses = GameAssemblies
        .Types.Where(type => type.IsAssignableTo(typeof(Reward)) && !type.IsAbstract)
        .ToDictionary(type => type.Name);

    private static readonly Dictionary<RewardType, string> s_rewardTypeConversion = new()
    {
        [RewardType.ITEM] = nameof(ItemReward),
        [RewardType.QUEST] = nameof(QuestReward),
        [RewardType.LOOT_BOX] = nameof(ItemReward),
        [RewardType.SHOP_ITEM] = nameof(ShopItemReward),
        [RewardType.UNLOCK_FEATURE] = nameof(FeatureUnlockReward),
        [RewardType.EVENT] = nameof(EventReward),
        [RewardType.TUTORIAL] = nameof(TutorialReward),
        [RewardType.SPECIAL_OFFERS] = nameof(SpecialOfferReward),
        [RewardType.PIGGY_BANK] = nameof(PiggyBankReward),
        [RewardType.PROFILE_AVATAR] = nameof(ProfileAvatarReward),
        [RewardType.DAILY_TASK] = nameof(DailyTaskReward),
        [RewardType.ACT] = nameof(ActReward),
        [RewardType.RATE_ME] = nameof(RateMeReward),
        [RewardType.SHOP_ITEM_AND_ADD_LIMIT] = nameof(ShopItemAndAddLimitReward),
        [RewardType.CHARACTER] = "CharacterReward",
        [RewardType.PLAYER_SKILL] = "PlayerSkillReward",
    };

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly IEngagementService m_service = null!;

    /// <summary>Seconds.</summary>
    private readonly float m_refreshTime =
        ONE_MINUTE * settings.Get("", CAMPAIGN_REFRESH_TIME_KEY, CAMPAIGN_REFRESH_DEFAULT_TIME);

    /// <summary>What a campaign calls its rewards.</summary>
    internal enum RewardType
    {
        ITEM,
        QUEST,
        UNLOCK_STRAIN,
        LOOT_BOX,
        SHOP_ITEM,
        UNLOCK_FEATURE,
        EVENT,
        TUTORIAL,
        SPECIAL_OFFERS,
        PIGGY_BANK,
        PROFILE_AVATAR,
        DAILY_TASK,
        ACT,
        ACTIVITY,
        RATE_ME,
        SHOP_ITEM_AND_ADD_LIMIT,
        CHARACTER,
        PLAYER_SKILL,
        CURRENCY,
    }

    public void DoRequestCampaignEngagement() =>
        m_service.Request(GetRequestCampaignEngagement(), OnRequestCampaignEngagement);

    /// <summary>Asks again and again, for as long as the routine runs.</summary>
    public IEnumerator<Wait> RequestCampaignTimer()
    {
        while (true)
        {
            DoRequestCampaignEngagement();
            yield return Wait.Seconds(MathF.Max(m_refreshTime, ONE_MINUTE));
        }
    }

    public EngagementRequest GetRequestCampaignEngagement()
    {
        List<KeyValuePair<string, object>> parameters =
        [
            new("clientVersion", BuildInfo.Version),
            new("userLevel", m_playerManager.CurrentLevel),
            new("userXP", m_playerManager.CurrentXp),
            new("firebaseABGroup", AnalyticsExtensions.FirebaseABGroup),
            new("gameDataABGroup", AnalyticsExtensions.GameDataAB),
            new("localizationABGroup", AnalyticsExtensions.LocalizationAB),
        ];
        parameters.RemoveAll(parameter => parameter.Value is "");
        return new("requestCampaignRewardDefault", parameters);
    }

    public void OnRequestCampaignEngagement(IReadOnlyDictionary<string, object> response)
    {
        var answer = JObject.FromObject(response);
        Log.Info(
            $"[{nameof(EngageManager)}.{nameof(OnRequestCampaignEngagement)}]: {answer.ToString(Formatting.None)}"
        );
        if (
            !answer.TryGetValue(PARAMETERS_RESPONSE_KEY, out var parameters)
            || !((JObject)parameters).TryGetValue(CAMPAIGN_REWARD_KEY, out var rewards)
        )
            return;
        foreach (var element in JArray.Parse((string)rewards!))
            if (ReadReward(element) is { } reward)
                Log.Guard(() => m_rewardService.ForceClaim(reward, s_origin));
            else
                Log.Error(
                    "[EngageManager.OnRequestCampaignEngagement]: "
                        + "The property type in json object in campaign_reward_json parameter is in wrong format"
                );
    }

    private static Reward? ReadReward(JToken element)
    {
        if (element is not JObject || element[PARAMETERS_TYPE_KEY] is not JValue { Value: string name })
            return null;
        if (Enum.TryParse(name, out RewardType type) && s_rewardTypeConversion.TryGetValue(type, out var className))
            name = className;
        try
        {
            return s_rewardClasses.TryGetValue(name, out var found) ? (Reward?)element.ToObject(found) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
