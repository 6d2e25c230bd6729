namespace Solmira.Game.Battle.Grid;

/// <summary>Binds the board of <see cref="BattleGridService.Template"/> and what works on it.</summary>
internal sealed class BattleGridMonoInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.BindComponent<BattleGridService>();
        container.BindComponent<BattleGridNavigationService>();
        container.Bind<ModifierFactory>();
        ModifierView.Register(AssetCatalogue.Current);
    }
}
