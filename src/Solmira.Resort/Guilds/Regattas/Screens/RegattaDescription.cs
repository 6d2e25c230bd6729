using Solmira.Resort.UI;

namespace Solmira.Resort.Guilds.Regattas.Screens;

/// <summary>Invites the player to the race, or counts down to one that they can join. It closes the screen at zero.</summary>
internal sealed class RegattaDescription : Component
{
    internal required Button m_joinRegattaButton;
    internal required Node m_regattaDescriptionContainer;
    internal required Node m_regattaTimeoutContainer;
    internal required Countdown m_regattaEndTime;
    internal required Countdown m_regattaTimeout;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    public static Node Template(out RegattaDescription description)
    {
        var invitation = Speech(
            "join",
            out var endTime,
            Kit.MainButton(ButtonStyle.Primary, "regatta.join", out var join).Named("Join")
        );
        var notice = Speech("wait", out var timeout);
        description = new RegattaDescription
        {
            m_joinRegattaButton = join,
            m_regattaDescriptionContainer = invitation,
            m_regattaTimeoutContainer = notice,
            m_regattaEndTime = endTime,
            m_regattaTimeout = timeout,
        };
        return Kit.Stack(
                Boat(3, 0.9f).Anchored(Anchor.TopRight, 560, 0),
                Boat(2, 1.5f).Anchored(Anchor.TopRight, 40, -20),
                Boat(1, 3.3f).Anchored(Anchor.BottomRight, 130, 40),
                invitation,
                notice
            )
            .Named("Invitation")
            .With(description);
    }

    public void Show()
    {
        if (m_regattaManager.RegattaDTO is not { } race)
            return;
        var now = m_timeManager.UtcNow;
        var canJoin = m_regattaManager.AdmitsPlayer && string.IsNullOrEmpty(m_persistence.JoinedGuildID);
        Node.SetActive(true);
        m_regattaDescriptionContainer.SetActive(canJoin);
        m_regattaTimeoutContainer.SetActive(!canJoin);
        m_regattaEndTime.Run(race.Duration);
        m_regattaTimeout.Run(now < race.StartDate ? race.StartDate : race.Cooldown);
    }

    public void Hide() => Node.SetActive(false);

    /// <summary>The backend hears nothing of this until a task is taken.</summary>
    public void OnJoinRegatta()
    {
        if (m_regattaManager.RegattaDTO is not { } race)
            return;
        m_persistence.JoinRegatta(
            race.Id,
            race.DataKey,
            race.StartDate,
            race.Duration,
            m_guildManager.PlayerGuildId,
            m_guildManager.PlayerGuild?.Name ?? "",
            changingGuild: m_regattaManager.JoinedCurrentRegatta
        );
        m_regattaManager.RegattaScreen.SelectTab(RegattaScreenTabType.TASKS);
        m_regattaManager.ScheduleRegattaEnd(forceNow: false);
        m_signalBus.Fire<OnJoinRegattaSignal>();
    }

    protected override void OnCreate()
    {
        m_regattaEndTime.Format = m_regattaTimeout.Format = Countdown.LongForm;
        m_joinRegattaButton.Clicked += OnJoinRegatta;
        m_regattaEndTime.Finished += Close;
        m_regattaTimeout.Finished += Close;
    }

    private static Node Speech(string key, out Countdown clock, params ReadOnlySpan<Node> more) =>
        Kit.Bubble([
                Kit.Text(Theme.Heading with { Size = 46 }, $"regatta.{key}.title"),
                Kit.Body($"regatta.{key}.description").Wide(640),
                Kit.Pill(Kit.Caption($"regatta.{key}.time"), ResortKit.Clock(out clock)),
                .. more,
                Kit.BubbleArrow(Anchor.Left),
            ])
            .Gap(Theme.GAP)
            .Padded(44, 40)
            .Anchored(Anchor.Left, 50, 0);

    private static Node Boat(int number, float scale) =>
        Kit.Stack(RegattaArt.Picture($"boat-{number}").Sized(170 * scale, 150 * scale).Rocking(2, 1.2f + scale / 4));

    private void Close() => m_regattaManager.RegattaScreen.Hide();
}
