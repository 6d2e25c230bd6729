using Solmira.Campaign.Battle.Interstitials;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Campaign.BattleMeta.Campaign.Team;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Driving.Bots;

/// <summary>How a bot fared on a stage. Every defeat ends an attempt, whether a retry or a new start follows.</summary>
internal sealed record StageReport(bool IsCleared, List<Fight> Fights, double Seconds)
{
    public int Attempts => Fights.Count(fight => !fight.IsWon) + (IsCleared ? 1 : 0);

    public override string ToString() =>
        $"{(IsCleared ? "cleared" : "given up")}, attempts {Attempts}, rounds {Fights.Count}, game time {Seconds:0} s, "
        + $"most damage by {Best()}";

    /// <summary>The hero who did the most, with the share of the damage.</summary>
    private string Best()
    {
        var damage = Fights.SelectMany(fight => fight.Damage).ToLookup(hero => hero.Key, hero => hero.Value);
        var best = damage.MaxBy(dealt => dealt.Sum())!;
        return $"{best.Key} {best.Sum() / Math.Max(1, damage.Sum(dealt => dealt.Sum())):P0}";
    }
}

/// <summary>
/// Finds its way through a loaded game by the pointer alone: it looks at what is in front, makes one move, and looks
/// again. What to buy, where to put it and when to cast is left to the player.
/// </summary>
internal sealed class CampaignBot(GameDriver game, Hand hand, IPlayer player)
{
    /// <summary>Four starts, each with both its retries.</summary>
    private const int MOST_ATTEMPTS = 12;
    private const double SECONDS_BETWEEN_MOVES = 0.25;
    private const double LONGEST_TIME_BETWEEN_RESULTS = 300;

    private readonly FightLog m_log = new(game);

    /// <summary>Plays the next stage of the campaign until it is cleared or the bot's patience ends.</summary>
    public StageReport Play(BattleStage stage)
    {
        var key = stage.StageData.Key;
        var start = Time.UnscaledNow;
        while (Report() is { IsCleared: false, Attempts: < MOST_ATTEMPTS })
        {
            var fought = m_log.Fights.Count;
            PlayUntil(() => m_log.Fights.Count > fought);
        }
        return Report();

        StageReport Report() =>
            new(
                game.Resolve<StagePersistence>().IsStageCleared(key),
                m_log.Fights.FindAll(fight => fight.Stage == key),
                Time.UnscaledNow - start
            );
    }

    /// <summary>Plays on for a while, whatever comes of it.</summary>
    public void PlayFor(double seconds)
    {
        var end = Time.UnscaledNow + seconds;
        PlayUntil(() => Time.UnscaledNow >= end);
    }

    /// <summary>Sees the last stage's rewards through, and goes back to the map.</summary>
    public void GoHome() => PlayUntil(() => FrontScreen is MapScreen, isGoingHome: true);

    private IUIScreen? FrontScreen => game.Resolve<ScreenManager>().GetLastScreen();

    private void PlayUntil(Func<bool> isDone, bool isGoingHome = false)
    {
        var deadline = Time.UnscaledNow + LONGEST_TIME_BETWEEN_RESULTS;
        while (!isDone())
        {
            if (Time.UnscaledNow > deadline)
                throw new DriverException($"The game has stalled. On the screen:\n{game.See()}");
            Move(isGoingHome);
            Pause();
        }
    }

    /// <summary>It does not think while the fight stands still for a boss to fall, so that this changes no fight.</summary>
    private void Pause()
    {
        var frames = Math.Round(SECONDS_BETWEEN_MOVES * game.FramesPerSecond);
        while (frames > 0)
        {
            if (!game.Resolve<TimeScaleService>().HasTimeScaler(BossFall.TIME_SCALER))
                frames--;
            game.Step();
        }
    }

    private void Move(bool isGoingHome)
    {
        if (game.IsLessonSteering)
        {
            game.FollowLesson();
            return;
        }

        switch (FrontScreen)
        {
            case MapScreen:
                hand.Tap("Play");
                break;
            case CharacterSelectionScreen:
                if (!player.ImproveTeam())
                    hand.Tap("Start");
                break;
            case CharacterDetailScreen or CharacterListScreen:
                hand.Tap(game.Sees("LevelUp") ? "LevelUp/Continue" : "Back");
                break;
            case UnlockEventScreen:
                hand.Tap("UnlockEventScreen/Continue");
                break;
            case ActScreen or DialogScreen:
                game.FollowStory();
                break;
            case InterstitialScreen:
                hand.Tap("Got it");
                break;
            case FinishBattleScreen finish:
                hand.Tap(isGoingHome ? "FinishBattleScreen/Home" : WayOn(finish));
                break;
            case GenericScreen:
                hand.Tap("GenericScreen/Confirm");
                break;
            default:
                MoveOnBoard();
                break;
        }
    }

    private static string WayOn(FinishBattleScreen finish) =>
        finish.HasWon ? "NextStage"
        : finish.DefeatRetryButton.Node.IsActive ? "FinishBattleScreen/Retry"
        : "FinishBattleScreen/Home";

    private void MoveOnBoard()
    {
        if (game.Battle.RoundState is BattleState)
            player.Fight();
        else if (game.Battle.RoundState is PreparationState && !player.Prepare())
            hand.Tap("Ready");
    }
}
