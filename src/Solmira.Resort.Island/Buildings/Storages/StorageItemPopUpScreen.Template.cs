/*
 * Builds the node tree of the sale pop-up: the item on its scales, and beside it the description,
 * the quantity steppers and the sell button. Template collects the parts through out variables
 * while the tree is built, then hands them to the screen component, which fills and switches them
 * each time it is shown.
 */
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Buildings.Storages;

internal sealed partial class StorageItemPopUpScreen
{
    /// <summary>
    /// The quantity row and the price row are kept as nodes of their own, so that OfferSale can
    /// hide either with everything in it. The sell button itself stays, because its text then tells
    /// that the item cannot be sold.
    /// </summary>
    public static Node Template() =>
        ResortKit
            .Popup(
                Kit.Title(out var name),
                Kit.Row(
                        Scales(out var item),
                        Kit.Column(
                                Kit.Body(out var description),
                                Kit.Row(
                                        Stepper("minus", out var less),
                                        Kit.Pill(Kit.Number(out var quantity)).Wide(190),
                                        Stepper("plus", out var more)
                                    )
                                    .Named("Quantity")
                                    .Out(out var quantityRow),
                                Kit.Button(
                                        ButtonStyle.Primary,
                                        out var sell,
                                        Kit.Number(out var sellText),
                                        Kit.Row(Kit.Icon("coin", 58), Kit.Number(out var price))
                                            .Gap(6)
                                            .Out(out var priceRow)
                                    )
                                    .Named("Sell")
                                    .AtLeast(430, 120)
                            )
                            .Gap(32)
                            .Wide(500)
                    )
                    .Gap(36)
            )
            .With(
                new StorageItemPopUpScreen
                {
                    m_nameText = name,
                    m_descriptionText = description,
                    m_itemView = item,
                    m_quantityContainer = quantityRow,
                    m_quantityText = quantity,
                    m_increaseButton = more,
                    m_decreaseButton = less,
                    m_sellButton = sell,
                    m_sellText = sellText,
                    m_priceContainer = priceRow,
                    m_priceText = price,
                    ShouldShowWorld = true,
                }
            );

    /// <summary>
    /// The scales serve as the body of an ordinary item cell. ItemView fills the icon and the tag
    /// when the screen constructs it, so neither is handed out here.
    /// </summary>
    private static Node Scales(out ItemView item)
    {
        var scales = Kit.Framed(
            Kit.Picture(StorageArt.SCALES),
            Kit.Icon(out var icon, 190).Anchored(Anchor.Top, 24),
            Kit.Tag(out var held).Anchored(Anchor.Bottom, 8)
        );
        return ItemView.Template(new CellFace(scales, icon, held)).Out(out item);
    }

    /// <summary>
    /// The plain button is discarded, since the screen listens to the RepeatButton's Stepped event
    /// and bars further steps through its CanStep.
    /// </summary>
    private static Node Stepper(string icon, out RepeatButton stepper) =>
        Kit.IconButton(ButtonStyle.Secondary, icon, out _).With(stepper = new RepeatButton());
}
