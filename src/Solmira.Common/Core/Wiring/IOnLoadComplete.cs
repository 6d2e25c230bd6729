namespace Solmira.Common.Core.Wiring;

/// <summary>Finishes its set-up once the scene's data is loaded, or at once if it is made later than that.</summary>
[Collected]
public interface IOnLoadComplete
{
    /// <summary>May be called more than once.</summary>
    void OnLoadComplete();
}
