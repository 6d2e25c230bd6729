namespace Solmira.Driving.Bots;

/// <summary>How a bot plays.</summary>
internal enum Style
{
    Good,
    Careless,

    /// <summary>In the campaign alone: places and casts as an unhurried newcomer would.</summary>
    Middling,

    /// <summary>In the campaign alone: has one cheap hero, and trusts in spells.</summary>
    Lone,

    /// <summary>In the resort alone: knows no more than the quests say.</summary>
    Newcomer,
}
