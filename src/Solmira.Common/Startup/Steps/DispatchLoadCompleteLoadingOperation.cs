namespace Solmira.Common.Startup.Steps;

/// <summary>Calls every <see cref="IOnLoadComplete"/> once: the scene's components, then its services. It comes last.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.BATTLE)]
public sealed class DispatchLoadCompleteLoadingOperation(Scene scene, List<IOnLoadComplete> services) : LoadingOperation
{
    public override float Progress => 0;
    public override string FailTitle => "Failed to dispatch load complete";
    public override string FailDescription => "There was an error dispatching load complete." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        HashSet<IOnLoadComplete> called = new(ReferenceEqualityComparer.Instance);

        // Each tree is searched only when its turn comes, so it includes what earlier handlers have added to it.
        var components = scene
            .Root.Children.ToList()
            .SelectMany(root => root.FindAll<IOnLoadComplete>(includeInactive: true));
        foreach (var listener in components.Concat(services))
            if (called.Add(listener) && listener is not Component { IsDestroyed: true })
                listener.OnLoadComplete();
        yield return Wait.Frame;
        Succeed();
    }
}
