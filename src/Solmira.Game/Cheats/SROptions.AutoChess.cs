using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.Debugging;

namespace Solmira.Game.Cheats;

internal sealed partial class SROptions
{
    private const string AUTO_CHESS = "Auto-Chess";
    private const string TIME_SCALER = "DebugPanel";
    private const string HERO = "glof";
    private const double FASTEST = 10;
    private const double TIME_STEP = 0.1;

    /// <summary>The slowest of all wishes wins, so that this can slow the game down but not speed it up.</summary>
    [Option(AUTO_CHESS, Max = FASTEST, Step = TIME_STEP)]
    public double GlobalTimeScale
    {
        get;
        set
        {
            field = value;
            ApplyTimeScale();
        }
    } = 1;

    [Option(AUTO_CHESS, Max = FASTEST, Step = TIME_STEP)]
    public float TweenTimeScale
    {
        get => Tween.TimeScale;
        set => Tween.TimeScale = value;
    }

    [Option(AUTO_CHESS)]
    public bool TweenTimeScaleIndependent
    {
        get => Tween.AreUnscaledByDefault;
        set => Tween.AreUnscaledByDefault = value;
    }

    [Option(AUTO_CHESS)]
    public float BattleSpeed
    {
        get => Find<AutoChessProjectManager>()?.BattleSpeed ?? 1;
        set => Find<AutoChessProjectManager>()?.BattleSpeed = value;
    }

    // While it is open it expects neither a win nor coins.
    private static MapScreen? OpenMap =>
        Find<ScreenManager>() is { } screens && screens.IsShown<MapScreen>() ? screens.GetScreen<MapScreen>() : null;

    [Option(AUTO_CHESS)]
    public void UnlockNextStage()
    {
        if (Find<StageManager>() is { } stages)
            Win(stages, [stages.GetLastStageUnlockedKey()]);
    }

    [Option(AUTO_CHESS)]
    public void UnlockAllStages()
    {
        if (Find<StageManager>() is { } stages)
            Win(stages, stages.GetStages().Select(stage => stage.StageData.Key));
    }

    [Option(AUTO_CHESS)]
    public void LoadAutoChess() => Find<AutoChessProjectManager>()?.LoadBattleScene();

    [Option(AUTO_CHESS)]
    public void ShowCharacterUnlockScreen()
    {
        if (Find<BattleUnitManager>() is null)
            return;
        var controller = Find<TavishInstantiator>()!.Create<UnlockEventScreenController>();
        controller.SetCharacter(HERO);
        Find<ScreenManager>()!.GetScreen<UnlockEventScreen>().Show(controller);
    }

    private static void Win(StageManager stages, IEnumerable<string> keys)
    {
        foreach (var key in keys)
        {
            Find<BattleStageManager>()!.ClaimStageReward(key);
            stages.ProcessBattleInfo(
                new BattleInfo
                {
                    PlayerTeam = [],
                    EnemyTeam = [],
                    IsPlayerWon = true,
                    StageLevel = key,
                    BattleTimeRemaining = 60,
                }
            );
        }
        OpenMap?.ShowProgress();
    }

    // The battle scene takes the scalers that were set while it ran with it.
    private void KeepTimeScale(Scene scene)
    {
        if (GlobalTimeScale != 1)
            ApplyTimeScale();
    }

    private void ApplyTimeScale() => Find<TimeScaleService>()?.SetTimeScaler(TIME_SCALER, GlobalTimeScale);
}
