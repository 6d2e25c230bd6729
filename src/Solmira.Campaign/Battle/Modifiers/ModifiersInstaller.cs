namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>What stages can lay on the board.</summary>
internal sealed class ModifiersInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<ModifierFactory>();
        ModifierAssets.Register(AssetCatalogue.Current);
        ModifierView.Register(AssetCatalogue.Current);
    }
}
