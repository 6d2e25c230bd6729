/*
 * Puts a storage tile on the HUD and, on a click, looks up the shed and shows the storage screen
 * with a new controller that holds it.
 */
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Buildings.Storages;

/// <summary>Opens the storage screen for the shed. No lesson gates it.</summary>
internal sealed class HUDStorage : HUDWidget
{
    internal required Button m_storageButton;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    public static Node Template(out HUDStorage widget) =>
        HudKit
            .Tile("storage", "hud.storage", out var button)
            .AsWidget("Storage", widget = new HUDStorage { m_storageButton = button });

    protected override void Wire() => m_storageButton.Clicked += OpenStorage;

    private void OpenStorage()
    {
        // The shed does not choose the tab: StorageScreen opens on the warehouse and then puts
        // that tab's building into the controller.
        var shed = m_buildingService.FetchFirstBuildingByModelKey(StorageKeys.SHED);
        m_screenManager.GetScreen<StorageScreen>().Show(new StorageScreenController(shed));
    }
}
