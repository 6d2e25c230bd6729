using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Friends.Mailbox;

internal sealed partial class MailItem
{
    public const string ART = "resort/places/mail/";

    private const int CELLS = 3;
    private const float CELL_SIZE = 88;

    public static Node Template()
    {
        var photo = Kit.Framed(
                Kit.Picture(out var picture).Set<Image>(image => image.Mode = ImageMode.Cover).Sized(176, 144),
                Kit.Icon("resort/icons/appeal", 72).Spinning(3).Out(out var loading).Hidden()
            )
            .Add(Kit.Tag(out var age).Pinned(Anchor.Bottom, 0, -2));
        var words = Kit.Column(
                Kit.PlayerText(Theme.Heading with { Size = 30 }, out var title).LeftAligned().Wrapped().Stretched(),
                Kit.PlayerText(Theme.Note with { Size = 22 }, out var body).LeftAligned().Wrapped().Stretched()
            )
            .Gap(2)
            .Flex();
        var cells = new ItemRewardView[CELLS];
        var gifts = Kit.Row([
                .. Enumerable.Range(0, CELLS).Select(index => ResortKit.Reward(out cells[index], CELL_SIZE)),
                Kit.Number(out var plus).Wide(CELL_SIZE),
            ])
            .Gap(4)
            .Padded(new Edges(Bottom: 10));
        var action = Kit.SmallButton(ButtonStyle.Primary, out var button, Kit.Caption(out var buttonText))
            .Named("Action")
            .Wide(220);
        var parcel = Kit.Column(gifts, action).Gap(4).Wide(CELLS * (CELL_SIZE + 4));
        return Kit.Row(
                photo,
                words,
                parcel,
                Kit.Picture(ART + "seal").Pinned(Anchor.TopLeft, 40, -38).Out(out var seal)
            )
            .Named("Letter")
            .On(ART + "letter")
            .Gap(18)
            .Padded(new Edges(28, 26, 20, 30))
            .Wide(904)
            .AtLeast(0, 216)
            .With(
                new MailItem
                {
                    m_title = title,
                    m_body = body,
                    m_picture = picture,
                    m_loading = loading,
                    m_newMailIcon = seal,
                    m_parcel = parcel,
                    m_gifts = gifts,
                    m_button = button,
                    m_buttonText = buttonText,
                    m_age = age,
                    m_plusText = plus,
                    m_rewardViews = cells,
                }
            );
    }

    public sealed class Factory : TavishFactory<Node, MailItem>
    {
        protected override MailItem OnCreate(Node parent) => Container.Instantiate<MailItem>(Template(), parent);
    }
}
