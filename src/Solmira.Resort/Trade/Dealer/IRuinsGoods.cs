namespace Solmira.Resort.Trade.Dealer;

/// <summary>What the dealer may offer from the ruins.</summary>
internal interface IRuinsGoods
{
    bool IsRuinsUnlocked();

    List<IItem> GetAvailableRuinsItems();
}
