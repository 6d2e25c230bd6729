using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Brings a unit of the enemy table onto a free cell beside the defender, to fight for the attacker's team.</summary>
internal sealed class SummonBattleEffect(EffectCast cast) : BaseBattleEffect(cast)
{
    public override Stats AffectedStatsType => Stats.None;
    public override bool NeedsAttacker => true;

    private string UnitKey => Data.BaseValue;

    protected override void ApplyEffect()
    {
        ShowVFX(Defender, 0);
        if (Services.Units.GetEnemyUnitDataByKey(UnitKey) is not { } record)
            Log.Error($"Skill {Data.Key} summons the unknown unit {UnitKey}");
        else if (GetNodeToSummon() is not { } cell)
            Log.Error($"Cant Find a node to spawn: {UnitKey}");
        else
            Summon(record, cell);
    }

    private BattleGridNode? GetNodeToSummon()
    {
        if (CellOf(Defender) is not { } center)
            return null;
        return Services.Grid.FindNode(center.Index + new Int2(1, 0)) is { } right && right.IsAvailable()
            ? right
            : Services.Grid.CellsCloseTo(center).FirstOrDefault(cell => cell.IsAvailable());
    }

    private void Summon(BattleUnitData record, BattleGridNode cell)
    {
        if (Services.Units.SpawnUnitToBattle(record, Caster.UnitType, cell) is not { } summon)
            return;
        summon.InitialGridNode = cell;
        summon.Conditions.Add(UnitConditions.Summoned);
        summon.SetReadyToBattle(true, "");
    }
}
