namespace Solmira.Campaign.Battle.Spells;

/// <summary>Binds the casting of spells, and the bar and the guide that the scene holds.</summary>
internal sealed class PlayerSkillsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<PlayerSkillsManager>();
        container.Bind<UnitViewFeedbackService>();
        container.BindComponent<PlayerSkillUIController>();
        container.BindComponent<GenericFooterTextView>();
        SpellAssets.Register(AssetCatalogue.Current);
    }
}
