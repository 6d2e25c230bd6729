using Solmira.Resort.Activities.Party;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Editing;
using Solmira.Resort.Events.Hud;
using Solmira.Resort.Friends.Mailbox;
using Solmira.Resort.Guilds;
using Solmira.Resort.Hud.Battle;
using Solmira.Resort.Hud.Buttons;
using Solmira.Resort.Hud.Offers;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Shop;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud;

internal sealed partial class HUDElementsController
{
    private const float EDGE = 22;

    public static Node Template(out HUDElementsController controller) =>
        Kit.Screen(
                Kit.Row(
                        HUDProfile.Template(out var profile),
                        Kit.Column(HUDPlayer.Template(out var player), HUDResortLevel.Template(out var resortLevel))
                            .Aligned(Align.Start)
                            .Gap(-8)
                    )
                    .Named("Standing")
                    .Aligned(Align.Start)
                    .Gap(6)
                    .Anchored(Anchor.TopLeft, EDGE, 8),
                Kit.Row(
                        HUDCurrency.Template(CurrencyType.SOFT_CURRENCY, out var coins),
                        HUDCurrency.Template(CurrencyType.HARD_CURRENCY, out var gems),
                        HUDSocial.Template(out var social),
                        HUDMail.Template(out var mail),
                        HUDSettings.Template(out var settings)
                    )
                    .Named("Wealth")
                    .Gap(14)
                    .Anchored(Anchor.TopRight, EDGE, 14),
                HUDSpecialOffers.Template(out var offers),
                Kit.Stack(HUDEvents.Template(out var events))
                    .With(new HUDEditModeGuard(editingAlpha: 0))
                    .Anchored(Anchor.TopLeft, 484, 10),
                BottomRow(
                    "Features",
                    Anchor.BottomLeft,
                    AutoChessOpenButton.Template(out var battle),
                    HUDTradingPost.Template(out var tradingPost),
                    HUDCargoShip.Template(out var cargoShip),
                    HUDPartyRoom.Template(out var partyRoom),
                    HUDGuild.Template(out var guild)
                ),
                BottomRow(
                    "Tools",
                    Anchor.BottomRight,
                    HUDGameFeedback.Template(out var feedback),
                    HUDGreenhouse.Template(out var greenhouse),
                    HUDStorage.Template(out var storage),
                    HUDShop.Template(out var shop)
                ),
                HUDFriendInfo.Template(out var friendInfo)
            )
            .With(
                new SafeAreaHelper(),
                new HUDEditModeGuard(editingAlpha: null),
                new HUDCurtain(),
                new ChangeSceneManager { m_autoChessOpenButton = battle },
                controller = new HUDElementsController
                {
                    m_hudPlayerXp = player,
                    m_hudSoftCurrency = coins,
                    m_hudHardCurrency = gems,
                    m_hudSettings = settings,
                    m_hudMail = mail,
                    m_hudEvents = events,
                    m_hudSocial = social,
                    m_hudGameFeedback = feedback,
                    m_hudFriendInfo = friendInfo,
                    m_hudCargoShip = cargoShip,
                    m_hudPartyRoom = partyRoom,
                    m_hudShop = shop,
                    m_hudSpecialOffers = offers,
                    m_hudPiggyBank = offers.m_hudPiggyBank,
                    m_hudResortLevel = resortLevel,
                    m_hudActorDeal = tradingPost,
                    m_hudStorage = storage,
                    m_hudProfile = profile,
                    m_hudGuild = guild,
                    m_hudGreenhouse = greenhouse,
                    m_battleButton = battle,
                }
            );

    private static Node BottomRow(string name, Anchor corner, params ReadOnlySpan<Node> buttons) =>
        Kit.Stack(Kit.Row(buttons).Named(name).With(new HUDEditModeGuard(editingAlpha: 0)).Aligned(Align.End).Gap(4))
            .With(new HiddenDuringTalk())
            .Anchored(corner, EDGE - 4, 10);
}
