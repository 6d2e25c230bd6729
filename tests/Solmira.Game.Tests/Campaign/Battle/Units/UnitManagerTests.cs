using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Units.Hud;
using Solmira.Campaign.Battle.Units.Targets;
using static Solmira.Campaign.Battle.Units.TargetFinderEnum;

namespace Solmira.Game.Tests.Campaign.Battle.Units;

public sealed class UnitManagerTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void FindersChooseAndRefineInOrder()
    {
        // The grunt and the imp are equally near; the slinger is walled into its corner.
        m_game.SetUpFight(
            new(
                [new("glof", 2, 2), new("fenna", 0, 0)],
                [new("grunt", 4, 1), new("nutkin_mini", 4, 3), new("slinger", 7, 0), new("hexer", 6, 3)]
            )
            {
                Modifiers = [new("Rock", 6, 0), new("Rock", 6, 1), new("Rock", 7, 1)],
            }
        );
        m_game.Unit("hexer").CurrentStats.SetStats(Stats.Health, m_game.Unit("glof").GetCurrentStat(Stats.Health));
        (TargetFinderEnum[] Finders, string Target)[] cases =
        [
            ([ClosestEnemy], "grunt"),
            ([ClosestEnemy, LowestHPEnemy], "nutkin_mini"),
            ([FarthestEnemy, ClosestEnemy], "slinger"),
            ([LowestHPAlly], "fenna"),
            ([LowestHP], "nutkin_mini"),
            ([HighestHP], "glof"),
        ];

        var targets = m_game.Resolve<TargetManager>();
        Assert.Equal(
            cases.Select(entry => entry.Target),
            cases.Select(entry => targets.GetTarget(entry.Finders, m_game.Unit("glof"))!.BattleUnitData.Key)
        );

        m_game.Unit("nutkin_mini").CurrentStats.SetStats(Stats.Health, 0);
        Assert.Same(m_game.Unit("slinger"), targets.GetTarget([LowestHPAlly], m_game.Unit("grunt")));
    }

    [Fact]
    public void AHeroSpawnsAtItsLevelMergesToItsLastStarAndSwapsStartCells()
    {
        m_game.UnlockHeroes("fenna");
        m_game.Resolve<BattleUnitLevel>().SaveCharacterLevel("fenna", 3);
        m_game.SetUpFight(new([new("glof", 2, 2), new("fenna", 0, 0)], [new("grunt", 7, 2)]));
        var (units, guard, archer) = (m_game.Units, m_game.Unit("glof"), m_game.Unit("fenna"));

        for (var merge = 0; merge < 5; merge++)
            units.MergeUnit(archer.BattleUnitData);
        units.SwapUnitNodes(guard, archer);

        Assert.Equal((3, 3), (archer.CurrentMergeStatsData.Level, archer.CurrentMergeStatsData.MergeLevel));
        Assert.Equal(3, archer.Node.FindInChildren<UnitStarsView>()!.Quantity);
        Assert.True(units.IsUnitOnMaxMergeLevel("fenna", BattleUnitType.Ally));
        Assert.False(units.IsUnitOnMaxMergeLevel("glof", BattleUnitType.Ally));
        Assert.Equal((new Int2(0, 0), new Int2(2, 2)), (guard.InitialGridNode!.Index, archer.InitialGridNode!.Index));
        Assert.Same(archer, archer.InitialGridNode.NodeUnit);
    }

    [Fact]
    public void AKindKeepsItsIconUntilThatIsRemovedAndAnUnknownStateGetsTheDefault()
    {
        var (icons, assets) = (m_game.Resolve<IconDictionary>(), m_game.Resolve<AssetService>());
        icons.AddIcon(IconEffectType.Stun, "icons/star");
        icons.RemoveIcon(IconEffectType.Burn);
        icons.AddIcon(IconEffectType.Burn, "icons/fire");
        icons.RemoveIcon(IconEffectType.Mark);
        icons.Initialize();

        Assert.Equal("status/stun", icons.GetIcon(IconEffectType.Stun)?.Sprite);
        Assert.Equal("icons/fire", icons.GetIcon(IconEffectType.Burn)?.Sprite);
        Assert.Null(icons.GetIcon(IconEffectType.Mark));
        Assert.Equal("Icon_Stun", assets.GetStageIconPrefab("Stun")!().Name);
        Assert.Equal("Icon_None", assets.GetStageIconPrefab("Sleepy")!().Name);
    }

    [Fact]
    public void AFullIconRowDropsItsLowestKind()
    {
        m_game.SetUpFight(new([], [new("grunt", 7, 2)]));
        var row = m_game.Unit("grunt").Node.FindInChildren<EffectIconManager>()!;

        foreach (
            var (type, value) in new[]
            {
                ("Burn", "5"),
                ("Stun", "0"),
                ("Burn", "9"),
                ("Mark", "0"),
                ("SpeedModifier", "-1"),
                ("AttackModifier", "5"),
            }
        )
            row.UpdateIcons(EffectIconManager.GetIconEffectType(type, 3, value), 3);

        Assert.Equal(
            [IconEffectType.MovementSpeedDebuff, IconEffectType.AttackBuff],
            row.ActiveIcons.Select(icon => icon.EffectType)
        );
    }
}
