using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Tabs;
using Solmira.Resort.UI.Tooltips;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.UI;

/// <summary>What the pieces of <see cref="ResortKit"/> need.</summary>
internal sealed class WidgetsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        CellAssets.Register(AssetCatalogue.Current);
        container.BindInstance(new Look { OutlineWidth = 5 }).WithId(EventOutline.MATERIAL);
        container
            .BindInstance(new Look { ColorCode = ColorCode.GreenIsBrightness, Grey = 0.7f })
            .WithId(ItemRewardView.UNCLAIMABLE_MATERIAL);
        container.Bind<Announcer>();
        container.Bind<EventOutline>();
        container.Bind<CellSubjects>();
        container.Bind<ItemView.Factory>();
        container.Bind<RewardView.Factory>();
        container.Bind<ItemRewardView.Factory>();
        container.Bind<RequirementView.Factory>();
        container.Bind<ItemRequirementView.Factory>();
        container.BindScreen<TooltipRequirementScreen>(TooltipRequirementScreen.Template);
        container.Bind<TooltipRequirementScreenController.Factory>();
        container.Install(new ScreenTabsInstaller());
        container.Resolve<Scene>().Add(TapParticle.Template());
    }
}
