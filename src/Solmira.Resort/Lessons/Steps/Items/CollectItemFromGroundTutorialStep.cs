using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.Lessons.Steps.Items;

/// <summary>Flies to the newest thing on the ground, and has it picked up if there is room for it.</summary>
internal sealed class CollectItemFromGroundTutorialStep : TutorialStep<OnItemDropFinishedSignal>
{
    [Inject]
    private readonly ItemDropManager m_dropManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    protected override void OnStart()
    {
        if (m_dropManager.ItemDrops is not [.., ItemDrop drop] || !HasRoomFor(drop))
        {
            ForceComplete();
            return;
        }
        if (IsInPlainSight(drop))
            PointAt(drop);
        else
            m_cameraManager.MoveAndZoom(
                drop.Node.Position,
                CameraZoom.Near,
                IfStillRunning(() => PointAt(drop)),
                CameraTweenSpeed.Slow
            );
        Run(GiveUpWithoutRoom(drop));
    }

    // Under a moving camera, a click that is already on its way to the next thing would miss.
    private bool IsInPlainSight(ItemDrop drop)
    {
        var (camera, near) = (m_cameraManager.MainCamera, m_cameraManager.GetCameraZoom(CameraZoom.Near));
        return camera.Size <= near
            && Rect.Around(camera.View.Center, camera.View.Size / 2).Contains(drop.Node.Position);
    }

    private bool HasRoomFor(ItemDrop drop) => m_storageManager.HasCapacity(drop.Item.ItemType, drop.Quantity);

    // Something else may fill the storage meanwhile.
    private IEnumerator<Wait> GiveUpWithoutRoom(ItemDrop drop)
    {
        yield return Wait.While(() => HasRoomFor(drop));
        ForceComplete();
    }

    // Whoever clicks another thing that lies there first has understood as well.
    private void PointAt(ItemDrop drop)
    {
        PointOut(MapPointing.DownTo(drop.Node));
        LockManager.AllowClickOnGameObjects(m_dropManager.ItemDrops.OfType<ItemDrop>().Select(other => other.Node));
    }
}
