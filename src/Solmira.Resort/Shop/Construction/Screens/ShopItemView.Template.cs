using Solmira.Common.UI.Tooltips;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.Construction.Screens;

internal sealed partial class ShopItemView
{
    private const float BUTTON_WIDTH = 252;
    private const float PICTURE_SIZE = 240;
    private const float PICTURE_FOOT = 290;

    /// <summary>Where the tooltip's arrow ends.</summary>
    private const float TOOLTIP_FOOT = 520;

    /// <summary>The red burst, for <see cref="ShopItemService.MarkFor"/>.</summary>
    public static Node NewMark(out Label text) =>
        Kit.Stack(Kit.Picture(ShopAssets.ART + "new"), Kit.Text(Theme.Small with { Size = 28 }, out text))
            .Named("New")
            .Rocking(8, 0.9f);

    private static Node Template()
    {
        var tooltip = new TooltipGenericShower { ShowsOnHover = true };
        var prices = new CellList<RequirementView>(() => ResortKit.Price(out _, 50));
        var materials = new CellList<RequirementView>(() => ResortKit.Price(out _, 34));
        var ticket = Kit.Column(
                Kit.Stack(Kit.Caption(out var name).AtMost(264)).Tall(50),
                Kit.Column(
                        Kit.Row(
                            Fact("resort/icons/appeal", out var appeal).Out(out var appealFact),
                            Fact("home", out var limit).Out(out var limitFact)
                        ),
                        Kit.Row(Kit.Text(Theme.Note, "screen.shopping.needs"), Kit.Row().Gap(6).With(materials))
                            .Named("Materials")
                            .Gap(6)
                            .Out(out var materialsLine),
                        Kit.Text(Theme.Note, out var holdings).Named("Holdings")
                    )
                    .Gap(-2)
                    .Justified(Align.Center)
                    .Tall(84),
                Kit.Stack(
                        Kit.Button(
                                ButtonStyle.Primary,
                                out var buy,
                                Kit.Stack(Kit.Number(out var buyText), Kit.Column().Gap(-6).With(prices).Scaled(1))
                            )
                            .Named("Buy")
                            .Padded(new Edges(20, 4, 20, 22))
                            .Wide(BUTTON_WIDTH),
                        Kit.Button(ButtonStyle.Secondary, "word.place", out var place)
                            .Add(Kit.Badge(out var stored))
                            .Named("Place")
                            .Wide(BUTTON_WIDTH),
                        RequirementTextBox.Template().Out(out RequirementTextBox requirement)
                    )
                    .Tall(104)
            )
            .Gap(4);
        return Kit.Stack(
                Kit.Picture(out var background).Sized(304, 664),
                Kit.Picture(ShopAssets.ART + "plot").Anchored(Anchor.Bottom, 0, 272).Out(out var plot),
                Kit.Picture(out var picture).Solid().With(tooltip).Anchored(Anchor.Bottom, 0, PICTURE_FOOT),
                Kit.Icon("lock", 72).Pinned(Anchor.Center, 96, -16).Out(out var padlock),
                ResortKit.Countdown(out var timer).Pinned(Anchor.Center, -6, -30),
                NewMark(out var markText).Pinned(Anchor.TopRight, -56, -150).Out(out var mark),
                ticket.Anchored(Anchor.Bottom, 0, 28)
            )
            .ClickedAsAWhole(place, buy, requirement.m_button)
            .With(
                new ShopItemView
                {
                    BuyButton = buy,
                    PlaceButton = place,
                    m_buyButtonText = buyText,
                    m_reqViewContainer = prices,
                    m_materials = materials,
                    m_materialsLine = materialsLine,
                    m_holdings = holdings,
                    m_reqTextBox = requirement,
                    m_storedBuildingAmountText = stored,
                    m_backgroundImage = background,
                    m_shopItemText = name,
                    m_shopItemImage = picture,
                    m_shopItemLimitContainer = limitFact,
                    m_shopItemLimitText = limit,
                    m_plot = plot,
                    m_padlockIcon = padlock,
                    m_notificationImage = mark,
                    m_notificationText = markText,
                    m_appealGivenText = appeal,
                    m_appealGivenContainer = appealFact,
                    m_timerBar = timer,
                    m_tooltipShower = tooltip,
                }
            );
    }

    private static Node Fact(string icon, out Label text) =>
        Kit.Row(Kit.Icon(icon, 38), Kit.Text(Theme.Heading with { Size = 28 }, out text)).Gap(4);
}
