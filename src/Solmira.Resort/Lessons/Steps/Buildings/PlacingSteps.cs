using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Editing;
using Solmira.Resort.Editing.Objects;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Has the player find a place for the building that is lifted. They cannot put it back.</summary>
internal sealed class ConfirmBuildPositionTutorialStep : TutorialStep<OnPlaceBuildingSignal>
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    protected override void OnStart()
    {
        var screen = m_screenManager.GetScreen<DragObjectScreen>();
        if (!screen.IsShown() || m_worldManager.CurrentSelected is not MovableObject lifted)
        {
            GiveUp("Drag Object Screen is not open.");
            return;
        }
        // A click on the ground moves it there. From above, the pointer would hide that it can be dragged.
        var confirm = new TutorialPointer.Data(screen.m_confirmButton.Node, PointerDirection.Left)
        {
            IsHardTutorial = false,
            IsDue = () => screen.CanConfirm,
        };
        Point(confirm, [screen.Node, lifted.Node]);
        m_cameraManager.SetCameraUnlocked();
        m_cameraManager.EnableMovement();
        screen.CancelButton.Interactable = false;
        OnLeaving(() => screen.CancelButton.Interactable = true);
    }
}

/// <summary>Puts back whatever building is lifted. Nothing calls this yet.</summary>
internal sealed class CloseEditModeTutorialStep : InstantTutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void Execute()
    {
        if (m_screenManager.GetScreen<DragObjectScreen>() is var screen && screen.IsShown())
            screen.Cancel(needResetHiddenTilemap: true);
    }
}
