using Solmira.Common.UI.Tooltips;

namespace Solmira.Common.Economy.Items;

/// <summary>The definition of something that the player can own an amount of.</summary>
public interface IItem : ITooltipSubject
{
    int Id { get; }
    string Key { get; }

    /// <summary>The name of the icon.</summary>
    string Resource { get; }
    string Name { get; }

    string ITooltipSubject.Title => Name;

    /// <summary>The price of one missing unit; at 0 or less, what is missing cannot be bought.</summary>
    float MissingCostHardCurrency { get; }
    ItemRarity ItemRarity { get; }
    ItemType ItemType { get; }
    float BasePrice { get; }
    float BaseXp { get; }

    /// <summary>Worked out by the trading post while the game runs.</summary>
    int TradingPostWeight { get; set; }

    /// <summary>The timed event that the item belongs to, if any.</summary>
    string? EventId { get; }

    /// <summary>The quantity of which a dealer's deal asks a percentage.</summary>
    int DealerMaxAmount { get; }

    /// <summary>The player level from which trade deals may ask for the item.</summary>
    int AlgorithmLevel { get; }

    /// <summary>The name as it stands after a number: "1 Lemon", "2 Lemons".</summary>
    string NameFor(int amount) => Name;
}
