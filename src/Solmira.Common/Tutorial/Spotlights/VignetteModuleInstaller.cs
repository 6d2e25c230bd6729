namespace Solmira.Common.Tutorial.Spotlights;

/// <summary>Puts the spotlights into a scene, all switched off.</summary>
internal sealed class VignetteModuleInstaller : IInstaller
{
    private static readonly float[] s_alphas = [0.8f, 0.5f, 0.15f];

    public void InstallBindings(Container container)
    {
        var (battle, map, square) = (new VignetteEffect(), new VignetteEffect(), new SquareVignetteEffect());
        var corners = new Vignette { Enabled = false };
        container
            .Resolve<Scene>()
            .Add(
                battle.Template("BattleVignette"),
                map.Template("MapVignette"),
                square.Template("SquareVignette"),
                new Node("Vignette").With(new Canvas { SortingLayer = SortingLayers.FEEDBACK }, corners)
            );

        container.BindInstance(battle);
        container.BindInstance(map).WithId(VignetteEffect.MAP_SCREEN);
        container.BindInstance(square);
        container.Bind<VignetteManager>().WithArguments(s_alphas, corners);
    }
}
