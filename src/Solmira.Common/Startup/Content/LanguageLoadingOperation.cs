using static Solmira.Common.Core.Content.CacheManagerExtensions;

namespace Solmira.Common.Startup.Content;

/// <summary>Loads a table that each language has of its own: the one of the player's language, or else the English one.</summary>
/// <param name="source">How a failure names the step.</param>
public abstract class LanguageLoadingOperation<T>(string source) : LoadingOperation
{
    public sealed override IEnumerator<Wait> Load(LoadingArguments args)
    {
        yield return Wait.Frame;
        Dictionary<string, T> table = [];
        if (TryRead(DeviceLanguage.Chosen.ToString(), ref table) || TryRead(DEFAULT_LANGUAGE, ref table))
        {
            Use(table);
            Succeed();
        }
        else
            FailMessage = $"[{source}]: Couldn't find localization for language '{DEFAULT_LANGUAGE}'!";
    }

    /// <summary>Leaves the table as it is if the language has none.</summary>
    protected abstract bool TryRead(string language, ref Dictionary<string, T> table);

    protected abstract void Use(Dictionary<string, T> table);
}
