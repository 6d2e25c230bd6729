using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>A stage from its first banner to its retry, the first-encounter cards, the arenas, and crowded melees.</summary>
internal sealed class RoundPages : IGallerySection
{
    private static readonly Piece[] s_team = [new("glof", 3, 2), new("fenna", 1, 1), new("pemba", 1, 3)];

    public IEnumerable<GalleryPage> Pages() =>
        [
            GalleryPage.Tour("rounds/first", FirstStage),
            GalleryPage.Tour("rounds/boss", BossStage),
            GalleryPage.Tour("rounds/volcano", LastStage),
            GalleryPage.Tour("rounds/places", Places),
            GalleryPage.Tour("rounds/ending", Ending),
            GalleryPage.Tour("rounds/melee-grove", (game, shoot) => Melee(game, shoot, "stage_fp_04", round: 3)),
            GalleryPage.Tour("rounds/melee-bridge", (game, shoot) => Melee(game, shoot, "stage_fp_05", round: 4)),
            GalleryPage.Tour("rounds/melee-ruins", (game, shoot) => Melee(game, shoot, "stage_fp_07", round: 2)),
            GalleryPage.Tour("rounds/melee-volcano", (game, shoot) => Melee(game, shoot, "stage_fp_10", round: 5)),
            GalleryPage.Game("rounds/cards", Cards),
            GalleryPage.Tour("rounds/klak-falls", (game, shoot) => BossFalls(game, shoot, "boss_klak", "stage_fp_05")),
            GalleryPage.Tour(
                "rounds/cindermaw-falls",
                (game, shoot) => BossFalls(game, shoot, "boss_cindermaw", "stage_fp_10")
            ),
        ];

    private static void FirstStage(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.StartStage("stage_fp_01");
        game.Wait(1);
        shoot("banner");
        ShootCard(game, shoot, "enemy-card");
        game.UntilPreparation();
        game.Buy("glof", 3, 2);
        game.Wait(1.5);
        shoot("preparation");
        game.Ready();
        game.Wait(4);
        shoot("fight");
        game.Tap("Pause");
        game.Wait(0.5);
        shoot("pause");
        game.Tap("Resume");
        game.FinishRound();
        game.Wait(1.2);
        shoot("second-round");
    }

    private static void BossStage(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.SetUpFight(
            new FightPlan(s_team, [new("boss_klak", 5, 2), new("slinger", 7, 1)])
            {
                StageKey = "stage_fp_05",
                Rounds = 3,
                Duration = 6,
            }
        );
        game.Ready();
        game.Wait(4);
        shoot("last-seconds");
        game.FinishRound();
        game.Tap("Retry");
        game.UntilState<InitializeState>();
        game.Wait(1.2);
        shoot("retry-banner");
    }

    private static void LastStage(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.SetDeck("glof", "fenna", "pemba", "skulk", "arcila");
        game.StartStage(
            new FightPlan([], [new("boss_cindermaw", 6, 2)])
            {
                StageKey = "stage_fp_10",
                Rounds = 5,
                Modifiers = [new("Bomb", 4, 1)],
            }.ToStage()
        );
        ShootCard(game, shoot, "boss-card");
        ShootCard(game, shoot, "modifier-card");
        game.UntilPreparation();
        game.Wait(1.5);
        shoot("preparation");
    }

    /// <summary>One hero has fallen, and one is ready for the ultimate.</summary>
    private static void Cards(GameDriver game)
    {
        game.Load();
        game.SetUpFight(new FightPlan(s_team, [new("tusker", 7, 2)]));
        game.Ready();
        game.Wait(1.5);
        game.Unit("glof").DecreaseCurrentStats(Stats.Health, 10_000);
        game.Wait(1);
        game.Unit("pemba").AddCurrentStats(Stats.Energy, 1000);
        game.Wait(0.8);
    }

    /// <summary>The fall that decides a round, up to the finish screen.</summary>
    private static void BossFalls(GameDriver game, Action<string> shoot, string boss, string stageKey)
    {
        game.Load();
        game.SetUpFight(new FightPlan(s_team, [new(boss, 5, 2)]) { StageKey = stageKey, EnemyHealth = 0.3f });
        game.Ready();
        game.Until(() => game.Unit(boss).IsProcessingDeath);
        for (var i = 1; i <= 12; i++)
        {
            game.Wait(0.5);
            shoot($"{i:00}");
        }
    }

    /// <summary>Each stage's own place, before the fight and during it.</summary>
    private static void Places(GameDriver game, Action<string> shoot)
    {
        game.Load();
        foreach (var stage in game.Resolve<StageManager>().GetStages())
        {
            var key = stage.StageData.Key;
            game.SetUpFight(new FightPlan(s_team, [new("grunt", 5, 1), new("slinger", 6, 3)]) { StageKey = key });
            game.Wait(1.5);
            shoot($"{key[^2..]}-preparation");
            game.Ready();
            game.Wait(1.5);
            shoot($"{key[^2..]}-fight");
            game.FinishRound();
        }
    }

    /// <summary>From the last victory through the ending to an island where it is summer again.</summary>
    private static void Ending(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.ClearStages(9);
        game.StartStage("stage_fp_10");
        game.DecideStage(isWon: true);
        game.Wait(1.5);
        shoot("victory");
        game.Visit("NextStage");
        game.Until("Click to continue");
        shoot("cinematic");
        game.Until(() => !game.FollowStory());
        game.Wait(1);
        shoot("map");
    }

    private static void Melee(GameDriver game, Action<string> shoot, string stageKey, int round)
    {
        game.Load();
        var cells = game.Resolve<StageManager>().GetStage(stageKey)!.StageData.BattleCellDatas;
        Piece[] team =
        [
            new("glof", 3, 2),
            new("marlo", 3, 1),
            new("skulk", 3, 3),
            new("pemba", 2, 2),
            new("fenna", 1, 1),
        ];
        game.SetUpFight(
            new FightPlan(team, All(BattleNodeType.BattleEnemy))
            {
                StageKey = stageKey,
                Modifiers = All(BattleNodeType.BattleEffect),
                EnemyHealth = 2,
            }
        );
        game.Wait(1.5);
        shoot("preparation");
        game.Ready();
        for (var second = 3; second <= 12; second += 3)
        {
            game.Wait(3);
            shoot($"{second:00}");
        }

        Piece[] All(BattleNodeType type) =>
            [
                .. cells
                    .Where(cell => cell.Round == round && cell.Type == type)
                    .Select(cell => new Piece(cell.Key, cell.Index[0], cell.Index[1])),
            ];
    }

    private static void ShootCard(GameDriver game, Action<string> shoot, string name)
    {
        game.Until("Got it");
        game.Wait(0.6);
        shoot(name);
        game.Tap("Got it");
        game.Wait(0.4);
    }
}
