using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Quests.Daily;
using Solmira.Resort.Quests.Daily.Screens;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Driving;

/// <summary>Plays the reception.</summary>
internal static class DailyTaskDriving
{
    private const string ENDLESS_ROW = "open_house";

    extension(GameDriver game)
    {
        public DailyTaskManager DailyTasks => game.Resolve<DailyTaskManager>();

        /// <summary>The notes on the open board.</summary>
        public List<DailyTaskGoalItem> DailyRows =>
            game.Resolve<ScreenManager>().GetScreen<DailyTaskScreen>().Node.FindAll<DailyTaskGoalItem>();

        /// <summary>Restores the reception and unlocks its tasks, for nothing.</summary>
        public void GrantReception()
        {
            game.BuildingOf(FeatureBuildings.RECEPTION_KEY).ForceImmediateBuildingUpgrade(1);
            game.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.DAILY_TASK);
            game.Wait(3);
        }

        public void StartDailyTask(string key, int duration = DailyTask.UNTIL_MIDNIGHT) =>
            game.Claim(new DailyTaskReward { Key = key, Duration = duration });

        /// <summary>Starts an endless task of any goals. Its row keeps them until the game is closed.</summary>
        public void StartDailyGoals(params GoalBase[] goals)
        {
            game.DailyTasks.DebugFinishDailyTasks();
            var row = game.DailyTasks.GetDailyTaskByKey(ENDLESS_ROW)!;
            row.Goals.Clear();
            row.Goals.AddRange(goals);
            game.StartDailyTask(ENDLESS_ROW, DailyTask.ENDLESS);
        }

        public TGoal NewGoal<TGoal>(int quantity = 1, string p1 = "", string p2 = "")
            where TGoal : GoalBase => (TGoal)game.NewGoal(typeof(TGoal), quantity, p1, p2);

        public GoalBase NewGoal(Type kind, int quantity = 1, string p1 = "", string p2 = "")
        {
            var goal = (GoalBase)game.Runtime.Scenes.Active.Container.Create(kind);
            goal.SetGoalProperties(quantity, p1, p2);
            return goal;
        }

        public void OpenDailyTasks() => game.TapBuilding(FeatureBuildings.RECEPTION_KEY);

        /// <summary>Taps a row's lens on the open board, and waits for the camera and for what it opens.</summary>
        public void FollowDailyLens(int row = 0)
        {
            game.TapOnBoard(game.DailyRows[row].GoToButton);
            game.Wait(4);
        }

        /// <summary>From anywhere: puts a goal alone on the board, and follows its lens.</summary>
        public void ShowDailyLens(GoalBase goal)
        {
            var screens = game.Resolve<ScreenManager>();
            while (screens.ScreenStackCount > 0)
            {
                screens.CloseAllScreens();
                game.Wait(1);
            }
            game.StartDailyGoals(goal);
            game.OpenDailyTasks();
            game.FollowDailyLens();
        }

        /// <summary>Claims every row of the open board that can be.</summary>
        public void ClaimDailyRows()
        {
            while (game.DailyRows.Find(row => row.IsClaimable) is { } ready)
                game.TapOnBoard(ready.m_claimButton);
        }

        public void ClaimDailyBonus()
        {
            game.Tap("ClaimBonus");
            game.Wait(0.5f);
        }

        private void TapOnBoard(Button button)
        {
            var isBelow =
                game.DailyRows.FindIndex(row => button.Node.IsWithin(row.Node)) >= DailyTaskTabContainer.ROWS_IN_VIEW;
            game.Wheel("Board", isBelow ? -10 : 10);
            game.Wait(0.5f);
            game.Tap(button.Node);
            game.Wait(0.3f);
        }
    }
}
