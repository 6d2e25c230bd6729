namespace Solmira.Common.UI.Raycasting;

/// <summary>Gives a scene the one validator that all its raycasters share.</summary>
public sealed class RaycastInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        var validator = new FennickRaycaster();
        container.BindInstance(validator).As<IRaycastValidator>();
        container.Resolve<Scene>().Add(new Node(nameof(FennickRaycaster)).With(validator));
    }
}
