namespace Solmira.Common.Core.Assets;

public sealed class AssetModuleInstaller : ModuleInstaller<AssetModuleInstaller>
{
    protected override void InstallBindings(Container container)
    {
        ArtAddresses.RegisterIcons(AssetCatalogue.Current);
        CharacterAssets.Register(AssetCatalogue.Current);
        LookAssets.Register(AssetCatalogue.Current);
        container.Bind<IAssetManager, AddressablesBasedAssetManager>();
    }
}
