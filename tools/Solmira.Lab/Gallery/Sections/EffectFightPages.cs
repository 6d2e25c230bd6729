using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Views;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>Effects where they belong: each spell as it falls, lands and fades, the numbers, the heroes' ultimates and a crowded fight.</summary>
internal sealed class EffectFightPages : IGallerySection
{
    private static readonly FightPlan s_plan = new(
        [
            new("glof", 3, 1),
            new("marlo", 3, 3),
            new("fenna", 1, 2),
            new("pemba", 1, 1),
            new("arcila", 0, 3),
            new("solenne", 3, 2),
            new("oru", 1, 4),
            new("skulk", 2, 0),
        ],
        [
            new("grunt", 5, 1),
            new("grunt", 5, 2),
            new("tusker", 5, 3),
            new("boss_klak", 6, 2),
            new("mender", 7, 1),
            new("hexer", 7, 3),
            new("bomber", 5, 0),
            new("drummer", 7, 4),
        ]
    )
    {
        EnemyHealth = 3,
    };

    public IEnumerable<GalleryPage> Pages() =>
        [
            Spell("fireball", 5, 2, 0.4, 0.66, 1.1),
            Spell("heal", 1, 2, 0.1, 0.35, 0.7),
            Spell("bolt", 4, 2, 0.08, 0.24, 0.6),
            Spell("shield", 1, 2, 0.15, 0.4, 1.2),
            Spell("frost", 5, 2, 0.2, 0.55, 1.6),
            Spell("quake", 5, 2, 0.3, 0.6, 1.2),
            GalleryPage.Game("effects/numbers", Numbers),
            GalleryPage.Tour("effects/ultimate", Ultimates),
            GalleryPage.Tour("effects/ultimate-again", SecondUltimate),
            GalleryPage.Tour("effects/fight", Fight),
            GalleryPage.Tour("effects/at-once", SpellsAtOnce),
        ];

    private static GalleryPage Spell(string key, int x, int y, params double[] moments) =>
        GalleryPage.Tour(
            $"effects/spell-{key}",
            (game, shoot) =>
            {
                Begin(game);
                Cast(game, key, x, y);
                for (var i = 0; i < moments.Length; i++)
                {
                    game.Wait(moments[i] - (i == 0 ? 0 : moments[i - 1]));
                    shoot($"{i + 1}");
                }
            }
        );

    private static void Numbers(GameDriver game)
    {
        string[] views = ["Hit", "Crit", "Block", "Heal", "Burn", "Poison", "Fireball"];
        game.Load();
        game.SetUpFight(new([], [.. views.Select((_, i) => new Piece("grunt", 1 + i, 1 + i % 2 * 2))]));
        game.Wait(1);
        foreach (var (view, unit) in views.Zip(game.Units.AllUnits))
            game.Resolve<BattleVFXService>().ShowFeedback(view, unit, 48, Stats.Health, 0, false);
        game.Wait(0.25);
    }

    /// <summary>Each in a fight of its own, since only the first is staged in full.</summary>
    private static void Ultimates(GameDriver game, Action<string> shoot)
    {
        game.Load();
        foreach (var key in s_plan.Heroes.Select(piece => piece.Key))
        {
            game.SetUpFight(s_plan with { EnemyHealth = 50, EnemyAttack = 0.01f });
            game.Ready();
            game.Wait(2);
            var hero = game.Unit(key);
            hero.AddCurrentStats(Stats.Energy, 1000);
            game.Until(() => hero.BattleUnitView.IsInSpotlight);
            game.Wait(1.2);
            shoot(key);
            game.Units.Enemies.ForEach(enemy => enemy.Fell());
            game.FinishRound();
        }
    }

    /// <summary>One that was seen before is over in a moment, but has the same dark, light and crest.</summary>
    private static void SecondUltimate(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.SetUpFight(s_plan with { Heroes = [new("pemba", 1, 1)], EnemyHealth = 50, EnemyAttack = 0.01f });
        game.Ready();
        game.Wait(2);
        var hero = game.Unit("pemba");
        Cast();
        game.Until(() => !hero.BattleUnitView.IsInSpotlight);
        game.Wait(6.5);
        Cast();
        for (var i = 1; i <= 6; i++)
        {
            game.Wait(0.12);
            shoot($"{i}");
        }

        void Cast()
        {
            hero.AddCurrentStats(Stats.Energy, 1000);
            game.Until(() => hero.BattleUnitView.IsInSpotlight);
        }
    }

    private static void Fight(GameDriver game, Action<string> shoot)
    {
        Begin(game);
        for (var i = 1; i <= 3; i++)
        {
            game.Wait(2.1);
            shoot($"{i}");
        }
    }

    /// <summary>Whose fighter is whose must stay plain, whatever is cast; and so must a boss's crew before the fight.</summary>
    private static void SpellsAtOnce(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.SetUpFight(s_plan with { EnemyHealth = 20 });
        game.Wait(1);
        shoot("plan");
        game.Ready();
        game.Wait(2.5);
        foreach (var key in (string[])["shield", "frost", "fireball", "quake"])
        {
            Cast(game, key, 5, 2);
            game.Wait(0.35);
            shoot(key);
        }
    }

    private static void Cast(GameDriver game, string key, int x, int y)
    {
        var spell = game.Resolve<PlayerSkillsDataManager>().GetSkillData(key);
        var spells = game.Resolve<PlayerSkillsManager>();
        spells.RegisterSkill(spell, isReady: true);
        spells.ExecutePlayerSkill(spell, game.Grid.GetNodeByIndex(new Int2(x, y))!);
    }

    private static void Begin(GameDriver game)
    {
        game.Load();
        game.SetUpFight(s_plan);
        game.Wait(1);
        game.Ready();
    }
}
