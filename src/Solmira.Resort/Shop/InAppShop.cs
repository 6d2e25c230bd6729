using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store;

namespace Solmira.Resort.Shop;

/// <summary>Where every feature sends a player who has too little money. During a visit it stays shut.</summary>
internal sealed class InAppShop(ScreenManager screenManager, IFriendMode friendMode)
{
    /// <summary>At the gems.</summary>
    public void Open() => Open(IAPStoreProduct.HARD_CURRENCY_GROUP);

    public void Open(string storeGroup)
    {
        if (friendMode.IsFriendMode)
            return;
        var store = screenManager.GetScreen<IAPScreen>();
        store.Show(new IAPScreenController(), () => store.ScrollToGroup(storeGroup));
    }
}
