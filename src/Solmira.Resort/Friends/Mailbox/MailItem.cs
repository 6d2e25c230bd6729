using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Friends.Messages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Friends.Mailbox;

/// <summary>One letter. Its button collects its gifts or, where it has none, opens its link.</summary>
internal sealed partial class MailItem : Component
{
    internal required Label m_title;
    internal required Label m_body;
    internal required Label m_age;
    internal required Node m_newMailIcon;
    internal required Node m_parcel;
    internal required Node m_gifts;
    internal required ItemRewardView[] m_rewardViews;
    internal required Label m_plusText;
    internal required Button m_button;
    internal required Label m_buttonText;

    [Inject]
    private readonly MessageManager m_messageManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly GameOptions m_gameOptions = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private List<Reward> m_rewards = [];
    private bool m_hasUrl;

    public CustomMessage? Message { get; private set; }

    private bool HasRewards => m_rewards.Count > 0;

    /// <summary>A mail without gifts counts as read from now on. One whose gifts are all unknown waits for the update that knows them.</summary>
    public void SetMailItem(CustomMessage? message)
    {
        if (message is null)
        {
            Node.SetActive(false);
            Log.Warning("Mail message is null!");
            return;
        }
        Message = message;
        m_rewards = message.GiftRewards(m_itemManager);
        m_hasUrl = message.Gifts is [] && !string.IsNullOrEmpty(message.ExternalLink);
        (m_title.Text, m_body.Text) = (message.Title ?? "", (message.Content as Mail)?.Content ?? "");
        m_newMailIcon.KillTweens();
        m_newMailIcon.LocalScale = Vector2.One;
        m_newMailIcon.SetActive(!message.Collected);
        ShowPicture(message.ImageURL);
        ShowGifts();
        UpdateCreationDate();
        UpdateButtonState();
        if (message is { Gifts: [], Collected: false })
            m_messageManager.CollectMessage(message, () => BreakSeal(message, delay: 2));
    }

    public void UpdateCreationDate() =>
        m_age.Text = m_timeManager.UtcNow - Message!.CreationDate is { TotalHours: >= 1 } age
            ? age.FormatTimeWithoutZeros()
            : m_i18N.Get("mail.screen.recent");

    protected override void OnCreate() => m_button.Clicked += OnButtonClick;

    // The count of the rest takes the last cell's place.
    private void ShowGifts()
    {
        var shown = m_rewards.Count > m_rewardViews.Length ? m_rewardViews.Length - 1 : m_rewards.Count;
        foreach (var (index, cell) in m_rewardViews.Index())
            cell.Construct(index < shown ? m_rewards[index] : null);
        m_plusText.Text = $"+{m_rewards.Count - shown}";
        m_plusText.Node.SetActive(m_rewards.Count > shown);
        m_gifts.SetActive(HasRewards);
    }

    private void UpdateButtonState()
    {
        m_parcel.SetActive(HasRewards || m_hasUrl);
        m_buttonText.Text = m_i18N.Get(
            m_hasUrl ? "button.open"
            : Message!.Collected ? "button.collected"
            : "button.collect"
        );
        m_button.Dress(
            m_hasUrl ? ButtonStyle.Secondary
            : Message!.Collected ? ButtonStyle.Stone
            : ButtonStyle.Primary
        );
    }

    private void OnButtonClick()
    {
        var (message, rewards) = (Message!, m_rewards);
        if (m_hasUrl)
            OpenLink(message);
        else if (!HasRewards)
            m_announcer.Refuse("floating_text.no_items_to_collect");
        else if (message.Collected)
            m_announcer.Refuse("floating_text.already_collected");
        else
            m_messageManager.CollectMessage(message, () => CollectRewards(message, rewards));
    }

    private void OpenLink(CustomMessage message)
    {
        m_signalBus.Fire(new OnMessageInfoSignal(MessageInfoActionType.MailExternalLinkClicked, message));
        Browser.OpenPage(message.ExternalLink!, m_gameOptions);
    }

    // By now the row may show another mail.
    private void CollectRewards(CustomMessage message, List<Reward> rewards)
    {
        m_messageManager.GrantGifts(rewards, m_button.Node.Position);
        m_signalBus.Fire(new OnMessageInfoSignal(MessageInfoActionType.MailRewardClaimed, message));
        BreakSeal(message, delay: 0);
        UpdateButtonState();
    }

    private void BreakSeal(CustomMessage message, float delay)
    {
        if (message == Message)
            m_newMailIcon.TweenScale(0, 0.3f).Ease(Ease.InBack).Delay(delay);
    }
}
