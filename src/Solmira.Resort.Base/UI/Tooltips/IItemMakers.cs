namespace Solmira.Resort.UI.Tooltips;

/// <summary>Knows in which building a thing is made.</summary>
internal interface IItemMakers
{
    /// <summary>Such as "from the Greenhouse, close by" or how many wait there; null for what the player gets in other ways.</summary>
    string? MakerOf(IItem item);
}
