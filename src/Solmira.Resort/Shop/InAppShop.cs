using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Shop;

/// <summary>The way into the store. During a visit it stays shut.</summary>
internal sealed class InAppShop(ScreenManager screenManager, IFriendMode friendMode) : IInAppShop
{
    private IAPScreen Store => screenManager.GetScreen<IAPScreen>();

    public void Open() => Open(IAPStoreProduct.HARD_CURRENCY_GROUP);

    public void Open(string storeGroup)
    {
        if (!friendMode.IsFriendMode)
            Store.Show(new IAPScreenController(), () => Store.ScrollToGroup(storeGroup));
    }
}
