/*
 * Finds item pictures, first by the item's own resource name and then by a path made from its type
 * and key.
 */
namespace Solmira.Common.Economy.Items;

/// <summary>The pictures of items.</summary>
public static class ItemAssets
{
    extension(AssetService assets)
    {
        /// <summary>The item's icon, in the variant that the suffix names if there is one.</summary>
        public Sprite? GetItemSprite(IItem item, string suffix = "")
        {
            // The plain resource is tried before the suffixed key path, so a missing variant still
            // shows an icon.
            var sprite = string.IsNullOrEmpty(item.Resource)
                ? null
                : assets.GetResourceSprite(item.Resource + suffix) ?? assets.GetResourceSprite(item.Resource);
            return sprite ?? assets.GetSprite(AssetService.GetItemSpritePath(item.Key + suffix, item.ItemType));
        }

        public Sprite? GetCouponByItemIdName(ItemID itemID) =>
            assets.GetSprite(AssetService.GetItemSpritePath(itemID.ToString().ToLowerInvariant(), ItemType.COUPOM));

        // "soft_currency" of type CURRENCY gives "UI/Icons/currency[soft_currency]"; only the type
        // is lower-cased here.
        public static string GetItemSpritePath(string spriteName, ItemType itemType) =>
            $"UI/Icons/{itemType.ToString().ToLowerInvariant()}[{spriteName}]";
    }
}
