using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Placing;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Common.UI.Screens;

/// <summary>The screen system and the screens that every feature uses. It comes first, so that its manager ticks first.</summary>
public sealed class ScreenModuleInstaller(Node safeArea, Node canvasRoot) : IInstaller
{
    public const string SAFE_AREA = "safeArea";
    public const string CANVAS_ROOT = "canvasRoot";

    public void InstallBindings(Container container)
    {
        container.BindInstance(safeArea).WithId(SAFE_AREA);
        container.BindInstance(canvasRoot).WithId(CANVAS_ROOT);
        container.Bind<ScreenFactory>();
        container.Bind<ScreenManager>();
        container.Bind<IUIScreenDatabase, UIScreenDatabase>();
        container.Bind<FreeSpots>();

        container.BindScreen<GenericScreen>(GenericScreen.Template);
        container.Bind<GenericScreenController.Factory>();
        container.BindScreen<TooltipGenericScreen>(TooltipGenericScreen.Template);
        container.Bind<TooltipGenericScreenController.Factory>();
    }
}
