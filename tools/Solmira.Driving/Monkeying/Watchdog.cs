using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Driving.Monkeying;

/// <summary>Looks over the monkey's shoulder for the faults that log no error, and notes where it has been.</summary>
internal sealed partial class Watchdog(GameDriver game)
{
    private const double SECONDS_BETWEEN_LOOKS = 0.25;
    private const double LONGEST_STANDSTILL = 400;
    private const double LONGEST_FIGHT = 240;
    private const double LONGEST_SLOWNESS = 4;
    private const double LONGEST_BLANK = 1;
    private const int FEWEST_THINGS_DRAWN = 2;

    private readonly Dictionary<string, double> m_wrongSince = [];
    private (Scene? Scene, string Place) m_last;
    private BattleUnit? m_lastInLight;
    private double m_lastProgress;
    private double m_nextLook;

    /// <summary>The seconds played, across restarts.</summary>
    public double Now { get; private set; }
    public double SecondsWithoutProgress => Now - m_lastProgress;
    public SortedSet<string> Reached { get; } = new(StringComparer.Ordinal);

    /// <summary>What must outlive a restart, which is nothing that was won in a lesson that still runs.</summary>
    public Ledger Ledger { get; private set; } = new();

    private ScreenManager Screens => game.Resolve<ScreenManager>();
    private IState? RoundState => game.IsInBattleMode ? game.Battle.RoundState : null;

    /// <exception cref="DriverException">Something is wrong.</exception>
    public void CheckFrame()
    {
        Now += 1 / game.FramesPerSecond;
        if (!game.IsRunning)
            return;
        if (HasJustEnteredResort)
            CheckEstate();
        if (Now < m_nextLook)
            return;
        m_nextLook = Now + SECONDS_BETWEEN_LOOKS;

        var drawn = game.Runtime.Get<Renderer>().DrawList.Count(entry => entry.IsShown);
        Limit(drawn < FEWEST_THINGS_DRAWN, LONGEST_BLANK, "The window has been blank");
        Limit(
            Time.Scale != 1 && !IsSlowForAReason() && !HasNewSceneBegun(),
            LONGEST_SLOWNESS,
            "Time has been slowed for no reason"
        );
        TrackProgress(game.IsLoaded ? Place() : "");
        if (game.IsInBattleMode)
            CheckBalances();
        else if (game.IsInResort && IsAtHome)
            CheckResort();
        else if (game.IsInResort)
            CheckVisit();
    }

    /// <summary>These open over anything, even over a game that is stuck.</summary>
    private static bool IsAside(IUIScreen screen) =>
        screen is PauseMenuViewController or GenericScreen or TooltipGenericScreen;

    private bool IsSlowForAReason() =>
        game.IsLoaded
        && (
            Screens.IsShown<PauseMenuViewController>()
            || (game.IsInBattleMode && Screens.IsShown<GenericScreen>())
            || game.IsLessonAsking
            || (
                RoundState is BattleState
                && game.Runtime.Scenes.FindAll<PlayerSkillUIItem>()
                    .Exists(spell => spell.CurrentState == PlayerSkillUIItem.State.PendingNode)
            )
        );

    /// <summary>Ultimates and the fall of a boss slow the game for a moment, and several can follow one another.</summary>
    private bool HasNewSceneBegun()
    {
        var before = m_lastInLight;
        m_lastInLight = game.IsInBattleMode
            ? game.Units.AllUnits.Find(unit => unit.BattleUnitView.IsInSpotlight)
            : null;
        return m_lastInLight is not null && m_lastInLight != before;
    }

    private string Place()
    {
        var screens = Screens.ScreensStack.ToList();
        Reached.UnionWith(screens.Select(screen => screen.GetType().Name));
        var state = RoundState;
        if (state is not null)
            Reached.Add(state.GetType().Name);
        if (state is BattleState && game.Battle.BattleTimeElapsed > LONGEST_FIGHT)
            throw Failure($"A fight has lasted {LONGEST_FIGHT} s");

        var open = string.Join(' ', screens.Where(screen => !IsAside(screen)).Select(screen => screen.Key));
        if (game.Lesson is not { } lesson)
            return $"{state?.GetType().Name} {open}";
        Reached.Add(lesson.TutorialName);
        return $"{state?.GetType().Name} {open} {lesson.TutorialName} {lesson.CurrentStepIndex} {lesson.CurrentStepName}";
    }

    private void TrackProgress(string place)
    {
        var scene = game.Runtime.Scenes.Active;
        Reached.Add(scene.Name);
        if (m_last != (scene, place))
            (m_last, m_lastProgress) = ((scene, place), Now);
        if (SecondsWithoutProgress > LONGEST_STANDSTILL)
            throw Failure($"Nothing has led on from \"{scene.Name} {place}\" for {LONGEST_STANDSTILL} s");
    }

    private void CheckBalances()
    {
        if (game.Resolve<BattleManaManager>().CurrentMana is < 0 and var mana)
            throw Failure($"The mana is {mana}");
        var ledger = Ledger.Of(game);
        ledger.RequireAtLeast(Ledger, "The campaign");
        if (game.Saver.CanSave)
            Ledger = ledger;
    }

    private void Limit(bool isWrong, double seconds, string what)
    {
        if (!isWrong)
            m_wrongSince.Remove(what);
        else if (!m_wrongSince.TryAdd(what, Now) && Now - m_wrongSince[what] > seconds)
            throw Failure($"{what} for {seconds} s");
    }

    private DriverException Failure(string reason) =>
        new(
            $"{reason}. The time scale is {Time.Scale} [{string.Join(", ", game.Runtime.Scenes.Active.Container.TryResolve<TimeScaleService>()?.Keys ?? [])}]. "
                + $"On the screen:\n{game.See()}"
        );
}
