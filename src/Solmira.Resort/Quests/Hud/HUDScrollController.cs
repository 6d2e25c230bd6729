using Solmira.Common.Tutorial;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Quests.Hud;

/// <summary>Holds the map still while the list on its node is dragged.</summary>
internal sealed class HUDScrollController : Component, IBeginDragHandler, IEndDragHandler
{
    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    public void OnBeginDrag(PointerEvent pointer) => m_cameraManager.SetCameraLocked();

    // A lesson holds the camera by the same lock, and lets it go itself.
    public void OnEndDrag(PointerEvent pointer)
    {
        if (!m_tutorialManager.HasActiveTutorial)
            m_cameraManager.SetCameraUnlocked();
    }
}
