using Solmira.Common.Tutorial;
using Solmira.Resort.Friends.Messages;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Friends.Mailbox;

/// <summary>Opens the mail box, and shows a dot while there is new mail.</summary>
internal sealed class HUDMail : HUDWidget
{
    /// <summary>How long after the resort has loaded its first mail may open the box.</summary>
    private const float ARRIVAL_SECONDS = 10;

    internal required Button m_button;
    internal required Node m_notificationIcon;

    /// <summary>Whether new mail opens the box by itself.</summary>
    internal bool m_showScreenAfterLoad = true;

    [Inject]
    private readonly MailScreenController.Factory m_mailScreenFactory = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly MessageManager m_messageManager = null!;

    private MailManager MailManager => field ??= (MailManager)m_messageManager.GetHandler<Mail>()!;

    public static Node Template(out HUDMail widget) =>
        Kit.IconButton(ButtonStyle.Secondary, "mail", out var button)
            .Add(Kit.Alert().Scaled(0.7f).Pinned(Anchor.TopRight, -10, -10).Out(out var dot).Hidden())
            .AsWidget("Mail", widget = new HUDMail { m_button = button, m_notificationIcon = dot });

    protected override void Wire()
    {
        m_button.Clicked += OpenMail;
        Listen<OnMailMessagesFetchSignal>(OnMailFetched);
        Listen<OnScreenAfterHideSignal>(signal =>
        {
            if (signal.Screen is MailScreen)
                m_notificationIcon.SetActive(MailManager.HasUncollectedMail());
        });
        StartRoutine(LeaveToPlayer());
    }

    private void OnMailFetched(OnMailMessagesFetchSignal signal)
    {
        ReportUncollected(MessageInfoActionType.MailReceived);
        m_notificationIcon.SetActive(signal.Success);
        if (signal.Success && m_showScreenAfterLoad && !m_tutorialManager.HasActiveTutorial)
            StartRoutine(OpenInTurn());
        m_showScreenAfterLoad = false;
    }

    // Mail that comes later must not open under the pointer of somebody who is busy on the map.
    private IEnumerator<Wait> LeaveToPlayer()
    {
        var end = Time.UnscaledNow + ARRIVAL_SECONDS;
        yield return Wait.Until(() =>
            Time.UnscaledNow > end || (Pointer.WentDown && m_screenManager.ScreenStackCount == 0)
        );
        m_showScreenAfterLoad = false;
    }

    // The day's gift or a new level may have come up first.
    private IEnumerator<Wait> OpenInTurn()
    {
        yield return Wait.Until(() => m_screenManager.ScreenStackCount == 0);
        if (MailManager.HasUncollectedMail() && !m_tutorialManager.HasActiveTutorial)
            OpenMail();
    }

    private void OpenMail()
    {
        m_notificationIcon.SetActive(false);
        ReportUncollected(MessageInfoActionType.MailOpened);
        m_screenManager.GetScreen<MailScreen>().Show(m_mailScreenFactory.Create(MailManager.Messages));
    }

    private void ReportUncollected(MessageInfoActionType action)
    {
        foreach (var message in MailManager.Messages.Where(message => !message.Collected))
            m_signalBus.Fire(new OnMessageInfoSignal(action, message));
    }
}
