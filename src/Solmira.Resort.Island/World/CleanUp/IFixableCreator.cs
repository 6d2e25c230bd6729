using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.CleanUp;

/// <summary>Knows the fixables on the map, and can put new ones where the design had some.</summary>
internal interface IFixableCreator
{
    /// <summary>While there are fewer than the design has.</summary>
    bool CanCreateFixable { get; }

    IReadOnlyList<FixableView> SpawnedFixables { get; }

    void Init(int fixablesCountOnGameInit, IReadOnlyList<Int2> fixablesInitialPosition);

    void CreateFixableAtRandomPosition();

    FixableView CreateFixableAt(Int2 cell, IsoTile tile);

    /// <summary>Succeeds only if a draw among the free designed cells lands on that one.</summary>
    /// <param name="fixableName">A tile's GUID; empty for any.</param>
    FixableView? TryCreateFixableAtPosition(Vector2 position, string? fixableName);

    void InsertFixableView(FixableView view);

    void RemoveFixableView(FixableView view);

    FixableModel? GetModelFromType(FixableType type);
}
