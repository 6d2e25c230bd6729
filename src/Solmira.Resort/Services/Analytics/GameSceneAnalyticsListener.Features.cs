using Solmira.Common.Tutorial;
using Solmira.Resort.Activities.Party;
using Solmira.Resort.Activities.Ruins;
using Solmira.Resort.Events;
using Solmira.Resort.Friends;
using Solmira.Resort.Friends.Messages;
using Solmira.Resort.Guilds;
using Solmira.Resort.Guilds.Regattas;
using Solmira.Resort.Trade.Dealer;

namespace Solmira.Resort.Services.Analytics;

// Events, other players, and the places with rules of their own.
internal sealed partial class GameSceneAnalyticsListener
{
    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaPersistence m_regattaPersistence = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly PlayerLocalCache m_playerLocalCache = null!;

    public void OnJoinGuild(OnJoinGuildSignal signal) => SendGuildEvent(signal, AnalyticsGuildActionType.Join);

    public void OnLeaveGuild(OnLeaveGuildSignal signal) => SendGuildEvent(signal, AnalyticsGuildActionType.Leave);

    public void OnRequestToJoinGuild(OnRequestToJoinGuildSignal signal) =>
        SendGuildEvent(signal, AnalyticsGuildActionType.RequestJoin);

    public void OnCreateGuild(OnCreateGuildSignal signal) => SendGuildEvent(signal, AnalyticsGuildActionType.Create);

    public void OnDeleteGuild(OnDeleteGuildSignal signal) => SendGuildEvent(signal, AnalyticsGuildActionType.Delete);

    public void OnJoinRegatta(OnJoinRegattaSignal signal) => SendRegattaInfo(RegattaActions.JOIN);

    public void OnRegattaTaskStarted(OnRegattaTaskStartedSignal signal) => SendRegattaInfo(RegattaActions.TASK_STARTED);

    public void OnRegattaTaskRemoved(OnRegattaTaskRemovedSignal signal) => SendRegattaInfo(RegattaActions.TASK_REMOVED);

    public void OnRegattaTaskFailed(OnRegattaTaskFailedSignal signal) => SendRegattaInfo(RegattaActions.TASK_FAILED);

    public void OnRegattaTaskCompleted(OnRegattaTaskCompletedSignal signal) =>
        SendRegattaInfo(RegattaActions.TASK_COMPLETED);

    public void OnRegattaTaskSpeedUped(OnRegattaTaskSpeedUpedSignal signal) =>
        SendRegattaInfo(RegattaActions.TASK_SPEEDUP);

    public void OnRegattaRewardsClaimed(OnRegattaRewardsClaimedSignal signal) =>
        m_analyticsManager.SendRegattaInfoEvent(
            RegattaActions.REWARDS_CLAIMED,
            signal.GuildID,
            signal.GuildName,
            signal.CompletedTasks,
            signal.FailedTasks,
            signal.DiscardedTasks,
            signal.TasksCount,
            signal.SpeedUpTasks,
            m_regattaManager.RegattaGuildItem?.Score ?? 0,
            signal.PlayerScore,
            m_regattaManager.RewardPosition,
            $"{m_regattaManager.RegattaDTO?.Id}",
            0,
            Level,
            "",
            ""
        );

    public void OnCollectMilestone(OnCollectMilestoneSignal signal) =>
        m_analyticsManager.SendMilestonesCompleteEvent(
            Level,
            signal.EventID,
            signal.EventInstanceID,
            (int)signal.Progress,
            Xp,
            signal.Index + 1
        );

    public void OnSendAnalyticsEventModule(OnSendAnalyticsEventModuleSignal signal) =>
        m_analyticsManager.SendEventInfoEvent(
            signal.IsJoin,
            Level,
            signal.EventID,
            signal.EventInstanceID,
            (int)signal.Progress,
            Xp,
            signal.TotalMilestonesCompleted,
            signal.TotalMilestones,
            signal.LeaderboardRank
        );

    public void OnLeaderboardJoin(OnLeaderboardJoinSignal signal) =>
        m_analyticsManager.SendLeaderboardJoinEvent(
            Level,
            signal.EventID,
            signal.EventInstanceID,
            (int)signal.Progress,
            Xp
        );

    public void OnMessageInfo(OnMessageInfoSignal signal) =>
        m_analyticsManager.SendMessageInfoEvent(
            Level,
            signal.ActionType,
            signal.MessageId,
            signal.MessageTitle,
            signal.AutomaticDisplay,
            signal.HasExternalLink,
            signal.HasImage,
            signal.HasGift
        );

    public void OnFriendResortVisited(OnFriendResortVisitedSignal signal) =>
        m_analyticsManager.SendVisitEvent(Level, "resort_visit", signal.PlayerID);

    /// <summary>In a visited resort, the player's own level is in the cache only.</summary>
    public void OnFriendResortLiked(OnLikeFriendResortSignal signal) =>
        m_analyticsManager.SendVisitEvent(m_playerLocalCache.CurrentLevel, "resort_like", signal.PlayerID);

    public void OnCompletePartyRoom(OnCompletePartyRoomSignal signal) =>
        SendPartyEvent(signal, signal.ByTime ? "automatically_started" : "rewards_claimed");

    public void OnSkipCooldownPartyRoom(OnSkipCooldownPartyRoomSignal signal) =>
        m_analyticsManager.SendPartyRoomInfoEvent(
            Level,
            signal.PartyId,
            "party_skipped",
            signal.Cooldown,
            signal.LeftCooldown
        );

    public void OnCompleteDealPartyRoom(OnCompleteDealPartyRoomSignal signal) =>
        SendPartyEvent(signal, "crate_filled", signal.GroupIndex, signal.RequirementIndex);

    public void OnCompleteGroupDealPartyRoom(OnCompleteGroupDealPartyRoomSignal signal) =>
        SendPartyEvent(signal, "lane_filled", signal.GroupIndex);

    public void OnRuinsBlockDestroyed(OnRuinsBlockDestroyedSignal signal) =>
        m_analyticsManager.SendRuinsEvent(
            RuinsActions.BLOCK_DESTROYED,
            signal.ToolUsed,
            signal.RuinsFloorKey,
            signal.RuinsDistance,
            signal.BlockType
        );

    public void OnRuinsItemUsed(OnRuinsToolUsedSignal signal) =>
        m_analyticsManager.SendRuinsEvent(
            RuinsActions.ITEM_USED,
            signal.ItemName,
            signal.RuinsFloorKey,
            signal.RuinsDistance
        );

    public void OnRuinsItemReceived(OnRuinsRewardClaimedSignal signal) =>
        m_analyticsManager.SendRuinsEvent(
            RuinsActions.ITEM_RECEIVED,
            signal.ItemName,
            signal.RuinsFloorKey,
            signal.RuinsDistance,
            signal.ItemType,
            signal.ItemAmount
        );

    public void OnRuinsToolPurchased(OnRuinsToolPurchasedSignal signal) =>
        m_analyticsManager.SendRuinsEvent(
            RuinsActions.PURCHASE_TOOL,
            signal.ItemName,
            signal.RuinsFloorKey,
            signal.RuinsDistance,
            itemAmount: signal.ItemAmount
        );

    public void OnPlayerBuyItemFromDrugDealerMarket(OnPlayerBuyItemFromDrugDealerMarketSignal signal) =>
        m_analyticsManager.SendDealerInfoEvent(
            signal.ActionName,
            signal.CurrencySpent,
            signal.CurrencySpentQuantity,
            Level,
            m_tutorialManager.HasActiveTutorial,
            signal.ProductId,
            signal.ProductQuantity,
            signal.BudsCapacity,
            signal.ProductsCapacity,
            signal.IsSpecialOffer
        );

    public void OnPlayerbuyItemFromDealerContract(OnPlayerbuyItemFromDealerContractSignal signal) =>
        m_analyticsManager.SendDealerInfoEvent(
            signal.ActionName,
            signal.CurrencySpent,
            signal.CurrencySpentQuantity,
            Level,
            signal.IsTutorial,
            signal.ProductId,
            signal.ProductQuantity,
            signal.BudsCapacity,
            signal.ProductsCapacity,
            hiringTime: signal.HiringTime,
            typeOfContractOffers: signal.TypeOfContractOffers,
            contractTimeRemaining: signal.ContractTimeRemaining
        );

    public void OnPlayerBuySlotOnDrugDealerMarket(OnPlayerBuySlotOnDrugDealerMarketSignal signal) =>
        m_analyticsManager.SendDealerInfoEvent(
            signal.ActionName,
            signal.CurrencySpent,
            signal.CurrencySpentQuantity,
            Level,
            m_tutorialManager.HasActiveTutorial,
            slotsAmount: signal.SlotsAmount
        );

    public void OnPlayerSpeedUpDrugDealer(OnPlayerSpeedUpDrugDealerSignal signal) =>
        m_analyticsManager.SendDealerInfoEvent(
            signal.ActionName,
            signal.CurrencySpent,
            signal.CurrencySpentQuantity,
            Level,
            m_tutorialManager.HasActiveTutorial,
            refreshTimeRemain: signal.RefreshTimeRemain
        );

    public void OnPlayerHireDrugDealer(OnPlayerHireDrugDealerSignal signal) =>
        m_analyticsManager.SendDealerInfoEvent(
            signal.ActionName,
            signal.CurrencySpent,
            signal.CurrencySpentQuantity,
            Level,
            m_tutorialManager.HasActiveTutorial,
            couponsInStorage: signal.CouponsInStorage,
            contractDiscount: signal.ContractDiscount,
            hiringTime: signal.HiringTime
        );

    private void SendGuildEvent(GuildSignal signal, AnalyticsGuildActionType action) =>
        m_analyticsManager.SendGuildEvent(
            Level,
            signal.Name,
            signal.ID,
            signal.Size,
            signal.GuildType,
            Lower(action),
            signal.RequiredLevel
        );

    private void SendPartyEvent(PartyProgress signal, string action, int lane = -1, int crate = -1) =>
        m_analyticsManager.SendPartyRoomInfoEvent(
            Level,
            signal.PartyId,
            action,
            signal.Duration,
            signal.TimeLeft,
            signal.TotalCrates,
            signal.FilledCrates,
            signal.TotalLanes,
            signal.FilledLanes,
            lane,
            crate
        );

    private void SendRegattaInfo(RegattaActions action)
    {
        var (race, player) = (m_regattaManager.RegattaDTO, m_regattaPersistence);
        var task =
            action == RegattaActions.TASK_STARTED ? player.GetPersistedTaskByTaskID(player.CurrentTaskID)
            : player.PersistedRegattaTasks is [.., var last] ? last
            : null;
        m_analyticsManager.SendRegattaInfoEvent(
            action,
            player.JoinedGuildID,
            player.JoinedGuildName,
            player.CompletedTasks,
            player.ExpiredTasks,
            player.DiscardedTasks,
            player.TasksCount,
            player.SpeedUpTasks,
            m_regattaManager.RegattaGuildItem?.Score ?? 0,
            player.GetPlayerScore(),
            m_regattaManager.RewardPosition,
            $"{race?.Id}",
            race is null ? 0 : (race.Duration - m_timeManager.UtcNow).Minutes,
            Level,
            $"{task?.TaskDataID}",
            $"{player.RegattaQuest?.Goals.FirstOrDefault()?.Type}"
        );
    }
}
