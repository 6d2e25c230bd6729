using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Effects.Projectiles;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>Every projectile in flight, and the skills that move a unit or bring a new one.</summary>
internal sealed class SkillPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            GalleryPage.Tour("skills/projectiles", Projectiles),
            Special("fenna", seconds: 0.3),
            Special("marlo", seconds: 0.6),
            Special("skulk", seconds: 0.3),
            Special("oru", seconds: 0.3, withFallenAlly: true),
        ];

    private static void Projectiles(GameDriver game, Action<string> shoot)
    {
        game.Load();
        var rows = Enumerable.Range(0, 5).ToList();
        game.SetUpFight(
            new FightPlan(
                [.. rows.Select(y => new Piece("fenna", 0, y))],
                [.. rows.Select(y => new Piece("grunt", 7, y))]
            )
        );
        game.Ready();
        game.Units.SetUnitsReadyToBattle(false);
        game.Resolve<BattleGridNavigationService>().Clear();
        foreach (var keys in ProjectileTemplates.Keys.Chunk(rows.Count))
        {
            foreach (var (row, key) in keys.Index())
            {
                var record = new BattleEffectsData
                {
                    Type = "Damage",
                    ProjectileResource = key,
                    IsProjectileVisible = true,
                };
                game.Resolve<BattleEffectsManager>()
                    .ExecuteEffect(record, game.Units.Allies[row], game.Units.Enemies[row], default, 0);
            }
            game.Wait(0.6);
            shoot(keys[0]);
            game.Wait(2);
        }
    }

    private static GalleryPage Special(string hero, double seconds, bool withFallenAlly = false) =>
        GalleryPage.Game(
            $"skills/{hero}",
            game =>
            {
                game.Load();
                Piece[] enemies = [new("grunt", 6, 2), new("grunt", 7, 2), new("slinger", 7, 0)];
                game.SetUpFight(new FightPlan([new(hero, 0, 2), new("glof", 0, 4)], enemies) { EnemyHealth = 5 });
                game.Ready();
                if (withFallenAlly)
                    game.Unit("glof").CurrentStats.SetStats(Stats.Health, 0);
                game.Until(() =>
                    game.Unit(hero).Statistics.GetStatistic(BattleUnitStatistics.Info.SpecialSkillActivations) > 0
                );
                game.Wait(seconds);
            }
        );
}
