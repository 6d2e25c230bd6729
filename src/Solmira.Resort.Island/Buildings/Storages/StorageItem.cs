/*
 * Shows one item's stack as a crate that can be tapped, and opens the sale pop-up from it. The
 * nested Factory hands out crates from a pool and calls Construct, which must run before a tap
 * because OpenPopUp reads the item and amount that it stores.
 */
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Buildings.Storages;

/// <summary>A crate with the player's whole stack of one item. A tap offers to sell from it.</summary>
internal sealed class StorageItem : Component
{
    internal required ItemView m_itemView;
    internal required Button m_button;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    /// <summary>
    /// Read once in Construct and handed to the pop-up as the amount held. It follows the stock
    /// only when the crate is constructed again, as StorageScreen does on each reload.
    /// </summary>
    private int m_amount;

    /// <summary>Its room on a shelf, with the board that it stands on.</summary>
    public static Vector2 Size => new(160, 190);
    public IItem Item { get; private set; } = null!;

    public static Node Template()
    {
        var crate = Kit.Stack(
                Kit.Picture(StorageArt.CRATE_BACK).Anchored(Anchor.Bottom, 22),
                Kit.Icon(out var icon, 116).Anchored(Anchor.Top, 8),
                Kit.Picture(StorageArt.CRATE_FRONT).Anchored(Anchor.Bottom, 22),
                Kit.Tag(out var amount).AtLeast(76).Anchored(Anchor.Bottom, 30)
            )
            .Sized(Size.X, Size.Y);
        return Kit.Tappable(out var button, ItemView.Template(new CellFace(crate, icon, amount)).Out(out ItemView view))
            .With(new StorageItem { m_itemView = view, m_button = button });
    }

    public void Construct(int itemId)
    {
        (Item, m_amount) = (m_itemManager.GetItem(itemId), m_storageManager.GetItemAmount(itemId));
        Node.Name = Item.Key;
        m_itemView.Construct(Item, $"x{m_amount:N0}");
    }

    protected override void OnCreate() => m_button.Clicked += OpenPopUp;

    /// <summary>
    /// An item type without a storage gets a modifier of 0, which makes the pop-up's price 0 for
    /// whatever quantity.
    /// </summary>
    private void OpenPopUp() =>
        m_screenManager
            .GetScreen<StorageItemPopUpScreen>()
            .Show(new(Item, m_amount, m_storageManager.GetStorage(Item.ItemType)?.ModifierPrice ?? 0));

    /// <summary>Puts a crate last under the parent, reusing one that has been deactivated.</summary>
    public sealed class Factory : TavishFactory<Node, int, StorageItem>
    {
        private readonly List<StorageItem> m_pool = [];

        protected override StorageItem OnCreate(Node parent, int itemId)
        {
            // A crate is free once its node is inactive, so whoever is done with one only has to
            // deactivate it. Crates that no longer exist are passed over.
            var cell = m_pool.Find(pooled => pooled.Exists() && !pooled.Node.IsActiveSelf);
            if (cell is null)
                m_pool.Add(cell = Container.Instantiate<StorageItem>(Template(), parent));
            cell.Node.SetParent(parent);
            // A reused crate may still have its old place among its siblings. Moving it last keeps
            // the grid in the order of the Create calls.
            cell.Node.MoveToFront();
            cell.Node.SetActive(true);
            cell.Construct(itemId);
            return cell;
        }
    }
}
