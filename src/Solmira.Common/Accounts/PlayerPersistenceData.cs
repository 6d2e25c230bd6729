/*
 * Sums up a save by its player and two levels, which are looked up by name among the save's
 * attributes.
 */
using Corvane.Models.Entities;

namespace Solmira.Common.Accounts;

/// <summary>Enough of a player's save for a person to recognise it.</summary>
public readonly record struct PlayerPersistenceData(Player? Player, int PlayerLevel, int ResortLevel)
{
    public PlayerPersistenceData(Player? player, IEnumerable<AttributeItem>? attributes)
        : this(player, Level(attributes, "current_level"), Level(attributes, "current_resort_level")) { }

    /// <summary>
    /// A missing list or attribute gives level 1.
    /// </summary>
    private static int Level(IEnumerable<AttributeItem>? attributes, string name) =>
        (int)(attributes?.FirstOrDefault(attribute => attribute.Name == name)?.Value ?? 1);
}
