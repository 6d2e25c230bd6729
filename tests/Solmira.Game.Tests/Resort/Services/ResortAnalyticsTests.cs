using Newtonsoft.Json;
using Solmira.Common.Platform.Analytics;
using Solmira.Common.Services.Analytics;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Guilds;
using Solmira.Resort.Guilds.Regattas;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Daily;
using Solmira.Resort.Services.Analytics;
using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.UI.Quality;
using static Solmira.Resort.Services.Analytics.AnalyticsExtensions;

namespace Solmira.Game.Tests.Resort.Services;

/// <summary>Calls what nothing calls yet, and compares the events with those of ResortAnalytics.txt.</summary>
public sealed class ResortAnalyticsTests : IDisposable
{
    private const string EXPECTED = "Resort/Services/ResortAnalytics.txt";
    private const ActionType SELL = ActionType.Sell;
    private const AnalyticsOrigin QUEST = AnalyticsOrigin.Quest;

    private readonly GameDriver m_game = GameDriver.InResort();
    private readonly Recorder m_sent = new();
    private readonly GameSceneAnalyticsListener m_listener;

    public ResortAnalyticsTests() =>
        m_listener = m_game.Runtime.Scenes.Active.Container.Create<GameSceneAnalyticsListener>(m_sent);

    private DateTime Now => m_game.Resolve<ITimeManager>().UtcNow;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void EachHandlerAndBuilderWritesItsEvent()
    {
        Trade();
        Sell();
        Progress();
        Visit();
        Explore();

        var expected = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, EXPECTED));
        Assert.Equal(expected, m_sent.Events.Select(sent => sent.Replace(m_game.PlayerId, "PLAYER")));
    }

    [Fact]
    public void PlayingWritesNoneOfThem()
    {
        m_game.GainLevel();
        m_game.HearOut();
        m_game.Tap("Settings");
        m_game.Tap("Close");
        m_game.Wait(1);

        var names = m_game.ReadJournal(LocalEventRecorder.FILE_NAME).Select(sent => (string?)sent["name"]);
        Assert.Equal(["loadingStep", "loadingComplete"], names.Distinct());
    }

    private void Trade()
    {
        var (coins, mint) = (m_game.Item("soft_currency"), m_game.Item("mint"));
        m_listener.OnStorageAddItem(new(coins, 10, 610, SELL, QUEST, "a"));
        m_listener.OnStorageRemoveItem(new(m_game.Item("hard_currency"), 1, 29, SELL, QUEST, null!));
        m_listener.OnStorageAddItem(new(m_game.Item("welcome_token"), 1, 2, SELL, QUEST, "a"));
        m_listener.OnStorageRemoveItem(new(mint, 1, 2, SELL, QUEST, "a"));
        m_sent.SendCurrencyEvent((CurrencyEventType)9, 1, "key", "type", 2, 3, "action", "origin", "detail");
        m_listener.OnPlayerGainXpAnalytics(new(5, 12, SELL, "a"));
        m_listener.OnPlayerGainAppealAnalytics(new(7, "Housing", "bungalow"));
        m_listener.OnStorageFull(new(ItemType.BUD, SELL));
        m_listener.OnStorageFull(new(ItemType.CURRENCY, SELL));
        m_listener.OnStorageRemoveCoupon(new("coupon", "building", -1, 5, "", -1, -998, -1));
        m_listener.OnStorageRemoveCoupon(new("coupon", "building", 0, -1, "mint", 2, -999, 3));
        m_listener.OnStorageAddItemsByScenePersistence(new(1, 2, 3, 4));
        m_listener.OnFreeProductCollectedSignal(new(9, mint.Id, 3, "group"));
        m_listener.OnDailyRewardCollected(new(3, "mint", "BUD", 2));
        m_listener.OnAdFinished(new("ship", RewardedAdsAction.ON_AD_SUCCESS));
        m_listener.OnRateMeReward(new(null, RateMeRewardActions.VOTE_DONT_LIKE));
    }

    private void Sell()
    {
        var store = m_game.Resolve<IIAPManager>();
        var (offer, bank) = (store.GetIAPSpecialOfferDataByID(1)!, store.GetPiggyBankDataByID(1)!);
        m_listener.OnSpecialOfferAppeared(new(offer, 2, ServerSide: true));
        m_listener.OnSpecialOfferPurchased(new(offer, 2, ServerSide: false, TimeLeft: 50));
        m_listener.OnPiggyBankAppeared(new(bank, 0));
        m_listener.OnPiggyBankMilestoneUpdated(
            new(bank, 70, 60, PiggyMilestoneActionType.Item_Added) { AmountAdded = 3, CurrencyOrigin = "ship" }
        );
        m_listener.OnPiggyBankBought(new(bank, 180, 60));

        var chain = m_game.Resolve<ChainOfferManager>().GetChainOfferData("tea_trail")!;
        var running = new ChainOffer(chain.Key, Now.AddSeconds(90.5), chain.Duration);
        m_listener.OnChainOfferStartedEvent(new(running, chain));
        m_listener.OnChainOfferStepBoughtEvent(new(running, chain, 3));
        m_listener.OnChainOfferStepBoughtEvent(new(running, chain, 4));
        m_listener.OnChainOfferFinishEvent(new(running, chain, 5));
        m_listener.OnChainOfferFinishEvent(new(running, chain, 2));

        Reward[] rewards =
        [
            new ItemReward(2, 200),
            new ShopItemReward { ShopItemId = 56, Quantity = 1 },
            new RateMeReward(),
        ];
        m_listener.OnProductPurchaseSuccessSignal(
            new(new("gems_2", "Gems", 4.99m, "$4.99", "USD") { TransactionId = "t" }, rewards, "key", "group", "type")
            {
                RewardGroup = "pack",
                IapDataAnalyticsCost = 3,
                WasDouble = true,
            }
        );
        var told = Assert.Single(m_game.ReadJournal(LocalAdvertiserLog.FILE_NAME));
        Assert.Equal(
            (4.99f, "USD", "gems_2"),
            ((float)told["value"]!, (string?)told["currency"], (string?)told["parameters"]!["packageId"])
        );
    }

    private void Progress()
    {
        var quest = m_game.Resolve<QuestManager>().GetQuestByKey("first_mint")!;
        m_listener.OnStartQuest(new(quest));
        quest.SetTimeLimit(new(quest, Now.AddSeconds(-90)));
        m_listener.OnCompleteQuest(new(quest));

        var task = m_game.Resolve<DailyTaskManager>().GetDailyTaskByKey("tea_time")!;
        task.InitDailyTask(m_game.Resolve<SignalBus>(), Now, 100);
        m_listener.OnDailyTaskStart(new(task));
        m_listener.OnDailyTaskGoalCompleted(new(task.Goals[0]));
        m_listener.OnDailyTaskGoalClaimed(new(task.Goals[2]));
        m_listener.OnDailyTaskCompleted(new(task));
        m_listener.OnDailyTaskRequiredGoalsClaimed(new(task));
        m_listener.OnDailyTaskClaimed(new(task));
        m_listener.OnDailyTaskTimeFinished(new(task));
        quest.Goals[0].StartTrack(null, quest);
        m_listener.OnDailyTaskGoalCompleted(new(quest.Goals[0]));

        m_listener.OnCompleteTutorialSignal(new("lesson"));
        m_listener.OnPlayerLevelUpSignal(new(8));
        m_listener.OnReachedFirebaseTargetLevelSignal(new(8));
        m_listener.OnReachedFirebaseTargetLevelSignal(new(0));
        m_listener.OnResortRankLevelUp(new(2));
        m_listener.OnScreenAfterHideSignal(new(m_game.Resolve<ScreenManager>().GetScreen<RetroactiveScreen>()));
        m_listener.OnDialogHide(new(1.5f, 20, "English", "hello", 0, 3));
        m_listener.OnNarrativeStarted(new("intro", "act"));
        m_listener.OnBuildingUpgrade(new(m_game.Resolve<IBuildingManager>().GetBuilding("warehouse")!));
        m_listener.MemorySignal(new(1, 2, 3));
        m_listener.OnSetFinalQuality(new(59.9f, DeviceTiers.TIER2));
        m_sent.SendLevelUpEvent(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, true, false, 20, 21, 22);
        m_sent.SendNeighborhoodIUnlockedEvent(1, 2, 3, "hills", 4, 5, 6);
    }

    private void Visit()
    {
        var guild = new Guild(
            "7",
            "Gulls",
            "",
            "",
            "me",
            4,
            default,
            [new("me", "Ann", 5, isLeader: true, isRequest: false)]
        );
        m_listener.OnJoinGuild(new(guild));
        m_listener.OnLeaveGuild(new(guild));
        m_listener.OnRequestToJoinGuild(new(guild));
        m_listener.OnCreateGuild(new(guild));
        m_listener.OnDeleteGuild(new(guild));

        m_listener.OnJoinRegatta(new());
        m_listener.OnRegattaTaskStarted(new());
        m_listener.OnRegattaTaskRemoved(new());
        m_listener.OnRegattaTaskFailed(new());
        m_listener.OnRegattaTaskCompleted(new());
        m_listener.OnRegattaTaskSpeedUped(new());
        m_listener.OnRegattaRewardsClaimed(new("7", "Gulls", 1, 2, 3, 4, 5, 60));
        var end = Now.AddMinutes(2 * 60 + 15.5);
        m_game.Resolve<RegattaManager>().UpdateRegattaDTO(new(3, "race", Now, end, end, 1, IsDeleted: false));
        m_listener.OnJoinRegatta(new());

        m_listener.OnCollectMilestone(new("event", "instance", 40, 1));
        m_listener.OnSendAnalyticsEventModule(new(true, "event", "instance", 40, 1, 3, 2));
        m_listener.OnSendAnalyticsEventModule(new(false, "event", "instance", 40, 1, 3, 2));
        m_listener.OnLeaderboardJoin(new("event", "instance", 40));
        m_listener.OnMessageInfo(new(default, "id", "title", true, false, true, false));
        m_listener.OnFriendResortVisited(new("player"));
        m_listener.OnFriendResortLiked(new("player"));
    }

    private void Explore()
    {
        m_game.UnlockFeature(FeatureKeys.PARTY_ROOM);
        m_game.RestoreTent();
        var party = m_game.Party;
        m_listener.OnCompletePartyRoom(new(party, byTime: true));
        m_listener.OnCompletePartyRoom(new(party, byTime: false));
        m_listener.OnSkipCooldownPartyRoom(new(1, 30, 12));
        m_listener.OnCompleteDealPartyRoom(new(party, requirementIndex: 2, groupIndex: 1, itemId: 10));
        m_listener.OnCompleteGroupDealPartyRoom(new(party, groupIndex: 1));

        m_listener.OnPlayerBuyItemFromDrugDealerMarket(new("coins", 5, "mint", 2, 40, 50, IsSpecialOffer: true));
        m_listener.OnPlayerbuyItemFromDealerContract(new("coins", 5, "mint", true, 2, 40, 50, 6, 1, 7));
        m_listener.OnPlayerBuySlotOnDrugDealerMarket(new("gems", 5, 4));
        m_listener.OnPlayerSpeedUpDrugDealer(new("gems", 5, 40));
        m_listener.OnPlayerHireDrugDealer(new("gems", 5, 1, 0.5f, 60));

        m_listener.OnRuinsBlockDestroyed(new("pickaxe", "rock", "floor", 4));
        m_listener.OnRuinsItemUsed(new("tnt", "floor", 4));
        m_listener.OnRuinsItemReceived(new("relic", "RELIC", 2, "floor", 4));
        m_listener.OnRuinsToolPurchased(new("tnt", "floor", 4, 6));

        m_listener.OnBlueprintProduced(new("plan", IsSpeedUpTask: true));
        m_listener.OnBuildingUpgraded(new(null!, default, 1, 0, 1, "tea_house", 2, 3, CouponUsed: true));
        m_sent.SendActivityEvent(
            1,
            "building",
            "name",
            "activity",
            "rewards",
            "needs",
            2,
            "behaviour",
            3,
            "all",
            "act"
        );
    }

    /// <summary>Writes each event on a line, without the parameters that all of them share.</summary>
    private sealed class Recorder : IAnalyticsManager
    {
        private static readonly string[] s_shared = ["clientVersion", "platform", "sdkVersion"];

        public List<string> Events { get; } = [];
        public bool Initialized => true;

        public void SendEvent<T>(T analyticsEvent)
            where T : BaseEvent
        {
            var own = analyticsEvent.Parameters.Where(each => !s_shared.Contains(each.Name));
            var service = typeof(T) == typeof(BaseEvent) ? "" : $"{typeof(T).Name}: ";
            Events.Add(string.Join(' ', [$"{service}{analyticsEvent.Name}", .. own.Select(Describe)]));
            analyticsEvent.ResetParameters();
        }

        public void SendEvent<T>(string name)
            where T : BaseEvent => throw new NotSupportedException();

        public void SendEvent<T>(string name, string parameterName, string parameterValue)
            where T : BaseEvent => throw new NotSupportedException();

        public void SendEvent<T>(string name, Parameter[] parameters)
            where T : BaseEvent => throw new NotSupportedException();

        public void UpdateGameDataAbGroup(string group) { }

        public void UpdateLocalizationAbGroup(string group) { }

        public void UpdateFirebaseAbGroup(string group) { }

        public void SendException(VorskException exception) { }

        public void OnTrackingAuthorizationChanged(bool authorized) { }

        public void DeletePlayerData() { }

        private static string Describe(Parameter parameter)
        {
            var value = parameter.Value is DeltaDNAProduct goods ? JsonConvert.SerializeObject(goods) : parameter.Value;
            return $"{parameter.Name}={value}";
        }
    }
}
