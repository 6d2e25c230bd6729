namespace Corvane.Models.Helpers;

/// <summary>
/// The outcome of a cache lookup: the records found and the keys that were not. Nothing calls this yet.
/// </summary>
public sealed class CacheOptionalList<T>
{
    public List<T> CacheHit { get; set; } = [];
    public List<string> CacheMiss { get; set; } = [];
}
