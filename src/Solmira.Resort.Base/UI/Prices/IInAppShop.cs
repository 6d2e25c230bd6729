namespace Solmira.Resort.UI.Prices;

/// <summary>Where every feature sends a player who has too little money.</summary>
internal interface IInAppShop
{
    /// <summary>At its first panel.</summary>
    void Open();

    /// <summary>At the panel of a group.</summary>
    void Open(string storeGroup);
}
