namespace Solmira.Game.Core.Assets;

public sealed class AssetModuleInstaller : ModuleInstaller<AssetModuleInstaller>
{
    protected override void InstallBindings(Container container)
    {
        ArtAddresses.Register(AssetCatalogue.Current);
        container.Bind<IAssetManager, AddressablesBasedAssetManager>();
    }
}
