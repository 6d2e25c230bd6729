using Solmira.Common.Core.Audio;

namespace Solmira.Resort.Guilds.Regattas.Screens.Tasks;

/// <summary>Stamps the board for a moment when the player's task is completed or has expired.</summary>
internal sealed class RegattaTaskAnimation : Component
{
    public const float SECONDS = 2;

    internal required Node m_taskCompletedObj;
    internal required Node m_taskExpiredObj;
    internal required Label m_scoreText;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaEndPointManager m_endPoints = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    public static Node Template(out RegattaTaskAnimation animation)
    {
        var completed = Stamp(
            "completed",
            Theme.Primary.Base,
            RegattaArt.Points(out var score, Theme.Heading with { Size = 52 })
        );
        var expired = Stamp("expired", Theme.Danger.Base);
        animation = new RegattaTaskAnimation
        {
            m_taskCompletedObj = completed,
            m_taskExpiredObj = expired,
            m_scoreText = score,
        };
        return Kit.Stack(completed, expired).Named("Mark").With(animation).Hidden();
    }

    /// <param name="scoreContainer">Where the points fly to.</param>
    public void SetupAndAnimate(RegattaTaskStatus regattaTaskStatus, int taskScore, Node? scoreContainer)
    {
        Hide();
        var isCompleted = regattaTaskStatus == RegattaTaskStatus.Completed;
        m_taskCompletedObj.SetActive(isCompleted);
        m_taskExpiredObj.SetActive(!isCompleted);
        m_scoreText.Text = $"+{taskScore:N0}";
        Node.SetActive(true);
        Node.KillTweens();
        Node.TweenScale(1, 0.35f).From(1.8f).Ease(Ease.OutBack);

        var sound = isCompleted ? "play_regatta_task_completed" : "play_regatta_task_expired";
        if (m_audioManager.CheckIfEventExists(sound))
            m_audioManager.PostEvent(sound, m_audioManager.Node);
        if (isCompleted)
            m_explosionService.DoRewardExplosion(
                new ItemReward { ItemId = m_regattaManager.RegattaCurrencyItem?.Id ?? 0, Quantity = taskScore },
                Node.Position,
                finishAllExplosionCallback: UpdateScore,
                overrideTarget: scoreContainer
            );
    }

    public void UpdateScore() =>
        m_endPoints.RequestGetRegattaGuild(
            null,
            m_regattaManager.RegattaScreen.HandleRequestError,
            RegattaScreenTabType.TASKS
        );

    public void Hide() => Node.SetActive(false);

    /// <summary>What came while the board was hidden is seen as long as any other.</summary>
    protected override void OnEnable() => StartRoutine(Coroutiner.DoWaitForSeconds(Hide, SECONDS));

    protected override void OnDisable()
    {
        m_taskCompletedObj.SetActive(false);
        m_taskExpiredObj.SetActive(false);
    }

    private static Node Stamp(string status, Color color, params ReadOnlySpan<Node> more) =>
        Kit.Column([
                Kit.Icon(status == "completed" ? "check" : "resort/icons/hourglass", 170),
                Kit.Text(Theme.Huge with { Color = color }, $"screen.regatta.mark.{status}"),
                .. more,
            ])
            .Named(status)
            .On("kit/dialog")
            .Padded(90, 62);
}
