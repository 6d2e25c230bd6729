using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Guilds.Regattas;
using Solmira.Resort.Production;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Daily;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.World.Neighborhoods;
using static Solmira.Resort.Quests.Goals.GoalType;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckDailyTasks()
    {
        var tasks = files.Table<DailyTask>("daily task");
        var levels = files.Table<PlayerLevel>("level up");
        RequireUnique("daily task", tasks.Select(task => task.Key));
        tasks.ForEach(CheckDailyTask);
        foreach (var day in Enum.GetValues<DayOfWeek>())
            Require(
                tasks.Exists(task => task.IsFallback && task.IsOfferedOn(day)),
                $"{day} has no task for every level"
            );

        var unlock = levels.FindIndex(level =>
            level.Rewards.Exists(reward =>
                reward is FeatureUnlockReward { FeatureKey: "daily_task", IsRetroactive: true }
            )
        );
        Require(
            files.Table<ShopItem>("shopitem").Find(item => item.Key == "resort_reception")?.Requirements
                is [PlayerLevelRequirement gate]
                && gate.Level == unlock + 1,
            "the reception's preview must name the level whose retroactive reward unlocks the daily tasks"
        );
        Require(
            !levels.Take(unlock + 1).SelectMany(level => level.Rewards).OfType<DailyTaskReward>().Any(),
            "a daily task is given before they are unlocked"
        );
        var given = levels
            .SelectMany(level => level.Rewards)
            .Concat(files.Table<Quest>("quest").SelectMany(quest => quest.Rewards))
            .Concat(files.Table<BuildingModel>("building").SelectMany(RewardsOf))
            .OfType<DailyTaskReward>()
            .Select(reward => reward.Key)
            .ToList();
        foreach (var key in given)
            Require(tasks.Count(task => task.Key.Contains(key)) == 1, $"the reward {key} must match one daily task");
        RequireAllUsed("daily task", tasks.Where(task => task.Day == "").Select(task => task.Key), given);
        CheckHandedOver(tasks);
    }

    private static IEnumerable<Reward> RewardsOf(BuildingModel building) =>
        Enumerable
            .Range(building.FindFirstUpgradeLevel(), building.UpgradesCount())
            .Where(building.HasBuildingUpgrade)
            .SelectMany(level => building.GetBuildingUpgrade(level).Rewards);

    /// <summary>A task takes its goods as soon as they are there, so no quest may need them, and no building that waits for its place.</summary>
    private void CheckHandedOver(List<DailyTask> tasks)
    {
        var needed = m_quests
            .SelectMany(quest => quest.Goals)
            .Where(goal => goal.Type is GET_ME_ITEM or COMPLETE_DEAL_WITH_SPECIFIC_PRODUCT)
            .Select(goal => goal.Key)
            .ToHashSet();
        foreach (var task in tasks)
        foreach (var goal in task.Goals.OfType<GetMeItemGoal>())
        {
            Require(!needed.Contains(goal.Key), $"daily task {task.Key} takes {goal.Key}, which a quest asks for");
            Require(
                m_items.Find(item => item.Key == goal.Key)?.ItemType
                    is ItemType.BUD
                        or ItemType.FACTORY_PRODUCT
                        or ItemType.WEED_MILL_ITEM,
                $"daily task {task.Key} takes {goal.Key}, which is not made"
            );
        }
    }

    private void CheckDailyTask(DailyTask task)
    {
        var name = $"daily task {task.Key}";
        var weekdays = Enum.GetNames<DayOfWeek>().Select(day => day.ToLowerInvariant());
        Require(
            task.Day is "" or DailyTask.ANY_DAY || task.Day.Split(", ").All(weekdays.Contains),
            $"{name} names an unknown day"
        );
        Require(task.MinLevel <= task.MaxLevel, $"{name} suits no level");
        Require(task.RequiredTasks > 0 && task.RequiredTasks <= task.Goals.Count, $"{name}: its bonus is out of reach");
        RequireUnique($"{name}: goal", task.Goals.Select(goal => goal.GoalKey));
        Require(task.Rewards.OfType<ItemReward>().Count() is >= 1 and <= 3, $"{name} needs one to three bonus items");
        Require(task.Goals.TrueForAll(goal => goal.Rewards.Count <= 2), $"{name}: a row shows two rewards at most");
        foreach (var reward in task.Goals.SelectMany(goal => goal.Rewards).Concat(task.Rewards))
            Require(
                reward is ExperienceReward
                    || (reward is ItemReward gift && m_items.Exists(item => item.Id == gift.ItemId)),
                $"{name} may give only experience and known items"
            );
    }

    private void CheckGoals()
    {
        var buildings = files.Table<BuildingModel>("building");
        var actors = files.Table<Actor>("actor");
        var lands = files.Table<NeighborhoodModel>("neighborhood");
        var producers = files.Table<IGameFactoryData>("factory");
        var jobs = producers.SelectMany(row => row.JobsByLevels.Values.SelectMany(level => level)).ToList();
        List<QuestBase> rows = [.. files.Table<Quest>("quest"), .. files.Table<DailyTask>("daily task")];
        foreach (var row in rows)
        foreach (var goal in row.Goals)
        {
            RequireTexts($"quest_goal.{goal.Type}.", "description");
            Require(goal.Quantity >= 1 && IsSound(goal), $"the goal {goal.GoalKey} of {row.Key} cannot be done");
        }
        foreach (var quest in files.Table<Quest>("quest"))
        foreach (var goal in quest.Goals.Where(goal => goal.Type == COMPLETE_DEAL_WITH_SPECIFIC_PRODUCT))
            Require(
                quest
                    .RequirementList.OfType<PlayerLevelRequirement>()
                    .Any(start => start.Level >= m_items.Find(item => item.Key == goal.Key)?.AlgorithmLevel),
                $"quest {quest.Key} comes before visitors ask for {goal.Key}"
            );
        foreach (var task in files.Table<RegattaTasksData>("regattatasks"))
            Require(IsSound(task.Goal), $"the goal of regatta task {task.ID} cannot be done");

        bool IsSound(GoalBase goal)
        {
            var item = m_items.Find(item => item.Key == goal.Key);
            var building = buildings.Find(model => model.Key == goal.Key);
            return goal.Type switch
            {
                COLLECT_ITEM or PUT_PRODUCT_IN_PRODUCTION => jobs.Exists(job => job.Product?.ItemId == item?.Id),
                USE_PRODUCT or GET_ME_ITEM or COMPLETE_DEAL_WITH_SPECIFIC_PRODUCT => item is not null,
                TRADING_POST_COLLECT_ITEM or CARGO_SHIP_COLLECT_ITEM or STORAGES_COLLECT_ITEM => item is not null,
                UNLOCK_BUILDING or HAVE_BUILDING_MODEL or PUT_BUILDING_TO_REPAIR => building is not null,
                UPGRADE_BUILDING or REPAIR_BUILDING => building?.HasBuildingUpgrade(goal.P2AsInt) == true,
                PUT_ANY_PRODUCT_IN_PRODUCTION_IN_SPECIFIC_FACTORY => producers.Exists(row => row.Key == goal.Key),
                COMPLETE_DEAL_WITH_ACTOR => actors.Exists(actor => actor.Id == goal.P1AsInt && actor.IsUnlocked),
                UNLOCK_NEIGHBORHOOD => goal.Quantity == 1 && lands.Exists(land => land.Key == goal.Key),
                HAVE_BUILDING_LEVEL => goal.Quantity == 1,
                _ => true,
            };
        }
    }
}
