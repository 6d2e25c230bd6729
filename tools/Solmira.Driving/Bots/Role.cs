using Solmira.Campaign.Battle.Units;

namespace Solmira.Driving.Bots;

/// <summary>A hero's place in a team, front first.</summary>
internal enum Role
{
    Guard,
    Brawler,
    Shooter,
}

internal static class Roles
{
    extension(PlayerBattleUnitData hero)
    {
        public Role Role =>
            hero.UnitStatsList[0].Range > 1 ? Role.Shooter
            : hero.Category == "guardian" ? Role.Guard
            : Role.Brawler;
    }
}
