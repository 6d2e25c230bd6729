/*
 * Reports the player's progress: levels, quests, daily tasks, tutorials, resort rank, buildings,
 * neighborhoods and story scenes. Most methods pass an event name and a parameter list to Send,
 * while two build a FacebookEvent and hand it to SendEvent instead. The quest reports share their
 * first eight parameters through Quest, and the daily task report is the one that checks its input
 * and drops values that do not apply. Nothing is remembered between calls, so the caller decides
 * when an event is due and must avoid sending it twice.
 */
using System.Text.Json;
using Solmira.Common.Services.Analytics;
using static Solmira.Common.Services.Analytics.AnalyticsExtensions;

namespace Solmira.Resort.Services.Analytics;

// Levels, quests, lessons, buildings and the story.
internal static partial class AnalyticsExtensions
{
    extension(IAnalyticsManager manager)
    {
        // Sends a snapshot of balances, storage and settings along with what was spent and won.
        // The keys ending in "Lvl" are per-level figures, but nothing is subtracted or reset here:
        // the caller must pass amounts already counted for the level just finished. Long runs of
        // int arguments mean a swapped pair compiles and is reported under the wrong key, so named
        // arguments are worth using. The overload that takes only a level sends a different event,
        // and neither calls the other.
        public void SendLevelUpEvent(
            int level,
            int factoriesQuantity,
            float budStorageCapacity,
            float productsStorageCapacity,
            int currentHardCurrency,
            int currentSoftCurrency,
            int totalTradingPostDealsCompleted,
            int totalCargoShipDealsCompleted,
            float elapsedTimeInSeconds,
            int hardCurrencySpent,
            int softCurrencySpent,
            int hardCurrencyWon,
            int softCurrencyWon,
            int buildingItemAmount,
            int expansionItemAmount,
            int budsStorageAmount,
            int productsStorageAmount,
            bool isMusicOn,
            bool isSFXOn,
            int solmiraTokenBalance,
            int resortRank,
            int appealXP
        ) =>
            manager.Send(
                "levelComplete",
                Level(level),
                new("totalFactories", factoriesQuantity),
                new("budsCapacity", budStorageCapacity),
                new("productsCapacity", productsStorageCapacity),
                new("hardBalance", currentHardCurrency),
                new("softBalance", currentSoftCurrency),
                new("totalTPDealsCompleted", totalTradingPostDealsCompleted),
                new("totalCSDealsCompleted", totalCargoShipDealsCompleted),
                new("durationFloat", elapsedTimeInSeconds),
                new("hardcurrencySpentLvl", hardCurrencySpent),
                new("softcurrencySpentLvl", softCurrencySpent),
                new("hardcurrencyWonLvl", hardCurrencyWon),
                new("softcurrencyWonLvl", softCurrencyWon),
                new("buildingItemAmount", buildingItemAmount),
                new("expansionItemAmount", expansionItemAmount),
                new("budsStorageAmount", budsStorageAmount),
                new("productsStorageAmount", productsStorageAmount),
                new("isMusicOn", isMusicOn),
                new("isSFXOn", isSFXOn),
                new("solmiraTokenBalance", solmiraTokenBalance),
                new("resortRank", resortRank),
                new("appealBalance", appealXP)
            );

        // Reports the level to Facebook only; "levelComplete" comes from the longer overload. A
        // caller that wants both must call both.
        public void SendLevelUpEvent(int level)
        {
            // The name is one of Facebook's predefined app events and has to match exactly to be
            // recognised as such.
            var analyticsEvent = new FacebookEvent("fb_mobile_level_achieved");
            // The level is cast to float so that it is passed as the numeric value to be summed;
            // level 12 goes out as 12.0.
            analyticsEvent.AddParameter("valueToSum", (float)level);
            manager.SendEvent(analyticsEvent);
        }

        // Checks no level itself: the caller decides when the target is reached, and each call
        // sends the event again. Facebook knows it as the predefined tutorial completion event, so
        // it is separate from "tutorialComplete", which is sent per tutorial key.
        public void SendUserReachedFirebaseTargetLevelFacebookEvent() =>
            manager.SendEvent(new FacebookEvent("fb_mobile_tutorial_completion"));

        // Adds the quest's duration and its data order to the shared head from Quest. Start and
        // completion carry the same eight leading parameters, which lets the two be matched by
        // questKey.
        public void SendQuestStartEvent(
            int level,
            string questKey,
            int questAmount,
            int questGoalsAmount,
            int playerCurrentXp,
            int playerLeftXp,
            int questRewardXp,
            bool isTimedQuest,
            int duration,
            float dataOrder
        ) =>
            manager.Send(
                "questStart",
                [
                    .. Quest(
                        level,
                        questKey,
                        questAmount,
                        questGoalsAmount,
                        playerCurrentXp,
                        playerLeftXp,
                        questRewardXp,
                        isTimedQuest
                    ),
                    new("duration", duration),
                    new("dataorder", dataOrder),
                ]
            );

        // Carries the time left where the start report has the duration, plus how the quest ended.
        // completedInTime and wasPurchased are independent flags taken from the caller; neither is
        // worked out from timeLeft or isTimedQuest.
        public void SendQuestCompletedEvent(
            int level,
            string questKey,
            int questAmount,
            int questGoalsAmount,
            int playerCurrentXp,
            int playerLeftXp,
            int questRewardXp,
            bool isTimedQuest,
            int timeLeft,
            bool completedInTime,
            bool wasPurchased,
            float dataOrder
        ) =>
            manager.Send(
                "questComplete",
                [
                    .. Quest(
                        level,
                        questKey,
                        questAmount,
                        questGoalsAmount,
                        playerCurrentXp,
                        playerLeftXp,
                        questRewardXp,
                        isTimedQuest
                    ),
                    new("timeLeft", timeLeft),
                    new("completedInTime", completedInTime),
                    new("purchasedRewards", wasPurchased),
                    new("dataorder", dataOrder),
                ]
            );

        // Sends one report per action on a daily task. The goal's type, parameter and quantity
        // stand or fall with goalType: with an empty type, a parameter of "x" and a quantity of 5,
        // none of the three is meant to be reported. That is why goalParameter is blanked first,
        // and why the quantity, an int that cannot be blank, is put under the same test through
        // When.
        public void SendDailyTaskEvent(
            int playerLevel,
            int resortLevel,
            string dailyTaskKey,
            string day,
            int minLevel,
            int maxLevel,
            string goalType,
            string goalParameter,
            int goalQuantity,
            int requiredTasks,
            int completedTasks,
            int claimedTasks,
            AnalyticsDailyTaskActionType actionType,
            int timeLeft
        )
        {
            // The IsDefined check comes first because an enum value without a name formats as its
            // number: an undefined 99 would otherwise be reported as the action "99". For defined
            // values the first letter is lowered, so a member spelled TaskClaimed would be sent as
            // "taskClaimed". Renaming a member changes what is reported.
            var action = Enum.IsDefined(actionType) ? JsonNamingPolicy.CamelCase.ConvertName($"{actionType}") : "";
            // An unknown action is logged but does not stop the report, which still goes out with
            // an empty actionName.
            if (action == "")
                Log.Warning($"{actionType} not found");
            manager.Send(
                "dailyTask",
                [
                    Level(playerLevel),
                    new("resortRank", resortLevel),
                    new("taskGroupKey", dailyTaskKey),
                    new("taskDay", day),
                    new("minLevel", minLevel),
                    new("maxLevel", maxLevel),
                    .. WhenGiven("goalType", goalType),
                    .. WhenGiven("goalParameter", string.IsNullOrEmpty(goalType) ? "" : goalParameter),
                    .. When(!string.IsNullOrEmpty(goalType), new Parameter("goalQuantity", goalQuantity)),
                    new("requiredTasks", requiredTasks),
                    new("completedTasks", completedTasks),
                    new("claimedTasks", claimedTasks),
                    new("actionName", action),
                    new("remainingDuration", timeLeft),
                ]
            );
        }

        public void SendTutorialCompletedEvent(int level, string tutorialKey) =>
            manager.Send("tutorialComplete", Level(level), new("tutorialKey", tutorialKey));

        // The argument resortLevel is reported as "resortRank", the same key the level-up and
        // daily task reports use, so the figures can be compared across them.
        public void SendResortRankLevelUpEvent(int level, string actionName, int resortLevel) =>
            manager.Send("resortRank", Level(level), new("actionName", actionName), new("resortRank", resortLevel));

        // Stage and total are sent as passed, with no check that the stage lies within the total.
        // This report includes the player level, which the technology center's upgrade report does
        // not.
        public void SendBuildingUpgradeCompleteEvent(
            int level,
            string buildingKey,
            int totalBuildings,
            int currentBuildingStage,
            int totalStages
        ) =>
            manager.Send(
                "buildingsUpgrade",
                Level(level),
                new("buildingKey", buildingKey),
                new("amountBuildings", totalBuildings),
                new("currentBuildingStage", currentBuildingStage),
                new("totalStages", totalStages)
            );

        // The three requirements are told apart only by position: requirement1 is reported as
        // "expansionItem1" and so on, so callers must pass them in a fixed order for every
        // neighborhood.
        public void SendNeighborhoodIUnlockedEvent(
            int level,
            int hardCurrencyBalance,
            int softCurrencyBalance,
            string neighborhoodKey,
            int requirement1,
            int requirement2,
            int requirement3
        ) =>
            manager.Send(
                "neighborhoodUnlocked",
                Level(level),
                new("hardBalance", hardCurrencyBalance),
                new("softBalance", softCurrencyBalance),
                new("neighborhoodKey", neighborhoodKey),
                new("expansionItem1", requirement1),
                new("expansionItem2", requirement2),
                new("expansionItem3", requirement3)
            );

        public void SendNarrativeEvent(int level, string narrativeKey, string narrativeType) =>
            manager.Send(
                "narrativeInfo",
                Level(level),
                new("narrativeKey", narrativeKey),
                new("narrativeType", narrativeType)
            );

        // The elapsed time is in seconds and shares the key "durationFloat" with the level-up
        // report. index and totalDialogs place the line within its dialog; the index is sent
        // unshifted, so its starting number is the caller's choice.
        public void SendDialogEvent(
            int level,
            float elapsedTimeInSeconds,
            int amountOfCharacters,
            string localization,
            string dialogKey,
            int index,
            int totalDialogs
        ) =>
            manager.Send(
                "dialogEvent",
                Level(level),
                new("durationFloat", elapsedTimeInSeconds),
                new("dialogAmountCharacters", amountOfCharacters),
                new("dialogLocalization", localization),
                new("dialogKey", dialogKey),
                new("dialogIndex", index),
                new("dialogSize", totalDialogs)
            );
    }

    /// <summary>
    /// Builds the head shared by quest start and completion, so a key changed here changes in both.
    /// Some parameter names differ from the reported keys: activeQuests goes out as "questAmount"
    /// and goals as "questGoalsAmount". Both callers pass their arguments by position, and six of
    /// the eight are ints, so a new or moved parameter must be matched in both calls.
    /// </summary>
    private static Parameter[] Quest(
        int level,
        string key,
        int activeQuests,
        int goals,
        int xp,
        int xpLeft,
        int rewardXp,
        bool isTimed
    ) =>
        [
            Level(level),
            new("questKey", key),
            new("questAmount", activeQuests),
            new("questGoalsAmount", goals),
            new("currentXp", xp),
            new("playerLeftXp", xpLeft),
            new("rewardXp", rewardXp),
            new("isTimedQuest", isTimed),
        ];
}
