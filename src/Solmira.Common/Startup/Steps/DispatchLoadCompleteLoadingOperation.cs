namespace Solmira.Common.Startup.Steps;

/// <summary>Calls every <see cref="IOnLoadComplete"/> once: the scene's components, then its services. It comes last.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.BATTLE)]
public sealed class DispatchLoadCompleteLoadingOperation(Scene scene, List<IOnLoadComplete> services) : LoadingOperation
{
    public override float Progress => 0;
    public override string FailTitle => "Failed to dispatch load complete";
    public override string FailDescription => "There was an error dispatching load complete." + TRY_AGAIN;

    /// <summary>Each living <typeparamref name="T"/> of a scene once: its components, then the services.</summary>
    public static IEnumerable<T> Listeners<T>(Scene scene, List<T> services)
        where T : class =>
        // Each tree is searched only when its turn comes, so it includes what earlier handlers have added to it.
        scene
            .Root.Children.ToList()
            .SelectMany(root => root.FindAll<T>(includeInactive: true))
            .Concat(services)
            .Distinct<T>(ReferenceEqualityComparer.Instance)
            .Where(listener => listener is not Component { IsDestroyed: true });

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        foreach (var listener in Listeners(scene, services))
            listener.OnLoadComplete();
        yield return Wait.Frame;
        Succeed();
    }
}
