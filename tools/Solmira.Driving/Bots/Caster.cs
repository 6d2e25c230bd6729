using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Driving.Bots;

/// <summary>Casts a spell that is ready when it would do some good, and no faster than a person would.</summary>
internal sealed class Caster(GameDriver game, Hand hand, Habits habits)
{
    private const float HURT = 0.6f;

    private double m_nextCast;

    public void Cast()
    {
        if (Time.UnscaledNow < m_nextCast || game.Units.Enemies.AliveUnits().Count == 0)
            return;
        foreach (var spell in game.Resolve<DeckService>().PlayerSkillDeck.Select(spell => spell.data))
        {
            var button = game.Resolve<PlayerSkillUIController>().GetPlayerSkillView(spell.Key);
            if (button is not { CurrentState: PlayerSkillUIItem.State.Interactable } || Aim(spell) is not { } cell)
                continue;
            hand.Drag(button, cell);
            m_nextCast = Time.UnscaledNow + habits.SecondsBetweenCasts;
            return;
        }
    }

    private BattleGridNode? Aim(PlayerSkillsData spell) =>
        spell.AffectedAreaType == AffectAreaType.SingleTarget
            ? game.Grid.GetNodeByUnit(
                game.Units.Allies.AliveUnits().Where(hero => HealthLeft(hero) < HURT).MinBy(HealthLeft)
            )
            : game
                .Grid.GetNodesByUnits(game.Units.Enemies.AliveUnits())
                .OfType<BattleGridNode>()
                .MaxBy(cell => EnemiesReached(spell, cell));

    private int EnemiesReached(PlayerSkillsData spell, BattleGridNode aim) =>
        game.Resolve<AffectedAreaService>()
            .GetAffectedNodes(spell.AffectedAreaType, aim, 1)
            .Count(cell => cell.NodeUnit is { UnitType: BattleUnitType.Enemy, IsAlive: true });

    private static float HealthLeft(BattleUnit unit) =>
        unit.GetCurrentStat(Stats.Health) / unit.CurrentMergeStatsData.Health;
}
