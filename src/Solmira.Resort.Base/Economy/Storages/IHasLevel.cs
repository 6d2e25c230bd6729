namespace Solmira.Resort.Economy.Storages;

/// <summary>The building whose level sets a storage's capacity.</summary>
internal interface IHasLevel
{
    int Level { get; }
}
