namespace Solmira.Resort.Trade.Dealer;

/// <summary>Tells the dealer which finds of the ruins to trade in. So far there are none.</summary>
internal interface IRuinsGoods
{
    bool IsRuinsUnlocked();

    List<IItem> GetAvailableRuinsItems();
}
