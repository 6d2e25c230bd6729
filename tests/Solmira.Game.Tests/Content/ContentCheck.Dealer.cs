using Solmira.Resort.Trade.Dealer;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckDealer()
    {
        var definitions = files.Table<DrugDealerDefinitionData>("dealerdefinition");
        Require(definitions.Count == 1, "the dealer needs one definition");
        foreach (var dealer in definitions)
        {
            Require(dealer.RefreshTime > 0, "the dealer's market must take time to restock");
            Require(dealer.NewBoxPricesValues.Count > 0, "the dealer's further boxes need a price");
            foreach (var name in dealer.HiringItemTypes)
            {
                Require(Enum.TryParse<ItemType>(name, true, out var type), $"the dealer fetches the unknown {name}");
                foreach (var item in m_items.Where(item => item.ItemType == type))
                    Require(item is { DealerMaxAmount: > 0, BasePrice: > 0 }, $"the dealer cannot offer {item.Key}");
            }
        }
        foreach (var contract in files.Table<DrugDealerHiringData>("dealerhiring"))
            Require(
                contract.HiringTime > 0 && contract.HiringTime % TimeSpan.SecondsPerDay == 0,
                "the dealer's contracts must last whole days"
            );
    }
}
