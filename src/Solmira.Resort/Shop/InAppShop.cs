using Solmira.Resort.Shop.Store;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Shop;

/// <summary>The way into the store. During a visit it stays shut.</summary>
internal sealed class InAppShop(ScreenManager screenManager, IFriendMode friendMode) : IInAppShop
{
    private IAPScreen Store => screenManager.GetScreen<IAPScreen>();

    public void Open() => Open(onShown: null);

    public void Open(string storeGroup) => Open(() => Store.ScrollToGiftOr(storeGroup));

    private void Open(Action? onShown)
    {
        if (!friendMode.IsFriendMode)
            Store.Show(new IAPScreenController(), onShown);
    }
}
