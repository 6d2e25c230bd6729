using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>The top row of a fight: pause and hearts, the round track above the round line, and the timer.</summary>
internal sealed class BattleHeader : Component, IBackKeyTaker
{
    private const float TOP = 22;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly BattleStageManager m_stageManager = null!;

    internal required Button m_pauseButton;
    internal required HeartRow m_hearts;

    private PauseMenuViewController PauseMenu => m_screenManager.GetScreen<PauseMenuViewController>();

    public static Node Template(out RoundTrack track) =>
        Kit.Screen(
                Kit.Row(
                        Kit.IconButton(ButtonStyle.Secondary, "pause", out var pause).Named("Pause"),
                        HeartRow.Template(76).Out(out HeartRow hearts)
                    )
                    .Gap(14)
                    .Anchored(Anchor.TopLeft, Theme.MARGIN, TOP),
                // In a fight, it must end above the status icons of the board's top row.
                Kit.Column(RoundTrack.Template().Out(out track), RoundView.Template(), TeleportHint.Template())
                    .Gap(3)
                    .Anchored(Anchor.Top, 8),
                TimerView.Template().Anchored(Anchor.TopRight, Theme.MARGIN, TOP)
            )
            .Named("Header")
            .With(new BattleHeader { m_pauseButton = pause, m_hearts = hearts });

    /// <summary>A fight can always be paused.</summary>
    public bool TakeBackKey()
    {
        if (m_stageManager.RoundState is null || m_screenManager.GetLastScreen() is not (null or DialogScreen))
            return false;
        PauseMenu.TogglePause();
        return true;
    }

    protected override void OnCreate()
    {
        m_pauseButton.Clicked += () => PauseMenu.TogglePause();
        Listen<OnRoundStartedSignal>(signal => m_hearts.Show(signal.BattleInfo.RetryCount));
    }

    protected override void OnEnable() => m_screenManager.BackKeyTakers.Add(this);

    protected override void OnDisable() => m_screenManager.BackKeyTakers.Remove(this);
}
