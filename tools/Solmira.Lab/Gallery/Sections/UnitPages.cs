using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;
using Solmira.Driving.Stages.Preview;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>The units on the board: their bars, stars and status icons, a leap, a hit, an ultimate, a win.</summary>
internal sealed class UnitPages : IGallerySection
{
    private static readonly FightPlan s_everyone = new(
        [
            new("glof", 3, 2),
            new("fenna", 1, 0),
            new("pemba", 0, 2),
            new("marlo", 3, 0),
            new("arcila", 0, 4),
            new("skulk", 2, 4),
            new("oru", 1, 3),
            new("solenne", 2, 1),
        ],
        [
            new("grunt", 4, 2),
            new("nutkin_mini", 4, 4),
            new("slinger", 7, 0),
            new("tusker", 5, 0),
            new("drummer", 7, 4),
            new("mender", 7, 2),
            new("hexer", 6, 1),
            new("bomber", 4, 1),
            new("boss_klak", 5, 3),
        ]
    );

    private static readonly Status[] s_statuses =
    [
        new("ShieldModifier", "100", "Shield"),
        new("AttackModifier", "10"),
        new("AttackSpeedModifier", "1", "Haste"),
        new("SpeedModifier", "1"),
        new("CurrentHealthModifier", "5", "Heal", Tick: 1),
        new("DamageReductionModifier", "1", "Guard"),
        new("Invincibility", "1", "Invincible"),
        new("Stun", "0", "Stun"),
        new("Poison", "12", "Poison", Tick: 1),
        new("Burn", "18", "Burn", Tick: 1),
        new("AttackModifier", "-10"),
        new("AttackSpeedModifier", "-0.5", "Frost"),
        new("SpeedModifier", "-0.5", "Slow"),
    ];

    public IEnumerable<GalleryPage> Pages() =>
        [
            GalleryPage.Tour("battle/units", ShowUnits),
            GalleryPage.Tour("battle/statuses", ShowStatuses),
            GalleryPage.Tour("battle/victory", ShowVictory),
            GalleryPage.Scene("lab/preview", PreviewScene.Compose),
        ];

    private static void ShowUnits(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.SetUpFight(s_everyone);
        foreach (var key in (string[])["glof", "fenna", "fenna"])
            game.Units.MergeUnit(game.Unit(key).BattleUnitData);
        game.Wait(2);
        shoot("ready");

        game.Ready();
        game.Until(() => game.Resolve<BattleGridNavigationService>().GetLeapProgress(game.Unit("skulk")) > 0.4f);
        shoot("leap");

        game.Wait(2);
        game.Until(() => game.Units.AllUnits.Exists(unit => unit.BattleUnitView.MeshRenderer.OwnLook.Glare > 0));
        shoot("hit");

        game.Until(() => game.Resolve<BattleBehaviour>().IsUnityDoingVFXSpecialOrUltimateSkill, 30);
        game.Wait(0.6);
        shoot("ultimate");
    }

    /// <summary>Every status icon, each brought by its own effect. The last unit has a full row.</summary>
    private static void ShowStatuses(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.SetUpFight(s_everyone);
        var units = game.Units.AllUnits;
        foreach (var (status, unit) in s_statuses.Zip(units))
            Cast(status, unit);
        foreach (var status in s_statuses[..6])
            Cast(status, units[^1]);
        for (var mark = 0; mark < 5; mark++)
            Cast(new("Mark", "0"), units[^2]);
        game.Wait(2.8);
        shoot("all");

        void Cast(Status status, BattleUnit unit) =>
            game.Resolve<BattleEffectsManager>()
                .ExecuteEffect(status.ToRecord(), units[0], unit, BattleEffectContext.SpecialAttack, 0);
    }

    private static void ShowVictory(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.SetUpFight(
            new([new("arcila", 1, 1), new("glof", 3, 2), new("pemba", 1, 3)], [new("grunt", 7, 2)]) { EnemyHealth = 2 }
        );
        game.Ready();
        var foe = game.Unit("grunt");
        game.Until(() => foe.BattleUnitView.ArcilaMarkViewController.MarkCount >= 3, 30);
        game.Wait(0.5);
        shoot("marked");

        game.Until(() => foe.IsDead, 45);
        game.Wait(0.5);
        shoot("celebration");
    }

    private sealed record Status(string Type, string Value, string View = "", int Tick = 0)
    {
        public BattleEffectsData ToRecord() =>
            new()
            {
                Type = Type,
                BaseValue = Value,
                Resource = View,
                Tick = Tick,
                Duration = 10,
                MaxStack = 5,
            };
    }
}
