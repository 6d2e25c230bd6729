namespace Solmira.Resort.UI.Prices;

/// <summary>Where every feature sends a player who has too little money.</summary>
internal interface IInAppShop
{
    /// <summary>At its first panel.</summary>
    void Open();

    /// <summary>At what lies there for free, or else at the panel of a group.</summary>
    void Open(string storeGroup);
}
