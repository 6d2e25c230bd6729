using Corvane.SDK;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.Modes;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Runs a stage: its rounds in order, its retries, and at the end the finish screen and the rewards.</summary>
internal sealed class BattleStageManager : IInitializable, IRound
{
    /// <summary>The id under which the node that holds the fight's whole interface is bound.</summary>
    public const string BATTLE_SCREEN = "battleScreen";
    public const string MODE_KEY = "campaign";

    [Inject]
    private readonly AutoChessPersistence m_record = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly StageManager m_stageManager = null!;

    [Inject]
    private readonly IStageEnd m_stageEnd = null!;

    [Inject]
    private readonly RoundStateMachine m_machine = null!;

    [Inject]
    private readonly BattleUnitManager m_units = null!;

    [Inject]
    private readonly BattleBehaviour m_fight = null!;

    [Inject]
    private readonly BattleManaManager m_mana = null!;

    [Inject]
    private readonly StageRewards m_rewards = null!;

    [Inject(BATTLE_SCREEN)]
    private readonly Node m_battleScreen = null!;

    private int m_roundIndex;

    /// <summary>The stage that was started last.</summary>
    public BattleStage CurrentStage { get; private set; } = null!;
    public string MatchID { get; private set; } = "";
    public string RoundID { get; private set; } = "";

    /// <summary>In a lesson, retries never run out.</summary>
    public bool TutorialMode { get; private set; }

    /// <summary>Null between stages.</summary>
    public IState? RoundState => m_machine.CurrentState;
    public BattleInfo BattleInfo => m_machine.Round.TakeRoundDataSnapshot();
    public bool IsRetryRound => m_machine.RoundSharedInfo is { IsRetryRound: true };
    public string ModeKey => MODE_KEY;
    public float BattleTimeElapsed =>
        m_machine.RoundSharedInfo is { } round ? round.Settings.Duration - round.BattleTimeRemaining : 0;

    bool IRound.IsBeingSetUp => RoundState is InitializeState or PreparationState;
    bool IRound.IsPreparing => RoundState is PreparationState;
    bool IRound.IsFighting => RoundState is BattleState;

    public static bool IsBossRound(BattleInfo info) =>
        info.EnemyTeam.Exists(static unit => unit.BattleUnitData.IsBoss());

    public void Initialize() => m_signalBus.Subscribe<OnRoundResultSignal>(OnRoundResult);

    public void SetStageAsTutorial(bool isTutorial) => TutorialMode = isTutorial;

    public void StartStage(BattleStage stage)
    {
        CurrentStage = stage;
        m_roundIndex = 0;
        MatchID =
            $"{HashCode.Combine(CorvaneSDK.Player.Player?.PlayerId, MODE_KEY, stage)}{Guid.NewGuid().GetHashCode()}";
        m_machine.Reset();
        m_fight.ForgetUltimates();
        m_mana.ResetMana();
        m_signalBus.Fire(new OnStageStartedSignal(stage.StageData, stage.BattleRounds.Count));
        m_battleScreen.SetActive(true);
        StartRound();
    }

    /// <summary>Plays the lost round again, with the team as it stood.</summary>
    public void RetryStage()
    {
        m_machine.Round.SetRetryRound();
        m_battleScreen.SetActive(true);
        StartRound();
    }

    public void OnRoundResult(OnRoundResultSignal signal)
    {
        var info = signal.BattleInfo;
        if (info.IsPlayerWon && m_roundIndex < CurrentStage.BattleRounds.Count - 1)
        {
            m_roundIndex++;
            m_machine.Round.ClearUnpersistenceData();
            StartRound();
        }
        else
            EndStage(info);
    }

    public void ClaimStageReward(string stageKey) => m_rewards.Claim(stageKey);

    private void StartRound()
    {
        RoundID = $"{MatchID}{m_roundIndex + 1}{(m_machine.RoundSharedInfo?.RetryCount ?? 0) + 1}";
        m_machine.StartMachine(CurrentStage.StageData, CurrentStage.BattleRounds[m_roundIndex]);
    }

    private void EndStage(BattleInfo info)
    {
        m_machine.EndMachine();
        if (info.IsPlayerWon)
        {
            m_rewards.Promise(info.StageLevel);
            m_record.OnGameWin();
        }
        else
            m_record.OnGameLose();
        m_stageManager.ProcessBattleInfo(info);
        m_units.OnStageEnded();
        m_mana.ResetMana();
        m_signalBus.Fire(new OnStageEndedSignal(info));

        m_battleScreen.SetActive(false);
        m_stageEnd.ShowResult(info, m_rewards.ClaimPromised);
    }
}
