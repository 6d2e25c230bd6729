namespace Solmira.Campaign.Battle.Views;

/// <summary>Effect views and floating numbers.</summary>
internal sealed class ViewsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleVFXService>();
        container.Bind<BattleFloatingTextFeedbacksService>();
        VFXLibrary.Register();
        VFXAssets.RegisterTextIcons(AssetCatalogue.Current);
    }
}
