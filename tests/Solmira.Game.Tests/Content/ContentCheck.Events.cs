using Newtonsoft.Json.Linq;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Events.Modules.Leaderboards;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private readonly List<EventData> m_events = files.Table<EventData>("event");
    private readonly List<IEventModuleData> m_eventModules =
    [
        .. files.Table<ExperienceMultiplierEventModuleData>("experiencemultipliereventmodule"),
        .. files.Table<SoftCurrencyMultiplierEventModuleData>("softcurrencymultipliereventmodule"),
        .. files.Table<CollectProductsEventModuleData>("collectproductseventmodule"),
        .. files.Table<MilestonesEventModuleData>("milestoneseventmodule"),
        .. files.Table<LeaderboardEventModuleData>("leaderboardeventmodule"),
        .. files.Table<TradeLaneCurrencyAcquisitionEventModuleData>("tradelanecurrencyacquisitioneventmodule"),
        .. files.Table<InterludeEventModuleData>("interludeeventmodule"),
    ];

    /// <summary>Every conversation that an event would play, if it were written.</summary>
    private IEnumerable<string> EventDialogKeys =>
        [
            .. m_events.Select(one => $"{one.Id}.dialog_event_end"),
            .. m_eventModules.OfType<InterludeEventModuleData>().Select(module => module.DialogKey ?? ""),
            .. m_eventModules
                .OfType<MilestonesEventModuleData>()
                .SelectMany(module =>
                    module.MilestonesGroups.Select((_, index) => $"event.modules.{module.Id}.dialogue.{index + 1}")
                ),
        ];

    private void CheckEvents()
    {
        var ids = m_events.ConvertAll(one => one.Id);
        var calendar = files.Json("config/events");
        var scheduled = calendar.Select(entry => (string?)entry["Content"]).ToList();
        var granted = files
            .Json("data/level up")
            .Concat(files.Json("data/quest"))
            .SelectMany(row => row.SelectTokens("$..[?(@['$type'] == 'EventReward')].p1"))
            .Values<string>()
            .ToList();
        RequireUnique(
            "event module",
            m_eventModules.Select(module => module.Id).Append(EventFactory.ANALYTICS_MODULE_ID)
        );
        RequireUnique("calendar number", calendar.Select(entry => (int?)entry["Number"]));
        RequireUnique(
            "milestone",
            m_eventModules
                .OfType<MilestonesEventModuleData>()
                .SelectMany(module => module.MilestonesGroups)
                .Select(group => group.Guid)
        );
        RequireAllUsed(
            "event module",
            m_eventModules.Select(module => module.Id),
            m_events.SelectMany(one => one.ModuleIds)
        );
        RequireAllUsed("event", ids, [.. scheduled, .. granted]);
        foreach (
            var id in scheduled
                .Concat(granted)
                .Concat(m_items.Select(item => item.EventId))
                .Concat(files.Table<ShopItem>("shopitem").Select(item => item.EventID))
        )
            Require(id is null || ids.Contains(id), $"event {id} is missing");
        foreach (var key in (string[])["modules.milestones.name", "modules.leaderboard.name"])
            Require(
                files.Texts.GetValueOrDefault(key)?.Contains("name") is false,
                $"text {key} would be taken for a missing one"
            );
        CheckStarterEvent(granted);
        CheckTokenPrices();
        foreach (var one in m_events)
        {
            Require(ids.Count(other => other.Contains(one.Id)) == 1, $"event id {one.Id} is part of another");
            RequireTexts($"screen.event.{one.Id}.", "name", "season_key", "description");
            RequirePicture($"resort/events/{one.ScreenUpperBanner}");
            CheckEventModules(one);
            CheckBoards(one, calendar.Where(entry => (string?)entry["Content"] == one.Id), granted.Contains(one.Id));
        }
    }

    private IEnumerable<T> ModulesOf<T>(EventData one) =>
        m_eventModules.Where(module => one.ModuleIds.Contains(module.Id)).OfType<T>();

    /// <summary>Anywhere else it would suspend a running contest, whose tokens and goods would then be cleared.</summary>
    private void CheckStarterEvent(List<string?> granted)
    {
        var starter = (string?)files.Json("config/remote-settings")["starter_event"];
        var level = files
            .Table<PlayerLevel>("level up")
            .Find(row =>
                row.Rewards.Exists(reward =>
                    reward is FeatureUnlockReward { FeatureKey: FeatureKeys.EVENT, IsRetroactive: true }
                )
            );
        Require(
            granted.Count(id => id == starter) == 1
                && level
                    ?.Rewards.OfType<EventReward>()
                    .Any(reward => reward.EventDataId == starter && reward.IsRetroactive)
                    is true,
            "the starter event must be granted once, retroactively, with the feature"
        );
    }

    /// <summary>The shop sells whatever a price lacks, and bought tokens count on the board.</summary>
    private void CheckTokenPrices()
    {
        var costs = files.Table<ShopItem>("shopitem").SelectMany(item => item.Requirements.OfType<ItemRequirement>());
        foreach (var token in m_items.IntersectBy(costs.Select(cost => cost.ItemId), item => item.Id))
            Require(
                token.EventId is null || token.MissingCostHardCurrency >= 1,
                $"a missing {token.Key} must cost at least a gem"
            );
    }

    private void CheckBoards(EventData one, IEnumerable<JToken> entries, bool isGranted)
    {
        var boards = ModulesOf<LeaderboardEventModuleData>(one)
            .Select(board => ((string?)board.Id, m_items.Find(item => item.Id == board.ItemId)?.Key))
            .ToList();
        Require(!isGranted || boards is [], $"{one.Id} runs offline, so it can have no board");
        foreach (var entry in entries)
            Require(
                boards.SequenceEqual(
                    entry["Boards"]?.Select(board => ((string?)board["Name"], (string?)board["ItemKey"])) ?? []
                ),
                $"the boards of {one.Id} differ from the calendar's"
            );
    }

    private void CheckEventModules(EventData one)
    {
        foreach (var id in one.ModuleIds)
        {
            switch (m_eventModules.Find(module => module.Id == id))
            {
                case null:
                    Require(false, $"event module {id} is missing");
                    break;
                case CollectProductsEventModuleData products:
                    CheckToken(one, id, products.ItemId);
                    break;
                case TradeLaneCurrencyAcquisitionEventModuleData trade:
                    CheckToken(one, id, trade.EventItemId);
                    Require(
                        files
                            .Table<TradeLane>("tradelanes")
                            .Exists(lane =>
                                lane.BuildingId.Contains(trade.BuildingKey) && lane.SinkAlgorithmName == WEIGHTED_SINK
                            ),
                        $"{id} meets no lane that weighs its orders"
                    );
                    break;
                case MilestonesEventModuleData milestones:
                    CheckEventMilestones(one, milestones);
                    break;
                case LeaderboardEventModuleData board:
                    CheckLeaderboard(one, board);
                    break;
                case InterludeEventModuleData interlude:
                    Require(
                        interlude.DialogKey is null or ""
                            || files.Json("text/dialogues/english")[interlude.DialogKey] is not null,
                        $"conversation {interlude.DialogKey} is missing"
                    );
                    Require(
                        interlude.TutorialKey is null or ""
                            || m_tutorials.Exists(lesson => lesson.TutorialName == interlude.TutorialKey),
                        $"lesson {interlude.TutorialKey} is missing"
                    );
                    break;
            }
        }
    }

    private void CheckEventMilestones(EventData one, MilestonesEventModuleData module)
    {
        CheckToken(one, module.Id, module.ItemId);
        RequireUnique($"{module.Id}: target", module.MilestonesGroups.Select(group => group.TargetQuantity));
        foreach (var group in module.MilestonesGroups)
        {
            Require(
                group is { Guid.Length: > 0, TargetQuantity: > 0 },
                $"a milestone of {module.Id} needs a guid and a target"
            );
            CheckEventPrize(module.Id, group.Rewards, allowsAvatar: true);
        }
    }

    private void CheckLeaderboard(EventData one, LeaderboardEventModuleData board)
    {
        CheckToken(one, board.Id, board.ItemId);
        Require(
            board.LeaderboardGroups.Select(group => group.StartRank).Order().SequenceEqual([1, 2, 4, 11]),
            $"the groups of {board.Id} must start at 1, 2, 4 and 11"
        );
        Require(
            ModulesOf<MilestonesEventModuleData>(one)
                .SelectMany(module => module.MilestonesGroups)
                .All(group => board.RequirementTargetAmount <= group.TargetQuantity),
            $"{board.Id} must be joined by the first milestone, or the server forgets who has earned it"
        );
        board.LeaderboardGroups.ForEach(group => CheckEventPrize(board.Id, group.Rewards, allowsAvatar: false));
    }

    /// <summary>A currency's picture under goods/ is also its "_bigger" one.</summary>
    private void CheckToken(EventData one, string moduleId, int itemId) =>
        Require(
            m_items.Exists(item =>
                item.Id == itemId && item.EventId == one.Id && item is { ItemType: ItemType.CURRENCY, Resource: "" }
            ),
            $"the token of {moduleId} must be a currency of {one.Id}"
        );

    private void CheckEventPrize(string moduleId, List<Reward> prize, bool allowsAvatar) =>
        Require(
            prize is not []
                && prize.TrueForAll(reward =>
                    reward switch
                    {
                        ItemReward goods => goods.Quantity > 0
                            && m_items.Exists(item => item.Id == goods.ItemId && item.EventId is null),
                        ShopItemReward building => files
                            .Table<ShopItem>("shopitem")
                            .Exists(item => item.Id == building.ShopItemId && item.EventID is null),
                        ProfileAvatarReward avatar => allowsAvatar
                            && files.Table<ProfileAvatarData>("profileavatar").Exists(row => row.Key == avatar.Key),
                        _ => false,
                    }
                ),
            $"each prize of {moduleId} must be items or buildings that outlast an event"
        );
}
