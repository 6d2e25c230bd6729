using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Activities.Ruins.Screens;
using Solmira.Resort.Activities.Ruins.Tools;
using Solmira.Resort.Loading;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Activities.Ruins;

internal sealed class RuinsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        RuinsAssets.Register(AssetCatalogue.Current);
        container.BindInstance(new RuinsMovementSettings { ShadowFadeDurantion = 0.4f, ShakeIntensity = 0.09f });
        container.BindInstance(new RuinsVisualSettings());
        container.Bind<RuinsManager>();
        container.Bind<RuinsPersistence>();
        container.Bind<RuinsFloorService>();
        container.Bind<RuinsGridService>();
        container.Bind<RuinsFloodFillService>();
        container.Bind<RuinsMovementService>();
        container.Bind<RuinsExplosionService>();
        container.Bind<RuinsSoundService>();
        container.Bind<RuinsToolsService>();
        container.Bind<RuinsAnimationService>();
        container.BindScreen<RuinsScreen>(RuinsScreen.Template);
        container.BindScreen<RuinsMissingToolScreen>(RuinsMissingToolScreen.Template);
        container.BindScreen<RuinsStorageScreen>(RuinsStorageScreen.Template);

        container.Resolve<Scene>().Add(RuinsKit.CameraRig(out RuinsCamera camera));
        container.BindInstance(camera);
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class RuinsLoadingOperation(RuinsManager manager, I18N i18N) : TableLoadingOperation
{
    public override string FailTitle => i18N.Get("loading_operation.ruins_loading_fail.title");
    public override string FailDescription => i18N.Get("loading_operation.ruins_fail.description");

    protected override void LoadTables()
    {
        Log.Info("----RuinsLoadingOperation->Load");
        manager.Init(TableOrEmpty<RuinsBlockData>("ruinsblockscontent"), TableOrEmpty<RuinsFloorData>("ruinsfloors"));
    }
}
