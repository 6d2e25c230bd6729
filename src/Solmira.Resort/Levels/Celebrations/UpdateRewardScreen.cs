namespace Solmira.Resort.Levels.Celebrations;

internal sealed record UpdateRewardScreenController(List<Reward> Rewards) : IScreenController;

/// <summary>The gift that comes with a new version. It is paid as the screen opens, however that is closed.</summary>
internal sealed class UpdateRewardScreen : UIScreen<UpdateRewardScreenController>
{
    internal required PostOffice m_office;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    public Button OkButton => m_office.Ok;

    public static Node Template() =>
        PostOffice
            .Template(
                Kit.Title("word.update", ButtonStyle.Reward),
                out var office,
                Kit.Pill(Kit.Caption("word.rewards")).Pinned(Anchor.Center, 220, 66),
                Kit.Entry(Kit.Heading("word.version"), Kit.Verbatim(Theme.Heading, BuildInfo.Version))
                    .Pinned(Anchor.Bottom, -450, 110)
            )
            .With(new UpdateRewardScreen { m_office = office, ShouldShowWorld = true });

    protected override void OnInit() => OkButton.Clicked += ClaimButton;

    protected override void OnBeforeShow()
    {
        UpdateRewards();
        m_office.Description.Text = m_i18N.Get("screen.version_rewards.description");
        m_screenManager.HideAllScreens(this);
        m_rewardService.ForceClaim(
            Controller.Rewards,
            new RewardClaimerInfo(Vector2.Zero, ActionType.UpdateVersionRewards, AnalyticsOrigin.UpdateScreen)
        );
    }

    protected override void OnBeforeHide() => m_screenManager.ReShowAllScreens();

    private void UpdateRewards()
    {
        m_office.Rewards.Show(Controller.Rewards);
        m_office.Scroll.ScrollToStart();
    }

    private void ClaimButton()
    {
        m_explosionService.DoRewardExplosion(Controller.Rewards, Vector2.Zero);
        Hide();
    }
}
