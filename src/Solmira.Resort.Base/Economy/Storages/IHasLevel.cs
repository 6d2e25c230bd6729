namespace Solmira.Resort.Economy.Storages;

/// <summary>What a storage knows of its building, whose level sets the capacity.</summary>
internal interface IHasLevel
{
    int Level { get; }
}
