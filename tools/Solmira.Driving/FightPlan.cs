using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Driving;

/// <summary>A hero, an enemy or a grid modifier on a cell. The player's half is columns 0 to 3.</summary>
internal sealed record Piece(string Key, int X, int Y)
{
    public Int2 Cell => new(X, Y);
}

/// <summary>A stage made to order. Every round has the same enemies and modifiers.</summary>
internal sealed record FightPlan(Piece[] Heroes, Piece[] Enemies)
{
    public Piece[] Modifiers { get; init; } = [];
    public int Rounds { get; init; } = 1;
    public float Duration { get; init; } = 45;
    public int Mana { get; init; } = 5;
    public float EnemyHealth { get; init; } = 1;
    public float EnemyAttack { get; init; } = 1;

    /// <summary>The campaign stage whose name, arena and rewards it borrows.</summary>
    public string StageKey { get; init; } = "stage_fp_01";

    /// <summary>What a round of the campaign puts on the board, of one type.</summary>
    public static Piece[] Pieces(IEnumerable<BattleStageNodeData> cells, BattleNodeType type) =>
        [.. cells.Where(cell => cell.Type == type).Select(cell => new Piece(cell.Key, cell.Cell.X, cell.Cell.Y))];

    public BattleStage ToStage()
    {
        List<BattleRound> rounds =
        [
            .. Enumerable
                .Range(1, Rounds)
                .Select(round => new BattleRound(CellsOf(round), Mana, Duration, round, EnemyHealth, EnemyAttack)),
        ];
        var data = new BattleStageData
        {
            Key = StageKey,
            Retries = 2,
            RetryMana = 3,
            Duration = [.. rounds.Select(round => round.Duration)],
            BattleCellDatas = [.. rounds.SelectMany(round => round.BattleCellDatas)],
        };
        return new BattleStage(rounds, data);
    }

    public static BattleStageNodeData Place(Piece piece, BattleNodeType type, int round) =>
        new()
        {
            Round = round,
            Index = [piece.X, piece.Y],
            Type = type,
            Key = piece.Key,
        };

    private List<BattleStageNodeData> CellsOf(int round) =>
        [
            .. Enemies.Select(piece => Place(piece, BattleNodeType.BattleEnemy, round)),
            .. Modifiers.Select(piece => Place(piece, BattleNodeType.BattleEffect, round)),
        ];
}
