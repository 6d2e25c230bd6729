using Solmira.Campaign.Battle.Grid;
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
            GalleryPage.Tour("rounds/defeat", Defeat),
            GalleryPage.Tour("rounds/volcano", LastStage),
            GalleryPage.Tour("rounds/places", Places),
            GalleryPage.Tour("rounds/ending", Ending),
            GalleryPage.Tour("rounds/crowds", Crowds),
            GalleryPage.Tour("rounds/bosses", Bosses),
            GalleryPage.Game("rounds/cards", Cards),
            GalleryPage.Tour(
                "rounds/klak-falls",
                (game, shoot) =>
                    BossFalls(
                        game,
                        shoot,
                        "stage_fp_05",
                        new("boss_klak", 5, 2),
                        new("drummer", 7, 1),
                        new("slinger", 7, 3)
                    )
            ),
            GalleryPage.Tour(
                "rounds/cindermaw-falls",
                (game, shoot) => BossFalls(game, shoot, "stage_fp_10", new Piece("boss_cindermaw", 5, 2))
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

    /// <summary>A won round is at stake: the way home asks, and upgrades say from when on they count.</summary>
    private static void Defeat(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.GiveCoins(100);
        game.SetUpFight(new FightPlan(s_team, [new("grunt", 6, 2)]) { Rounds = 2, Mana = 0 });
        game.Ready();
        game.Units.Enemies.ForEach(enemy => enemy.Fell());
        game.FinishRound();
        game.DecideStage(isWon: false);
        game.Wait(1.5);
        shoot("lost");
        game.Visit("FinishBattleScreen/Home");
        shoot("retreat");
        game.Visit("GenericScreen/Cancel", "Heroes", "CharacterListScreen/Hero glof", "Upgrade", "Continue");
        game.Visit("CharacterDetailScreen/Back", "CharacterListScreen/Back");
        shoot("upgraded");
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

    /// <summary>From the last blow until his crew fights on or, if there is none, the finish screen opens.</summary>
    private static void BossFalls(GameDriver game, Action<string> shoot, string stageKey, params Piece[] enemies)
    {
        game.Load();
        game.SetUpFight(new FightPlan(s_team, enemies) { StageKey = stageKey, EnemyHealth = 0.3f });
        game.Ready();
        game.Until(() => game.Unit(enemies[0].Key).IsProcessingDeath);
        for (var i = 1; i <= 20; i++)
        {
            game.Wait(0.3);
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
        game.UnlockAll();
        game.StartStage("stage_fp_10");
        game.DecideStage(isWon: true);
        game.Wait(1.5);
        shoot("victory");
        game.Visit("NextStage");
        game.Until("Click to continue");
        shoot("cinematic");
        game.Tap("NextClip");
        game.Wait(15);
        shoot("party");
        game.Until(() => !game.FollowStory());
        game.Wait(1);
        shoot("map");
    }

    /// <summary>Five heroes amid all enemies of each stage's fullest round: covering the names, who is whose must be plain.</summary>
    private static void Crowds(GameDriver game, Action<string> shoot)
    {
        game.Load();
        string[] team = ["glof", "solenne", "pemba", "marlo", "arcila"];
        foreach (var stage in game.Resolve<StageManager>().GetStages())
        {
            var fullest = stage
                .StageData.BattleCellDatas.GroupBy(cell => cell.Round)
                .MaxBy(round => round.Count(cell => cell.Type == BattleNodeType.BattleEnemy))!;
            game.SetUpFight(
                new FightPlan(
                    [.. team.Select((key, row) => new Piece(key, row % 2 == 0 ? 3 : 2, row))],
                    FightPlan.Pieces(fullest, BattleNodeType.BattleEnemy)
                )
                {
                    StageKey = stage.StageData.Key,
                    Modifiers = FightPlan.Pieces(fullest, BattleNodeType.BattleEffect),
                    EnemyHealth = 2,
                }
            );
            game.Ready();
            foreach (var second in (int[])[3, 6, 9])
            {
                game.Wait(3);
                shoot($"{stage.StageData.Key[^2..]}-{second}");
            }
            game.FinishRound();
        }
    }

    /// <summary>Five heroes about each boss: none may be lost behind him.</summary>
    private static void Bosses(GameDriver game, Action<string> shoot)
    {
        game.Load();
        string[] team = ["glof", "solenne", "oru", "marlo", "skulk"];
        foreach (var (stageKey, round) in (ReadOnlySpan<(string, int)>)[("stage_fp_05", 4), ("stage_fp_10", 5)])
        {
            var cells = game.Resolve<StageManager>()
                .GetStages()
                .First(stage => stage.StageData.Key == stageKey)
                .StageData.BattleCellDatas.Where(cell => cell.Round == round)
                .ToList();
            game.SetUpFight(
                new FightPlan(
                    [.. team.Select((key, row) => new Piece(key, 3, row))],
                    FightPlan.Pieces(cells, BattleNodeType.BattleEnemy)
                )
                {
                    StageKey = stageKey,
                    Modifiers = FightPlan.Pieces(cells, BattleNodeType.BattleEffect),
                    EnemyHealth = 4,
                    EnemyAttack = 0.5f,
                }
            );
            game.Ready();
            for (var second = 2; second <= 16; second += 2)
            {
                game.Wait(2);
                shoot($"{stageKey[^2..]}-{second:00}");
            }
            game.FinishRound();
        }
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
