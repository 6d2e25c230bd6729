/*
 * Reports live events, guilds, mail, party rooms, activities, visits, regattas, the dealer,
 * upgrades and ruins to analytics. Each extension method maps its arguments to named parameters
 * and ends in a single Send on the manager, with no state kept between calls. The private helpers
 * Event and Action build the parts that several reports share, while When, WhenGiven and WhenKnown
 * take the values that apply only in some cases. The strings are the names under which the data is
 * reported, so changing one splits the series from what was collected before, even though the C#
 * callers still compile.
 */
using Solmira.Common.Services.Analytics;
using Solmira.Resort.Trade.Dealer;

namespace Solmira.Resort.Services.Analytics;

// Events, other players, and the places with rules of their own.
internal static partial class AnalyticsExtensions
{
    /// <summary>
    /// The receiver is declared once for the whole block, so these are called as if they were
    /// members of any IAnalyticsManager. Action and Event sit below the block because they only
    /// build parameters and need no manager.
    /// </summary>
    extension(IAnalyticsManager manager)
    {
        // Spreads the five parameters from Event and adds the milestone after them. The index is
        // sent as passed, with no shift between zero-based and one-based counting, so callers must
        // keep to one convention.
        public void SendMilestonesCompleteEvent(
            int level,
            string eventId,
            string eventInstanceId,
            int progress,
            int currentXp,
            int index
        ) =>
            manager.Send(
                "milestoneComplete",
                [.. Event(level, eventId, eventInstanceId, progress, currentXp), new("milestoneId", index)]
            );

        // Covers both ends of an event: isJoin true sends "eventStart", false sends
        // "eventComplete", with the same parameter list either way. The milestone totals and the
        // rank are therefore sent on joining too, and the caller must have values for them at that
        // point.
        public void SendEventInfoEvent(
            bool isJoin,
            int level,
            string eventId,
            string eventInstanceId,
            int progress,
            int currentXp,
            int totalMilestonesCompleted,
            int totalMilestones,
            int leaderboardRank
        ) =>
            manager.Send(
                isJoin ? "eventStart" : "eventComplete",
                [
                    .. Event(level, eventId, eventInstanceId, progress, currentXp),
                    new("milestonesCompleted", totalMilestonesCompleted),
                    new("milestonesTotal", totalMilestones),
                    new("leaderboardPosition", leaderboardRank),
                ]
            );

        // Needs nothing beyond the shared event parameters, so the array from Event is handed to
        // Send as it is. A parameter added to Event reaches this report, the milestone report and
        // the start and complete reports together.
        public void SendLeaderboardJoinEvent(
            int level,
            string eventId,
            string eventInstanceId,
            int progress,
            int currentXp
        ) => manager.Send("leaderboardStart", Event(level, eventId, eventInstanceId, progress, currentXp));

        // One event name serves all guild actions, and actionName tells them apart. It is a free
        // string sent unchanged, so its spelling and casing are up to the caller, unlike the
        // enum-based actions that go through Action.
        public void SendGuildEvent(
            int level,
            string guildName,
            string guildId,
            int guildSize,
            string guildType,
            string actionName,
            int guildRequiredLevel
        ) =>
            manager.Send(
                "guildInfo",
                Level(level),
                new("guildName", guildName),
                new("guildId", guildId),
                new("guildSize", guildSize),
                new("guildType", guildType),
                new("actionName", actionName),
                new("guildRequiredLevel", guildRequiredLevel)
            );

        // The argument actionType is reported as "actionName", the key the other reports use for
        // what the player did. The three "has" flags describe the message itself and are sent
        // whether true or false, so a missing flag never has to be read as false.
        public void SendMessageInfoEvent(
            int level,
            string actionType,
            string messageId,
            string messageTitle,
            bool automaticDisplay,
            bool hasExternalLink,
            bool hasImage,
            bool hasGift
        ) =>
            manager.Send(
                "mailInfo",
                Level(level),
                new("actionName", actionType),
                new("messageID", messageId),
                new("messageTitle", messageTitle),
                new("automaticDisplay", automaticDisplay),
                new("hasExternalLink", hasExternalLink),
                new("hasImage", hasImage),
                new("hasGift", hasGift)
            );

        /// <summary>A negative number does not apply, and is left out.</summary>
        public void SendPartyRoomInfoEvent(
            int level,
            int partyId,
            string actionName,
            int totalDuration,
            int remainingDuration = -1,
            int totalCrates = -1,
            int filledCrates = -1,
            int totalLanes = -1,
            int filledLanes = -1,
            int laneID = -1,
            int crateID = -1
        ) =>
            manager.Send(
                "partyRoomInfo",
                [
                    Level(level),
                    new("partyID", partyId),
                    new("actionName", actionName),
                    new("totalDuration", totalDuration),
                    .. WhenKnown("remainingDuration", remainingDuration),
                    .. WhenKnown("totalCrates", totalCrates),
                    .. WhenKnown("filledCrates", filledCrates),
                    .. WhenKnown("totalLanes", totalLanes),
                    .. WhenKnown("filledLanes", filledLanes),
                    .. WhenKnown("laneID", laneID),
                    .. WhenKnown("crateID", crateID),
                ]
            );

        // The behaviour parameter is an int here but is formatted into a string before it is sent,
        // so 5 is reported as "5". Passing the int directly would change the type reported under
        // that key. The other numbers, such as duration, are passed as ints.
        public void SendActivityEvent(
            int level,
            string buildingKey,
            string buildingName,
            string activityKey,
            string activityRewardGroup,
            string activityRequirementGroup,
            int activityDuration,
            string activityBehaviour,
            int activityBehaviourParameter,
            string activityVisibility,
            string actionName
        ) =>
            manager.Send(
                "resortActivity",
                Level(level),
                new("buildingID", buildingKey),
                new("buildingName", buildingName),
                new("activityKey", activityKey),
                new("rewardGroup", activityRewardGroup),
                new("requirementGroup", activityRequirementGroup),
                new("duration", activityDuration),
                new("behavior", activityBehaviour),
                new("behaviorParameter", $"{activityBehaviourParameter}"),
                new("visibility", activityVisibility),
                new("actionName", actionName)
            );

        public void SendVisitEvent(int level, string actionName, string playerVisited) =>
            manager.Send("visitInfo", Level(level), new("actionName", actionName), new("playerVisited", playerVisited));

        // The base counters go out for every action, while the guild, task and result groups
        // depend on the arguments. Guild id and name are a pair: if either is null or empty, the
        // condition is false for both. The task group is chosen by a range over the enum's numeric
        // values, so it takes in any member between TASK_STARTED and TASK_COMPLETED; reordering
        // RegattaActions or inserting a member there changes which reports carry a task. Scores
        // and rank belong to REWARDS_CLAIMED only. Several neighbouring arguments are ints, so a
        // swapped pair still compiles.
        public void SendRegattaInfoEvent(
            RegattaActions actionName,
            string? guildID,
            string? guildName,
            int playerTasksCompleted,
            int playerTasksFailed,
            int playerTasksRemoved,
            int playerTasksStarted,
            int playerSpeedUpTasks,
            int guildFinalScore,
            int playerFinalScore,
            int guildFinalRank,
            string regattaID,
            int remainingDurationInMinutes,
            int level,
            string taskID,
            string taskType
        ) =>
            manager.Send(
                "regattaInfo",
                [
                    Action(actionName),
                    .. When(
                        !string.IsNullOrEmpty(guildID) && !string.IsNullOrEmpty(guildName),
                        new("guildId", guildID),
                        new("guildName", guildName)
                    ),
                    Level(level),
                    new("playerTasksCompleted", playerTasksCompleted),
                    new("playerTasksFailed", playerTasksFailed),
                    new("playerTaksRemoved", playerTasksRemoved),
                    new("playerTasksStarted", playerTasksStarted),
                    new("playerSpeedUpTasks", playerSpeedUpTasks),
                    .. When(
                        actionName is >= RegattaActions.TASK_STARTED and <= RegattaActions.TASK_COMPLETED,
                        new("taskID", taskID),
                        new("taskType", taskType)
                    ),
                    .. When(
                        actionName == RegattaActions.REWARDS_CLAIMED,
                        new("guildFinalScore", guildFinalScore),
                        new("playerFinalScore", playerFinalScore),
                        new("guildFinalRank", guildFinalRank)
                    ),
                    .. WhenGiven("regattaID", regattaID),
                    new("remainingDurationMinutes", remainingDurationInMinutes),
                ]
            );

        // The first five arguments are reported for every action. The optional ones matter only
        // for the actions whose switch arm reads them; for any other action a value passed in is
        // silently ignored, so a new argument needs a place in an arm before it is reported.
        public void SendDealerInfoEvent(
            DrugDealerActions actionName,
            string currencySpent,
            int currencySpentQuantity,
            int playerLevel,
            bool isTutorial,
            string productId = "",
            int productQuantity = 0,
            float budsCapacity = 0,
            float productsCapacity = 0,
            bool isSpecialOffer = false,
            int slotsAmount = 0,
            int refreshTimeRemain = 0,
            int couponsInStorage = 0,
            float contractDiscount = 0,
            int hiringTime = 0,
            int typeOfContractOffers = 0,
            int contractTimeRemaining = 0
        )
        {
            // Shared by the BUY_ITEM and BUY_FROM_DEALER arms, which spread it and then add their
            // own parameters. It is built on each call, before the action is looked at, and goes
            // unused for the other actions.
            Parameter[] goods =
            [
                new("productID", productId),
                new("productQuantity", productQuantity),
                new("budsCapacity", budsCapacity),
                new("productsCapacity", productsCapacity),
            ];
            // The explicit array type is needed, since collection expressions have no type of
            // their own for the switch to settle on. For example, BUY_SLOT with slotsAmount 3
            // gives one extra parameter, slotsAmount = 3, and an action without an arm gives an
            // empty array.
            Parameter[] details = actionName switch
            {
                DrugDealerActions.BUY_SLOT => [new("slotsAmount", slotsAmount)],
                DrugDealerActions.SPEED_UP => [new("refreshTimeRemain", refreshTimeRemain)],
                DrugDealerActions.CONTRACT_DEALER =>
                [
                    new("couponsInStorage", couponsInStorage),
                    new("contractDiscount", contractDiscount),
                    new("hiringTime", hiringTime),
                ],
                DrugDealerActions.BUY_ITEM => [.. goods, new("isSpecialOffer", isSpecialOffer)],
                DrugDealerActions.BUY_FROM_DEALER =>
                [
                    .. goods,
                    new("hiringTime", hiringTime),
                    new("typeOfContractOffers", typeOfContractOffers),
                    new("contractTimeRemaining", contractTimeRemaining),
                ],
                _ => [],
            };
            // Spreading an empty details array adds nothing, so actions without an arm send just
            // the common parameters and need no branch here.
            manager.Send(
                "merchantInfo",
                [
                    Action(actionName),
                    new("currencySpent", currencySpent),
                    new("currencySpentQuantity", currencySpentQuantity),
                    Level(playerLevel),
                    new("isTutorial", isTutorial),
                    .. details,
                ]
            );
        }

        // Takes no player level, so unlike most reports here this one carries none. The same goes
        // for the technology center and ruins reports.
        public void SendUniversityInfo(string itemName, bool isSpeedUpTask) =>
            manager.Send("universityInfo", new("itemName", itemName), new("isSpeedUpTask", isSpeedUpTask));

        public void SendTechnologyCenterInfo(
            string buildingKey,
            string upgradeType,
            int currentBuildingStage,
            int totalStages,
            bool couponUsed
        ) =>
            manager.Send(
                "techInfo",
                new("buildingKey", buildingKey),
                new("upgradeType", upgradeType),
                new("currentBuildingStage", currentBuildingStage),
                new("totalStages", totalStages),
                new("couponUsed", couponUsed)
            );

        // Item name, floor and distance are sent for every action. itemType is read for
        // ITEM_RECEIVED and BLOCK_DESTROYED, itemAmount for ITEM_RECEIVED and PURCHASE_TOOL;
        // elsewhere they are ignored.
        public void SendRuinsEvent(
            RuinsActions actionName,
            string itemName,
            string ruinsFloor,
            int ruinsDistance,
            string itemType = "",
            int itemAmount = 0
        )
        {
            // The action names are written out rather than taken from Action, because they do not
            // follow from the enum names: PURCHASE_TOOL is sent as "purchaseTools" and ITEM_USED
            // as "toolUsed". The name is part of each arm, so a value without an arm yields no
            // actionName parameter at all.
            Parameter[] details = actionName switch
            {
                RuinsActions.ITEM_RECEIVED =>
                [
                    new("actionName", "itemReceived"),
                    new("itemType", itemType),
                    new("itemAmount", itemAmount),
                ],
                RuinsActions.BLOCK_DESTROYED => [new("actionName", "blockDestroyed"), new("itemType", itemType)],
                RuinsActions.PURCHASE_TOOL => [new("actionName", "purchaseTools"), new("itemAmount", itemAmount)],
                RuinsActions.ITEM_USED => [new("actionName", "toolUsed")],
                _ => [],
            };
            manager.Send(
                "ruinsInfo",
                [
                    .. details,
                    new("itemName", itemName),
                    new("ruinsFloorKey", ruinsFloor),
                    new("ruinsDistance", ruinsDistance),
                ]
            );
        }
    }

    private static Parameter Action<T>(T action)
        where T : Enum => new("actionName", action.ToString().ToLowerInvariant());

    /// <summary>
    /// Gives the common head of the event reports as a new array, with the level first. The
    /// progress that callers pass arrives here as tokens and is reported as
    /// "inGameEventTokensAmount".
    /// </summary>
    private static Parameter[] Event(int level, string id, string instanceId, int tokens, int xp) =>
        [
            Level(level),
            new("inGameEventId", id),
            new("inGameEventInstanceId", instanceId),
            new("inGameEventTokensAmount", tokens),
            new("currentXp", xp),
        ];
}
