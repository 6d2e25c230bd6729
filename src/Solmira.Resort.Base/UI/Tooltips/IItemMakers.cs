namespace Solmira.Resort.UI.Tooltips;

/// <summary>Knows in which building a thing is made.</summary>
internal interface IItemMakers
{
    /// <summary>The building's name, and where it stands from here; null for what the player gets in other ways.</summary>
    string? MakerOf(IItem item);
}
