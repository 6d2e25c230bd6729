namespace Solmira.Common.UI.Screens;

/// <summary>Builds a screen from its template: inactive, injected, named after its class and filling the safe area.</summary>
public sealed class ScreenFactory(Container container, [Inject(ScreenModuleInstaller.SAFE_AREA)] Node safeArea)
{
    public IUIScreen Instantiate(Func<Node> template)
    {
        var tree = template().Fill();
        var screen = tree.Get<IUIScreen>();
        tree.Name = screen.GetType().Name;
        tree.SetActive(false);
        if (tree.Find<Canvas>() is null)
            tree.With(new Canvas { SortingLayer = SortingLayers.SCREENS });
        container.Instantiate(tree, safeArea);
        return screen;
    }
}
