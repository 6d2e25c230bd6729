namespace Solmira.Common.UI.Feedback;

public sealed class ExplosionInstaller : IInstaller
{
    public const string ICON_TEMPLATE = "explosion_obj";

    public void InstallBindings(Container container)
    {
        container.BindInstance(new ExplosionSettings());
        container.Bind<ExplosionManager>();
        container.BindInstance<Func<Node>>(ExplosionPrefabObj.Template).WithId(ICON_TEMPLATE);
    }
}
