using Solmira.Resort.Shop.Store;

namespace Solmira.Resort.Shop;

/// <summary>Where every feature sends a player who has too few gems. During a visit it stays shut.</summary>
internal sealed class InAppShop(ScreenManager screenManager, IFriendMode friendMode)
{
    public void Open()
    {
        if (!friendMode.IsFriendMode)
            screenManager.GetScreen<IAPScreen>().Show(new IAPScreenController());
    }
}
