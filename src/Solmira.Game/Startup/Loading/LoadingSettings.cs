namespace Solmira.Game.Startup.Loading;

/// <summary>The steps of each loading group in their order, and the arguments that they share for the whole run.</summary>
public sealed class LoadingSettings(
    IReadOnlyList<KeyValueVariable> args,
    IReadOnlyDictionary<string, Type[]> loadGroups
)
{
    private LoadingArguments? m_loadingArgs;

    /// <summary>Null if there is no such group.</summary>
    public IReadOnlyList<Type>? GetLoadOrder(string group) => loadGroups.GetValueOrDefault(group);

    public LoadingArguments MountArgs() => m_loadingArgs ??= new LoadingArguments(args);
}
