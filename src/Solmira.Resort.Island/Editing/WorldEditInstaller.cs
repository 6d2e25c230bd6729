using Solmira.Resort.Editing.Markers;
using Solmira.Resort.Editing.Objects;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.World.Neighborhoods.Locking;

namespace Solmira.Resort.Editing;

internal sealed class WorldEditInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        EditAssets.Register(AssetCatalogue.Current);
        container.Bind<WorldManager>();
        container.Bind<PlotFinder>();
        container.Bind<Obstacles>();
        container.Bind<EditModeArrow.Shared>();
        container.Bind<DragObjectScreenController.Factory>();
        container.BindScreen<DragObjectScreen>(DragObjectScreen.Template);
        container.BindInstance(new Look { OutlineWidth = 5 }).WithId(MovableObject.MOVING_MATERIAL);
        container.BindInstance(LockLook.AlphaAsGray).WithId(MovableObject.SPRITE_GRAY_SHADER);
    }
}
