using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Hud;
using Solmira.Resort.Quests.Screens;
using Solmira.Resort.Services.Reviews;

namespace Solmira.Driving;

/// <summary>Follows the resort's quests.</summary>
internal static class QuestDriving
{
    private const string FIRST_QUEST = "first_mint";

    extension(GameDriver game)
    {
        public QuestManager Quests => game.Resolve<QuestManager>();

        /// <summary>The keys of the running quests, as the HUD lists them.</summary>
        public List<string> ListedQuests =>
            [.. game.Resolve<HUDQuests>().HUDQuestEntities.Select(entry => entry.Quest.Key)];

        /// <summary>The key of the quest whose screen is in front, if one is.</summary>
        public string? ShownQuest => (game.Resolve<ScreenManager>().GetLastScreen() as QuestScreen)?.QuestKey;

        public Quest QuestOf(string key) =>
            game.Quests.GetQuestByKey(key) ?? throw new DriverException($"There is no quest \"{key}\".");

        public HUDQuest EntryOf(string key) =>
            game.Resolve<HUDQuests>().EntryOf(game.QuestOf(key))
            ?? throw new DriverException($"The quest \"{key}\" is not running.");

        /// <summary>Hands out quests as a reward would.</summary>
        public void StartQuests(params string[] keys) =>
            Array.ForEach(keys, key => game.Claim(new QuestReward(key, isRetroactive: false)));

        /// <summary>Hands out what the lessons would have left: the first quest, and some mint.</summary>
        public void BeginStory()
        {
            var first = new QuestReward(FIRST_QUEST, isRetroactive: false);
            if (game.Quests.GetQuestByKey(FIRST_QUEST) is null || !game.Resolve<IRewardService>().CanClaim(first))
                return;
            game.Give("mint", 3);
            game.Claim(first);
        }

        /// <summary>Scrolls to the quest's entry, clicks it and hears out what its giver has to say.</summary>
        public void OpenQuest(string key)
        {
            var list = game.Resolve<HUDQuests>();
            foreach (var notches in (float[])[1, -1])
                for (
                    var turn = 0;
                    list.m_shadowBackground.IsActive
                        && turn < list.HUDQuestEntities.Count
                        && ((Target)$"Quest {key}").In(game.See()) is not { CanBeTapped: true };
                    turn++
                )
                {
                    game.Wheel(list.m_shadowBackground, notches);
                    game.Wait(0.3);
                }
            game.Tap($"Quest {key}");
            game.Wait(0.4);
            while (game.IsInConversation)
                game.FollowStory();
            game.Until(() => game.ShownQuest == key);
            game.Wait(0.4);
        }

        /// <summary>Opens a quest and presses the lens, or the hint, of one of its goals.</summary>
        public void FollowGoal(string key, int goal = 0)
        {
            game.OpenQuest(key);
            game.Tap(game.Resolve<ScreenManager>().GetScreen<QuestScreen>().Goals[goal].GoToButton.Node);
        }

        /// <summary>Claims a quest that is ready, and sees off all that follows.</summary>
        public void ClaimQuest(string key)
        {
            if (game.ShownQuest != key)
                game.OpenQuest(key);
            game.Tap("Claim");
            game.HearOut();
        }

        /// <summary>Clicks through conversations, gifts, level-ups and notices until none is in front.</summary>
        /// <returns>What was shown: a conversation's key, or else the screen's name.</returns>
        public List<string> HearOut()
        {
            List<string> shown = [];
            while (true)
            {
                game.Wait(0.5);
                var screen = game.Resolve<ScreenManager>().GetLastScreen();
                var name = screen is DialogScreen dialog ? dialog.Controller.Key : screen?.GetType().Name;
                if (screen is DialogScreen)
                    game.NextLine();
                else if (screen is LootBoxScreen)
                    game.OpenGift();
                else if (screen is RetroactiveScreen or LevelUpScreen or ResortLevelUpScreen)
                    game.Tap("Ok");
                else if (screen is RateMeScreen)
                    game.Tap("Not yet");
                else
                    return shown;
                if (name != shown.LastOrDefault())
                    shown.Add(name!);
            }
        }
    }
}
