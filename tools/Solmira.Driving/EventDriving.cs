using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Events.Modules.Leaderboards;
using Solmira.Resort.Levels.Retroactive;

namespace Solmira.Driving;

/// <summary>Plays timed events without their screens.</summary>
internal static class EventDriving
{
    private const string WELCOME_KEY = "level_7_welcome";

    extension(GameDriver game)
    {
        /// <summary>
        /// A new resort whose events are unlocked; on its own backend the tea fair has two and a half days to go. The
        /// welcome counts as had, so set a level above its own rather than playing through that level's screen.
        /// </summary>
        public static GameDriver InContest(LaunchOptions? options = null)
        {
            var started = GameDriver.Loaded(options);
            started.HasEvents = true;
            started.EnterResort();
            started.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.EVENT);
            started.Resolve<RetroactiveRewardsPersistence>().OnCollectRetroactiveReward(WELCOME_KEY);
            started.AwaitEvents();
            return started;
        }

        public IEventManager Events => game.Resolve<IEventManager>();
        public string[] RunningEvents => [.. game.Events.GetCurrentEvents().Select(one => one.Data.Id)];

        /// <summary>The running event that has a board.</summary>
        public IEvent Contest =>
            Array.Find(game.Events.GetCurrentEvents(), one => one.HasModule<LeaderboardEventModule>())
            ?? throw new DriverException("No contest is running.");

        /// <summary>Long enough for events to start and finish, and for the backend to answer them.</summary>
        public void AwaitEvents() => game.Wait(0.8);

        public void SleepUntil(DateTime time)
        {
            game.Sleep(time - game.Resolve<ITimeManager>().UtcNow);
            game.AwaitEvents();
        }

        /// <summary>Gives the running contest's tokens, out of nowhere, and lets the score be sent.</summary>
        public void EarnTokens(int amount)
        {
            game.Give(game.Contest.Board.EventItem.Key, amount);
            game.Step(10);
        }

        /// <summary>Refreshes the running contest's board, as its tab does.</summary>
        public List<EventPlayerRank> ReadBoard()
        {
            var (board, isAnswered) = (game.Contest.Board, false);
            board.UpdatePersistence();
            board.UpdateScoresByCorvane(_ => isAnswered = true, () => isAnswered = true);
            game.Until(() => isAnswered);
            return board.CurrentEventPlayerRanks ?? [];
        }

        /// <summary>As a reward would.</summary>
        public IEvent StartOfflineEvent(string id, int minutes)
        {
            game.HasEvents = true;
            game.Claim(new EventReward { EventDataId = id, DurationInMinutes = minutes });
            game.AwaitEvents();
            return game.Events.GetOfflineEvents()[^1];
        }
    }

    extension(IEvent one)
    {
        public LeaderboardEventModule Board => one.GetModules<LeaderboardEventModule>()[0];
        public MilestonesEventModule Milestones => one.GetModules<MilestonesEventModule>()[0];
    }
}
