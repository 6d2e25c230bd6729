namespace Solmira.Common.Startup.Loading;

/// <summary>The steps of each loading group in their order, and the arguments that they share for the whole run.</summary>
public sealed class LoadingSettings(
    IReadOnlyList<KeyValueVariable> args,
    params LoadingSettings.LoadOperationGroup[] loadGroups
)
{
    private LoadingArguments? m_loadingArgs;

    /// <summary>Null if there is no such group.</summary>
    public IReadOnlyList<Type>? GetLoadOrder(string group) =>
        Array.Find(loadGroups, known => known.GroupName == group)?.LoadOrder;

    public LoadingArguments MountArgs() => m_loadingArgs ??= new LoadingArguments(args);

    public sealed record LoadOperationGroup(string GroupName, IReadOnlyList<Type> LoadOrder);
}
