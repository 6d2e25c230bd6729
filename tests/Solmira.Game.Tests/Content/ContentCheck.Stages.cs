using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using static Solmira.Campaign.Battle.Grid.GridModifierKeys;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private const int COLUMNS = 8;
    private const int ROWS = 5;

    private static readonly string[] s_modifiersWithCard = [BOMB, BURNING_GROUND, ROCK];
    private static readonly string[] s_modifiers =
    [
        .. s_modifiersWithCard,
        ENERGY_BOOST,
        .. TELEPORT_LETTERS.SelectMany(letter => new[] { TELEPORT_ORIGIN + letter, TELEPORT_DESTINATION + letter }),
    ];

    private void CheckStages()
    {
        var placed = m_stages.SelectMany(stage => stage.BattleCellDatas).Select(node => node.Key).ToList();
        var summoned = m_effects.Where(effect => effect.Type == "Summon").Select(effect => effect.BaseValue);
        var rewards = m_stages.SelectMany(stage => stage.Rewards).ToList();

        RequireAllUsed("modifier", s_modifiers, placed);
        RequireAllUsed("enemy", m_enemies.Select(enemy => enemy.Key), placed.Concat(summoned));
        RequireAllUsed(
            "hero",
            m_heroes.Select(hero => hero.Key),
            rewards.OfType<CharacterReward>().Select(reward => reward.CharacterKey).Append(STARTER)
        );
        RequireAllUsed(
            "spell",
            m_spells.Select(spell => spell.Key),
            rewards.OfType<PlayerSkillReward>().Select(reward => reward.PlayerSkillKey)
        );
        foreach (var modifier in s_modifiersWithCard)
            RequireTexts($"grid_modifier.{modifier}.", "name", "description");
        foreach (var modifier in (string[])[BOMB, BURNING_GROUND])
            RequireTexts($"grid_modifier.{modifier}.", "covered");
        RequireTexts("grid_modifier.teleport.", "covered");
        foreach (var (index, stage) in m_stages.Index())
            CheckStage(stage, $"stage_fp_{index + 1:00}");
    }

    /// <summary>Fighters are drawn in strong colours and dark outlines, so only a light board tells them all.</summary>
    private void CheckBoardTone(string key)
    {
        var tone = Color.Parse(Art.Get($"arenas/{key}").Data.GetValueOrDefault("tone", "#000000"));
        var light = 0.3f * tone.R + 0.59f * tone.G + 0.11f * tone.B;
        Require(light >= 0.8f, $"the cells of arena {key} are too dark for a crowd: {light:0.00}");
    }

    private void CheckStage(BattleStageData stage, string key)
    {
        Require(stage.Key == key, $"{stage.Key} must be called {key}");
        RequireTexts($"{key}.", "name", "title");
        RequirePicture($"stages/{key}");
        RequirePicture($"arenas/{key}");
        if (files.Pictures.Contains($"arenas/{key}"))
            CheckBoardTone(key);
        Require(
            files.Json("config/campaign-map")["sites"]!.Any(site => (string?)site["stage"] == key),
            $"{key} has no site on the map"
        );
        foreach (var reward in stage.Rewards)
            CheckReward(reward, key);

        var rounds = stage.BattleCellDatas.Select(node => node.Round).DefaultIfEmpty(1).Max();
        int[] lengths =
        [
            stage.Duration.Length,
            stage.ManaPerRound.Length,
            stage.HealthScaler.Length,
            stage.AttackScaler.Length,
        ];
        Require(lengths.All(length => length == rounds), $"{key} needs four figures for each of its rounds");
        for (var round = 1; round <= rounds; round++)
            CheckRound(stage, round);
    }

    private void CheckReward(Reward reward, string stage)
    {
        Require(reward.Key?.Contains(stage) == true, $"reward {reward.Key} must name {stage}");
        Require(
            reward switch
            {
                ItemReward item => item is { Quantity: > 0, BonusQuantity: > 0 }
                    && m_items.Exists(row => row.Id == item.ItemId),
                CharacterReward hero => m_heroes.Exists(row => row.Key == hero.CharacterKey),
                PlayerSkillReward spell => m_spells.Exists(row => row.Key == spell.PlayerSkillKey),
                ActReward act => HasAct(act.ActKey),
                TutorialReward tutorial => m_tutorials.Exists(bound => bound.TutorialName == tutorial.TutorialKey),
                _ => false,
            },
            $"reward {reward.Key} gives nothing"
        );
        if (reward is ItemReward { ItemId: var id } && m_items.Find(row => row.Id == id) is { } given)
            RequireTexts($"tooltip.{given.Key}.", "description");
    }

    private void CheckRound(BattleStageData stage, int round)
    {
        var name = $"{stage.Key} round {round}";
        var nodes = stage.BattleCellDatas.FindAll(node => node.Round == round);
        RequireTexts($"{stage.Key}_{round}.", "title");
        RequireTexts($"tooltip.{stage.Key}_{round}.", "description");
        RequireUnique($"{name}: cell", nodes.Select(node => node.Cell));
        Require(nodes.Exists(node => node.Type == BattleNodeType.BattleEnemy), $"{name} has no enemy");
        Require(IsAllWalkable(nodes), $"{name} has cells that rocks cut off");

        // A teleported hero keeps its cell in the enemy's half for the rest of the stage.
        var kept = stage.BattleCellDatas.FindAll(node =>
            node.Round < round && node.Key.StartsWith(TELEPORT_DESTINATION)
        );
        foreach (var node in nodes)
        {
            Require(
                !kept.Exists(exit => exit.Cell == node.Cell),
                $"{name}: {node.Key} stands where a teleported hero may"
            );
            CheckNode(node, nodes, $"{name}: {node.Key}");
        }
    }

    private void CheckNode(BattleStageNodeData node, List<BattleStageNodeData> round, string name)
    {
        var isOnEnemyHalf = node.Cell.X >= COLUMNS / 2;
        Require(IsOnBoard(node.Cell) && node.Round >= 1, $"{name} is off the board");
        if (node.Type == BattleNodeType.BattleEnemy)
        {
            Require(m_enemies.Exists(enemy => enemy.Key == node.Key), $"{name} is no enemy");
            Require(isOnEnemyHalf, $"{name} is on the player's half");
            Require(node.Round > 1 || !IsBoss(node.Key), $"{name} comes too early for a boss");
            return;
        }
        Require(node.Type == BattleNodeType.BattleEffect && s_modifiers.Contains(node.Key), $"{name} is no modifier");
        if (node is { Key: ROCK or BOMB, Round: > 1 } or { Key: ENERGY_BOOST })
            Require(isOnEnemyHalf, $"{name} is on the player's half");
        if (node.Key.StartsWith(TELEPORT_ORIGIN))
            Require(
                !isOnEnemyHalf && HasTwin(TELEPORT_DESTINATION),
                $"{name} must lead from the player's half to its twin"
            );
        if (node.Key.StartsWith(TELEPORT_DESTINATION))
            Require(isOnEnemyHalf && HasTwin(TELEPORT_ORIGIN), $"{name} must lead from its twin to the enemy's half");

        bool HasTwin(string kind) => round.Count(other => other.Key == kind + node.Key[^1]) == 1;
    }

    private static bool IsOnBoard(Int2 cell) => cell is { X: >= 0 and < COLUMNS, Y: >= 0 and < ROWS };

    private static bool IsAllWalkable(List<BattleStageNodeData> nodes)
    {
        var cells = from x in Enumerable.Range(0, COLUMNS) from y in Enumerable.Range(0, ROWS) select new Int2(x, y);
        var unreached = cells.Except(nodes.Where(node => node.Key == ROCK).Select(node => node.Cell)).ToHashSet();
        Visit(unreached.First());
        return unreached.Count == 0;

        void Visit(Int2 cell)
        {
            if (!unreached.Remove(cell))
                return;
            // Odd rows are shifted half a cell to the right.
            var slant = cell.Y % 2 == 1 ? 1 : -1;
            foreach (var (x, y) in new[] { (-1, 0), (1, 0), (0, -1), (0, 1), (slant, -1), (slant, 1) })
                Visit(new Int2(cell.X + x, cell.Y + y));
        }
    }
}
