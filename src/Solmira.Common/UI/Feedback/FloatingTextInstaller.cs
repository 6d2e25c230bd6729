namespace Solmira.Common.UI.Feedback;

/// <param name="canvas">What the floating texts are shown under.</param>
public sealed class FloatingTextInstaller(Node canvas) : ModuleInstaller<FloatingTextInstaller>
{
    public const string CANVAS = "floating_text_canvas";

    protected override void InstallBindings(Container container)
    {
        FontPreset.Register(AssetCatalogue.Current);
        FontMaterial.Register(AssetCatalogue.Current);
        container.BindInstance(canvas).WithId(CANVAS);
        container.Bind<FloatingText.Factory>();
        container.Bind<FloatingText.PoolManager>();
    }
}
