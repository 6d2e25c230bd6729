using Solmira.Campaign.Battle.Feedback;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Heroes;

namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

/// <summary>Says by what a round was lost: what the player can change first, or else who did the harm.</summary>
internal static class DefeatReview
{
    public static string Describe(I18N i18N, in BattleInfo info, List<PlayerBattleUnitData> deck)
    {
        var (team, mana, round) = (info.PlayerTeam, info.CurrentMana, info.RoundSettings.RoundIndex);
        if (team.AliveUnits().Count > 0)
            return i18N.Get("finish.lost.time", round);
        if (deck.Exists(hero => PriceOfNextStar(hero, team) <= mana))
            return i18N.Get("finish.lost.mana", round, mana);
        if (team.TrueForAll(static unit => unit.CurrentMergeStatsData.Range > 1))
            return i18N.Get("finish.lost.front", round);
        return HardestHitter(info.EnemyTeam) is { } enemy && !HintBlamesOthers(i18N, info, enemy)
            ? i18N.Get("finish.lost.enemy", round, i18N.GetCharacterName(enemy))
            : i18N.Get("finish.lost", round);
    }

    /// <summary>The round's hint stands on the same page, and the two must not warn of different enemies.</summary>
    private static bool HintBlamesOthers(I18N i18N, in BattleInfo info, BattleUnitData enemy)
    {
        var hint = BattleTooltipService.AdviceAfter(info, i18N);
        return !Names(enemy) && info.EnemyTeam.Exists(other => Names(other.BattleUnitData));

        bool Names(BattleUnitData kind) =>
            hint.Contains(i18N.GetCharacterName(kind), StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>The first star is the hero itself. Null when there is none left to buy.</summary>
    private static int? PriceOfNextStar(PlayerBattleUnitData hero, List<BattleUnit> team)
    {
        var stars = team.Find(unit => unit.BattleUnitData.Key == hero.Key)?.CurrentMergeStatsData.MergeLevel ?? 0;
        return stars < hero.ManaCost.Length ? BattleManaManager.CostAt(hero, stars) : null;
    }

    /// <summary>The kind of enemy that dealt the most in all. Null when no enemy dealt any damage.</summary>
    private static BattleUnitData? HardestHitter(List<BattleUnit> enemies) =>
        enemies
            .GroupBy(static enemy => enemy.BattleUnitData, BattleUnitExtensions.DamageDealt)
            .Where(static kind => kind.Sum() > 0)
            .MaxBy(static kind => kind.Sum())
            ?.Key;
}
