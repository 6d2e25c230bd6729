namespace Solmira.Campaign.Battle.Grid;

/// <summary>The keys by which stages name grid modifiers, and those of the skills that the modifiers run.</summary>
internal static class GridModifierKeys
{
    public const string BOMB = "Bomb";
    public const string BURNING_GROUND = "BurningGround";
    public const string ENERGY_BOOST = "EnergyBoost";
    public const string ROCK = "Rock";

    /// <summary>Followed by one of <see cref="TELEPORT_LETTERS"/>, which names the pair.</summary>
    public const string TELEPORT_ORIGIN = "TeleportOrigin_";

    /// <inheritdoc cref="TELEPORT_ORIGIN"/>
    public const string TELEPORT_DESTINATION = "TeleportDestination_";
    public const string TELEPORT_LETTERS = "ABC";

    public const string BOMB_SKILL = "grid_bomb";
    public const string BURN_SKILL = "grid_burn_effect";
    public const string ENERGY_BOOST_SKILL = "grid_energy_boost";
}
