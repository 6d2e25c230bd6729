using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Shop.PiggyBank;

internal sealed partial class PiggyBankScreen
{
    private const float GAUGE_WIDTH = 620;

    public static Node Template()
    {
        var piggy = new Skeleton { Rig = Rigs.Get("resort/piggy"), Unscaled = true };
        var milestones = new CellList<PiggyBankMilestonePoint>(PiggyBankMilestonePoint.Template);
        var gauge = Kit.Stack(
            Kit.Bar(ButtonStyle.Magic, out var bar, 52).Wide(GAUGE_WIDTH),
            Kit.Stack().Named("Milestones").Fill().With(milestones)
        );
        var price = Kit.Stack(
            Kit.Stack().On("kit/button-stone").Fill(),
            Kit.MainButton(ButtonStyle.Primary, out var buy).Named("BuyBank").Wide(460),
            Kit.Row(
                    Kit.Text(
                        Theme.Heading with
                        {
                            Outline = Color.White,
                        },
                        "screen.piggy_bank.open_for",
                        out var openFor
                    ),
                    Kit.Text(Theme.Title, out var priceText)
                )
                .Pinned(Anchor.Center, 0, 8)
        );
        var nook = Kit.Stack(
            Kit.Picture(ART + "nook"),
            new Node("Piggy").Sized(560).With(piggy).Pinned(Anchor.Center, -400, 52),
            Timer(out var timer).Pinned(Anchor.Center, -400, -400),
            Kit.Column(
                    Kit.Heading("screen.piggy_bank.saved"),
                    Kit.Row(
                        Kit.Icon("gem", 110),
                        Kit.Text(Theme.Huge with { Size = 96 }, out var amount).Named("Saved")
                    ),
                    gauge,
                    Kit.Space(8),
                    Kit.Body(out var description).Wide(660),
                    Kit.Inset(Kit.Text(Theme.Subheading, out var help)).Named("HelpBox").Wide(660).Out(out var helpBox)
                )
                .Gap(14)
                .Pinned(Anchor.Center, 340, 10),
            price.Sized(460, 128).Pinned(Anchor.Center, 340, -400),
            PretendNotice(340)
        );
        return ResortKit
            .Place(
                Kit.Title("screen.piggy_bank.title"),
                nook,
                ResortKit.Purses(),
                HelperButton.Template(HelperScreenType.piggy_bank)
            )
            .With(
                new PiggyBankScreen
                {
                    m_buyButton = buy,
                    m_helpBox = helpBox,
                    m_helpText = help,
                    m_description = description,
                    m_priceText = priceText,
                    m_openForText = openFor,
                    m_amountText = amount,
                    m_timerText = timer,
                    m_milestones = milestones,
                    m_milestoneSlider = bar,
                    m_piggy = piggy,
                }
            );
    }
}
