using Solmira.Common.Tutorial;

namespace Solmira.Common.UI.Raycasting;

/// <summary>
/// Narrows the raycaster on its node to the layer "Tutorial" while input is locked. It belongs on the tutorial camera:
/// on the world camera, its mask and the validator's would leave nothing to tap. Nothing calls this yet.
/// </summary>
public sealed class TutorialCameraController : Component
{
    protected override void OnStart()
    {
        var raycaster = Node.Get<WorldRaycaster>();
        Listen<OnTutorialLockSignal>(() => raycaster.EventMask = LayerMask.Of(NodeLayers.TUTORIAL));
        Listen<OnTutorialUnlockSignal>(() => raycaster.EventMask = LayerMask.Everything);
    }
}
