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

    /// <summary>Has the start-up fill in the arguments anew, in case a tester has changed what they depend on.</summary>
    public void ForgetArgs() => m_loadingArgs = null;

    public sealed record LoadOperationGroup(string GroupName, IReadOnlyList<Type> LoadOrder);
}
