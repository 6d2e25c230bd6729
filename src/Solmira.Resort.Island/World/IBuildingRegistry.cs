namespace Solmira.Resort.World;

/// <summary>What the land must know of the buildings that stand on it.</summary>
internal interface IBuildingRegistry
{
    bool ModelExists(string key);

    /// <summary>Whether it is still to be built or restored. What is no building is no ruin.</summary>
    bool IsRuin(Guid id);
}
