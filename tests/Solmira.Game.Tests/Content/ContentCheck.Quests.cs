using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Hud;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private readonly List<Quest> m_quests = files.Table<Quest>("quest");

    /// <summary>Every conversation that a quest plays if it is written.</summary>
    private IEnumerable<string> QuestDialogKeys => m_quests.SelectMany(DialogKeysOf);

    private static IEnumerable<string> DialogKeysOf(Quest quest) =>
        [
            quest.StartDialogKey,
            quest.NestStartDialogKey,
            quest.ForceCompleteDialogKey,
            quest.EndDialogKey,
            quest.TimedQuestEndDialogKey,
            .. from goal in quest.Goals.Index()
            from done in Enumerable.Range(1, Math.Max(1, goal.Item.Quantity))
            from key in (string[])
                [quest.NestGoalDialogKey(goal.Index, done), quest.ForceGoalDialogKey(goal.Index, done)]
            select key,
        ];

    private void CheckQuests()
    {
        var fromLevels = files
            .Table<PlayerLevel>("level up")
            .SelectMany(level => level.Rewards.OfType<QuestReward>())
            .ToList();
        var fromLand = files
            .Table<NeighborhoodModel>("neighborhood")
            .SelectMany(land => land.Rewards.OfType<QuestReward>());
        var given = m_quests
            .SelectMany(quest => quest.Rewards.OfType<QuestReward>().Where(reward => reward.QuestKey != quest.Key))
            .Concat(fromLevels)
            .Concat(fromLand)
            .Select(reward => reward.QuestKey)
            .ToList();
        var keys = m_quests.ConvertAll(quest => quest.Key);
        RequireUnique("quest", keys);
        RequireUnique("the reward of quest", given.Where(key => !key.Contains('!')));
        RequireAllUsed("quest", keys, given);
        given.ForEach(key => Require(keys.Contains(key), $"quest {key} is missing"));
        Require(fromLevels.TrueForAll(reward => reward.IsRetroactive), "a level's quest must be retroactive");
        m_quests.ForEach(CheckQuest);
    }

    private void CheckQuest(Quest quest)
    {
        var name = $"quest {quest.Key}";
        RequireTexts("", quest.NameKey, quest.MessageKey, $"actor.name.{quest.GiverKey}");
        CheckSpeaker(quest.GiverKey, "");
        Require(quest.Goals.Count is > 0 and <= HUDQuestGoals.MAX_GOALS_AMOUNT, $"{name} needs one to three goals");
        RequireUnique($"{name}: goal", quest.Goals.Select(goal => goal.GoalKey));
        Require(quest.IsTimedQuest == quest.ExtraRewards.Count > 0, $"{name}: a timer and extra rewards go together");
        Require(
            quest.RequirementList.TrueForAll(requirement => requirement is PlayerLevelRequirement),
            $"{name} can only wait for a player level"
        );
        Require(
            !quest.ExtraRewards.Exists(reward => reward is ItemReward { ItemId: (int)ItemID.Hard_Currency }),
            $"{name} would sell its late bonus of gems for gems"
        );
        foreach (var reward in quest.Rewards.Concat(quest.ExtraRewards).OfType<ItemReward>())
            Require(
                reward.Quantity > 0 && m_items.Exists(item => item.Id == reward.ItemId),
                $"{name}: item {reward.ItemId} gives nothing"
            );
    }
}
