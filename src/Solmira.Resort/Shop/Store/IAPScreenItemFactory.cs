using Solmira.Resort.Shop.Store.Cards;

namespace Solmira.Resort.Shop.Store;

/// <summary>Makes the cards of the common panels, and remembers them by store group.</summary>
internal sealed class IAPScreenItemFactory(Container container, AssetService assets)
{
    private readonly Dictionary<string, List<IAPScreenItemBase>> m_cards = [];

    public IAPScreenItemBase? GetIAPScreenItem(string iapGroup, Node parent)
    {
        if (assets.GetIAPScreenItemBase(iapGroup) is not { } template)
        {
            Log.Error($"[IAPScreenItemFactory] There is no card for the store group \"{iapGroup}\".");
            return null;
        }
        var card = container.Instantiate<IAPScreenItemBase>(template(), parent);
        m_cards[iapGroup] = [.. m_cards.GetValueOrDefault(iapGroup, []), card];
        return card;
    }

    public void DeleteGroup(string iapGroup)
    {
        if (m_cards.Remove(iapGroup, out var cards))
            cards.ForEach(card => card.Node.Destroy());
    }
}
