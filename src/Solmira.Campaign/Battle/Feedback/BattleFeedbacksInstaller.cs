using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Views;

namespace Solmira.Campaign.Battle.Feedback;

/// <summary>Effect views, floating numbers, icon bursts, tooltips and sounds.</summary>
internal sealed class BattleFeedbacksInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleVFXService>();
        container.Bind<BattleFloatingTextFeedbacksService>();
        container.Bind<BattleExplosionService>();
        container.Bind<BattleTooltipService>();
        container.Bind<PlacementHints>();
        container.Bind<BattleSounds>();
        VFXLibrary.Register();
        VFXAssets.RegisterTextIcons(AssetCatalogue.Current);
    }
}
