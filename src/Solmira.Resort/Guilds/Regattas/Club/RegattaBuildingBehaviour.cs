using Solmira.Common.Hud.Processing;
using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Buildings.Behaviours;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Guilds.Chat;
using Solmira.Resort.Guilds.Regattas.Screens;

namespace Solmira.Resort.Guilds.Regattas.Club;

/// <summary>The sailing club: a preview or a building site at first, and then the door to the race and its rewards.</summary>
internal sealed class RegattaBuildingBehaviour() : LockedPreviewBuildingBehaviourBase(FeatureKeys.REGATTA)
{
    private const string IS_DELETED = "regatta.is_deleted";
    private const float LONGEST_WAIT_SECONDS = 10;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaEndPointManager m_endPoints = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly ChatManager m_chatManager = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_dialogs = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    /// <summary>Set while a tap's fetch is under way.</summary>
    private IDisposable? m_processing;

    public override void OnViewClick(Vector2 position)
    {
        if (m_processing is not null)
            return;
        if (Building.IsLocked || !m_regattaManager.IsFeatureUnlocked)
            base.OnViewClick(position);
        else if (m_regattaManager.HasRewards)
            m_screenManager
                .GetScreen<RegattaRewardScreen>()
                .Show(new(m_regattaManager.RewardPosition, m_persistence.LastPlayedRegattaID));
        else if (m_regattaManager is { HasConsolationMessage: true, JoinedWithCurrentGuild: true })
            Console();
        else
            EnterWithGuild();
    }

    private void EnterWithGuild()
    {
        // Nobody has to hear how a former guild came in.
        if (m_regattaManager.HasConsolationMessage)
            m_regattaManager.CloseRegatta();
        if (m_guildManager.PlayerGuild is not null)
            CheckRegattaDTOAndOpenScreen();
        else
            AskForGuild();
    }

    private void Console()
    {
        var notice = new GenericScreenData(
            null,
            null,
            "event.screen.final_reward.no_reward.title",
            "regatta.final_reward.no_reward.description",
            "button.confirm"
        );
        m_screenManager.GetScreen<GenericScreen>().Show(m_dialogs.Create(notice));
        m_regattaManager.CloseRegatta();
    }

    private void AskForGuild()
    {
        var waiting = m_screenManager.GetScreen<ProcessingScreen>();
        waiting.Show(new(LONGEST_WAIT_SECONDS));
        m_guildManager.PlayerIsMemberToGuild(
            guild =>
            {
                if (guild is null)
                {
                    Refuse();
                    return;
                }
                waiting.Hide();
                m_chatManager.OnSuccessPIMTG(guild);
                CheckRegattaDTOAndOpenScreen();
            },
            Refuse
        );

        void Refuse()
        {
            waiting.Hide();
            m_announcer.Refuse(RegattaManager.NOT_IN_A_GUILD);
        }
    }

    private void CheckRegattaDTOAndOpenScreen()
    {
        if (
            m_regattaManager.RegattaGuildItem?.GuildId == m_guildManager.PlayerGuildId
            && m_timeManager.UtcNow <= m_regattaManager.RegattaDTO?.Cooldown
        )
        {
            ShowRegattaScreen();
            return;
        }
        StartProcessing();
        m_endPoints.RequestGetLastRegatta(
            answer =>
            {
                if (answer.Regatta is not null && m_regattaManager.UpdateRegattaGuild(OnError))
                    return;
                StopProcessing();
                m_announcer.Refuse(answer.Regatta is null ? IS_DELETED : RegattaManager.NOT_IN_A_GUILD);
            },
            OnError,
            RegattaScreenTabType.SCREEN
        );
    }

    private void StartProcessing() =>
        m_processing ??= m_signalBus.Subscribe<OnSuccessGettingRegattaDTOSignal>(OnSuccessGettingRegatta);

    private void StopProcessing()
    {
        m_processing?.Dispose();
        m_processing = null;
    }

    private void OnSuccessGettingRegatta()
    {
        StopProcessing();
        ShowRegattaScreen();
    }

    private void OnError(CorvaneError error, Action retryRequest)
    {
        StopProcessing();
        m_regattaManager.RegattaScreen.HandleRequestError(
            error,
            () =>
            {
                StartProcessing();
                retryRequest();
            }
        );
    }

    private void ShowRegattaScreen()
    {
        if (m_regattaManager.RegattaDTO is { IsDeleted: false })
            m_regattaManager.RegattaScreen.Show();
        else
            m_announcer.Refuse(IS_DELETED);
    }
}
