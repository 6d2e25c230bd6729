using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Shop;

/// <summary>The way into the store. During a visit it stays shut.</summary>
internal sealed class InAppShop(ScreenManager screenManager, IFriendMode friendMode) : IInAppShop
{
    public void Open() => Open(IAPStoreProduct.HARD_CURRENCY_GROUP);

    public void Open(string storeGroup)
    {
        if (friendMode.IsFriendMode)
            return;
        var store = screenManager.GetScreen<IAPScreen>();
        store.Show(new IAPScreenController(), () => store.ScrollToGroup(storeGroup));
    }
}
