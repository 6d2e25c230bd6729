using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Friends.Profile;

internal sealed partial class ChangeAvatarScreen
{
    public static Node Template()
    {
        var cards = new CellList<AvatarView>(AvatarView.Template);
        var wall = Kit.Scroll(Axis.Vertical, out _, Kit.Grid(4).Padded(10).Gap(14).With(cards)).Sized(880, 490);
        var rarity = Kit.Stack(Kit.Text(Theme.Small, out var rarityText))
            .On("kit/bar-secondary")
            .Padded(26, 0)
            .Tall(42);
        var caption = Kit.Column(
            Kit.Heading(out var title).Wide(340),
            Kit.Text(Theme.Note, out var description).Sized(340, 70).Shrinking()
        );
        var actions = Kit.Stack(
            Kit.Button(ButtonStyle.Primary, "screen.change_avatar.use", out var use).Named("UseAvatar"),
            Kit.Button(
                    ButtonStyle.Reward,
                    out var buy,
                    Kit.Icon(out var priceIcon, 58),
                    Kit.Number(out var price),
                    TooltipConfirmSpendHC.Template(out var confirmSpend)
                )
                .Named("BuyAvatar")
        );
        var studio = Kit.Stack(
            Kit.Picture("resort/places/profile/studio"),
            wall.Pinned(Anchor.Center, -206, 20),
            Kit.Framed(Kit.Icon(out var preview, 250)).Pinned(Anchor.Center, 460, 90),
            rarity.Pinned(Anchor.Center, 460, -48),
            caption.Gap(0).Pinned(Anchor.Center, 460, -138),
            actions.Pinned(Anchor.Center, 460, -340),
            ResortKit.Host("zuzu", out var host, 320).Pinned(Anchor.Center, -690, -320)
        );
        return ResortKit
            .Place(Kit.Title("screen.change_avatar.title"), studio, ResortKit.Purses())
            .With(
                new ChangeAvatarScreen
                {
                    m_cards = cards,
                    m_previewImage = preview,
                    m_title = title,
                    m_description = description,
                    m_rarityText = rarityText,
                    m_rarityLabel = rarity.Get<Image>(),
                    m_useButton = use,
                    m_buyButton = buy,
                    m_priceText = price,
                    m_priceIcon = priceIcon,
                    m_confirmSpend = confirmSpend,
                    m_host = host,
                    ShouldShowWorld = true,
                }
            );
    }

    private static Sprite GetAvatarRarityLabel(ItemRarity rarity) =>
        Theme.Piece(
            "bar",
            rarity switch
            {
                ItemRarity.Epic => ButtonStyle.Reward,
                ItemRarity.Rare => ButtonStyle.Danger,
                _ => ButtonStyle.Secondary,
            }
        );
}
