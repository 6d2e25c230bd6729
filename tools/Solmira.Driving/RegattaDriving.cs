using Solmira.Resort.Economy.Features;
using Solmira.Resort.Guilds.Regattas;
using Solmira.Resort.Guilds.Regattas.Club;
using Solmira.Resort.Guilds.Regattas.Screens.Tasks;

namespace Solmira.Driving;

/// <summary>Races for the guild, from the sailing club.</summary>
internal static class RegattaDriving
{
    public const string CLUB = RegattaBuildingController.MODEL_KEY;
    public const int CLUB_LEVEL = 12;
    private const int LAGOON = 3;
    private static readonly string[] s_celebrations = ["ResortLevelUpScreen/Ok", "LevelUpScreen/Ok"];

    extension(GameDriver game)
    {
        public RegattaManager Regatta => game.Resolve<RegattaManager>();
        public RegattaPersistence RegattaRecord => game.Resolve<RegattaPersistence>();
        public List<RegattaTaskView> FreeTasks => game.Regatta.RegattaScreen.Node.FindAll<RegattaTaskView>();

        public List<RegattaTaskInProgressView> TakenTasks =>
            game.Regatta.RegattaScreen.Node.FindAll<RegattaTaskInProgressView>();

        /// <summary>The card that is worth most of those that are available.</summary>
        public RegattaTaskView NextRegattaTask =>
            game.FreeTasks.Where(card => !card.InCooldown).MaxBy(card => card.Content.Task.Score)!;

        public bool HasRegattaTask =>
            game.RegattaRecord is { RegattaQuest.IsCompleted: false, CurrentTaskEnd: var end }
            && game.Resolve<ITimeManager>().UtcNow < end;

        /// <summary>Opens the land on which the club stands, for nothing.</summary>
        public void OpenLagoon()
        {
            game.Land.Unlock(LAGOON);
            game.ClearTheView();
        }

        /// <summary>Rises to the club's level and has it restored, for nothing.</summary>
        public void RestoreClub()
        {
            game.Levels.DebugPlayerLevelUp(Math.Max(CLUB_LEVEL, game.Levels.CurrentLevel));
            game.OpenLagoon();
            game.Claim(new FeatureUnlockReward { FeatureKey = FeatureKeys.REGATTA });
            game.BuildingOf(CLUB).ForceImmediateBuildingUpgrade(1);
            game.ClearTheView();
        }

        public void OpenClub() => game.TapBuilding(CLUB);

        public void CloseClub() => game.TapInHouse("RegattaScreen/Close");

        public void OpenRegattaTab(RegattaScreenTabType tab) => game.TapInHouse($"Tabs/{tab}");

        /// <summary>From the map, as a member of a guild. It sits out the countdown to the first race, which closes the club.</summary>
        public void JoinRegatta()
        {
            game.OpenClub();
            var wait = game.Regatta.RegattaDTO!.StartDate - game.Resolve<ITimeManager>().UtcNow;
            if (wait > TimeSpan.Zero)
            {
                game.Wait(wait.TotalSeconds + 1);
                game.OpenClub();
            }
            game.TapInHouse("Invitation/Join");
        }

        public void StartRegattaTask()
        {
            game.Tap(game.NextRegattaTask);
            game.TapInHouse("Details/Start");
        }

        public void DiscardRegattaTask()
        {
            game.Tap(game.TakenTasks.Single(card => card.Content.IsOwn));
            game.TapTwice(game.Find<RegattaTaskDetailedView>().m_discardTaskButton);
            game.Wait(1);
        }

        /// <summary>Reaches the running task's goal, out of nowhere, and lets the backend hear of it.</summary>
        public void FinishRegattaTask()
        {
            var goal = game.RegattaRecord.RegattaQuest!.Goals[0];
            game.RegattaRecord.IncreaseGoalProgress(goal.GoalKey, goal.Quantity);
            goal.TryComplete();
            game.Wait(0.5);
        }

        /// <summary>Closes the celebrations that levels and buildings bring.</summary>
        public void ClearTheView()
        {
            for (game.Wait(3); game.Resolve<ScreenManager>().ScreenStackCount > 0; game.Wait(1))
                if (s_celebrations.FirstOrDefault(ok => game.Sees(ok)) is { } ok)
                    game.Tap(ok);
                else
                    game.Resolve<ScreenManager>().CloseAllScreens();
        }
    }
}
