using Solmira.Resort.Events.Screens;
using Solmira.Resort.Friends.Messages;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.UI;

namespace Solmira.Resort.Friends.Mailbox;

internal sealed record MailScreenController(List<CustomMessage> Messages) : IScreenController
{
    public sealed class Factory : TavishFactory<List<CustomMessage>, MailScreenController>
    {
        protected override MailScreenController OnCreate(List<CustomMessage> messages) => new(messages);
    }
}

/// <summary>The post office, with the player's letters in its rack.</summary>
internal sealed class MailScreen : UIScreen<MailScreenController>
{
    internal required Node m_emptyText;
    internal required ScrollView m_list;
    internal required EventBannerView m_eventBanner;

    [Inject]
    private readonly MailItem.Factory m_mailItemFactory = null!;

    private readonly List<MailItem> m_mailItems = [];
    private bool m_needUpdate = true;

    public static Node Template()
    {
        var letters = Kit.Scroll(
            Axis.Vertical,
            out var list,
            Kit.Column().Gap(10).Padded(Edges.Symmetric(0, 8)),
            thumbColor: Theme.Wood.Light
        );
        var nothing = Kit.Stack(
            Kit.Picture(MailItem.ART + "pigeonholes"),
            Kit.Row(Kit.Icon(MailItem.ART + "stamp", 150), Kit.Heading("mail.screen.empty").Wrapped().Wide(380))
                .On("kit/paper")
                .Padded(36, 20)
        );
        var rack = Kit.Stack(
            Kit.Picture(MailItem.ART + "rack"),
            nothing.Pinned(Anchor.Center).Out(out var empty),
            Kit.Column(EventBannerView.Template(out var banner), letters.Flex()).Gap(4).Fill(34)
        );
        return ResortKit
            .Place(
                Kit.Title("mail.screen.title", ButtonStyle.Secondary),
                PostOffice.Room(rack.Pinned(Anchor.Center, 262, -92))
            )
            .With(
                new MailScreen
                {
                    m_emptyText = empty,
                    m_list = list,
                    m_eventBanner = banner,
                    ShouldShowWorld = true,
                }
            );
    }

    protected override void OnInit() =>
        m_signalBus.Subscribe<OnMailMessagesFetchSignal>(signal => m_needUpdate |= signal.Success || m_mailItems is []);

    protected override void OnBeforeShow()
    {
        if (m_needUpdate)
            UpdateItems(Controller.Messages);
        m_needUpdate = false;
        m_eventBanner.CheckForActiveEvents();
        m_list.ScrollToStart();
    }

    private void UpdateItems(List<CustomMessage> messages)
    {
        InstantiateItems(messages.Count, m_mailItems, () => m_mailItemFactory.Create(m_list.Content));
        m_emptyText.SetActive(messages is []);
        foreach (var (message, row) in messages.Zip(m_mailItems))
        {
            row.Node.SetActive(true);
            if (row.Message?.Id == message.Id)
                row.UpdateCreationDate();
            else
                row.SetMailItem(message);
        }
        DeactivateItems(messages.Count, m_mailItems);
    }
}
