using Solmira.Common.Core.Audio;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.UI;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing.Screen;

/// <summary>
/// Edit mode's screen: the buttons and arrows that travel with a lifted building. Whatever closes it, other than
/// its own buttons or a placement, cancels the move.
/// </summary>
internal sealed partial class DragObjectScreen : UIScreen<DragObjectScreenController>
{
    public const string INVALID_LOCATION_KEY = "floating_text.invalid_location";
    private const string CAN_STORE_ALL_KEY = "CanStorageAllBuildings";

    private static readonly AudioEvent s_confirmByShopSound = new("play_edit_confirm");
    private static readonly AudioEvent s_putOnGroundSound = new("play_edit_put_on_ground");
    private static readonly AudioEvent s_cancelSound = new("play_edit_cancel");
    private static readonly AudioEvent s_addToStorageSound = new("play_edit_store");
    private static readonly AudioEvent s_flipSound = new("play_edit_flip");

    internal required Button m_confirmButton;
    internal required Image m_confirmIcon;
    internal required Button m_addToStorageButton;
    internal required Image m_storageIcon;
    internal required Button m_flipButton;
    internal required Image m_flipIcon;
    internal required Button m_hideBuildingsButton;
    internal required Label m_titleText;
    internal required Label m_hintText;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly IsoTilemapUtility m_isoTilemapUtility = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    private bool m_closeByButtons;
    private bool m_isSwitching;

    public required Button CancelButton { get; init; }
    public bool CanConfirm { get; private set; } = true;
    public IShopItem? ShopItem => Controller.ShopItem;

    /// <summary>In edit mode the question is about the lifted building, whatever cell it names.</summary>
    private bool IsSelectionFlipped => m_isoTilemapUtility.IsTileFlipped(default(Int2));

    public void UpdateTitleText(IBuilding building) => m_titleText.Text = building.Model.Name;

    /// <summary>Whether the building may stand where it is. If not, the hint names what is in the way.</summary>
    public void UpdateConfirmStatus(bool canPlace)
    {
        CanConfirm = canPlace;
        m_confirmButton.Dress(canPlace ? ButtonStyle.Primary : ButtonStyle.Stone);
        m_confirmIcon.Sprite = Art.Get(canPlace ? "icons/check" : EditAssets.ART + "check-off");
        m_hintText.Text =
            !canPlace && Controller.CurrentSelectedMovableObject is { } held
                ? m_obstacles.Explain(held, "screen.drag_object.in_the_way")
                : m_i18N.Get("screen.drag_object.hint");
    }

    /// <summary>Hides the screen without cancelling the move.</summary>
    public void Close()
    {
        if (m_isSwitching)
            return;
        m_closeByButtons = true;
        Hide();
    }

    /// <summary>Places the lifted building if it may stand where it is, or else puts it back, and lifts another.</summary>
    /// <param name="next">A fixed one is not lifted, so edit mode ends.</param>
    public void SwitchTo(IMovableObject next)
    {
        // If the screen closed in between, a waiting level-up would open, and the next move would begin on top of it.
        m_isSwitching = next.IsoTile.IsMovable;
        if (Controller.CurrentSelectedMovableObject is { CanPlace: true })
            Confirm(needResetHiddenTilemap: !m_isSwitching);
        else
            Cancel(needResetHiddenTilemap: !m_isSwitching);
        m_isSwitching = false;
        next.EnterEditMode(isBuying: false, shopItem: null, callbackBuyingByIAP: null, resetHiddenBuildings: false);
    }

    public void Cancel(bool needResetHiddenTilemap)
    {
        if (needResetHiddenTilemap)
            ResetBuildingsVisibility();
        RollbackParentCanvasWorlds();
        PlayCancelSound();
        Controller.Cancel();
        Close();
    }

    /// <summary>Only a decoration that gives no appeal, and that the shop can hand out again.</summary>
    public bool CanStoreSelectedBuilding() =>
        Controller.CurrentSelectedBuilding?.Model is { } model
        && m_shopItemManager.GetShopItemByBuildingId(model.Id) is { } item
        && (
            FennickPlayerPrefs.GetBool(CAN_STORE_ALL_KEY)
            || model.Type == BuildingType.Decoration && item.AppealReward is null
        );

    public void AddBuildingToStorage()
    {
        if (!CanStoreSelectedBuilding())
        {
            m_audioManager.PostEvent(s_cancelSound);
            m_announcer.Refuse("floating_text.add_only_decoration");
            return;
        }
        m_audioManager.PostEvent(s_addToStorageSound);
        m_announcer.Say("floating_text.building_stored", Controller.CurrentSelectedBuilding!.Model.Name);
        Controller.AddBuildingToStorage();
        ResetBuildingsVisibility();
        Close();
    }

    public void OnFlipButtonClick()
    {
        PlayFlipSound();
        FlipBulding();
    }

    /// <summary>Mirrors the tile where it was lifted; placing carries that to the new cell.</summary>
    public void FlipBulding()
    {
        var origin =
            m_worldManager.CurrentSelectedOriginalPosition ?? m_worldManager.CurrentShopSelectedOriginalPosition;
        if (Controller.CurrentSelectedMovableObject is not { Building: { } building } movable || origin is null)
        {
            Log.Error("Could not find current selected object in controller");
            return;
        }
        var tilemap = m_worldManager.GetTilemap(m_worldManager.IsInBuyMode ? TilemapEnum.Shop : TilemapEnum.Buildings);
        var cell = tilemap.WorldToCell(origin.Value);
        m_isoTilemapUtility.FlipTilemap(tilemap, cell);
        m_signalBus.Fire(new OnBuildingFlippedSignal(building, movable.IsoTile, IsSelectionFlipped, cell, tilemap));
        movable.OnBuildingFlipped();
    }

    public void StoreInitialFlippedValue() => m_worldManager.OriginalFlippedValue = IsSelectionFlipped;

    public void CancelFlip()
    {
        if (m_worldManager.OriginalFlippedValue is { } wasFlipped && wasFlipped != IsSelectionFlipped)
            FlipBulding();
    }

    public void PlayCancelSound() => m_audioManager.PostEvent(ShopItem is null ? s_putOnGroundSound : s_cancelSound);

    public void PlayPutOnGroundSound() => m_audioManager.PostEvent(s_confirmByShopSound);

    public void PlayFlipSound() => m_audioManager.PostEvent(s_flipSound);

    protected override void OnInit()
    {
        m_confirmButton.Clicked += () => Confirm(needResetHiddenTilemap: true);
        CancelButton.Clicked += () => Cancel(needResetHiddenTilemap: true);
        m_addToStorageButton.Clicked += AddBuildingToStorage;
        m_flipButton.Clicked += OnFlipButtonClick;
        m_hideBuildingsButton.Clicked += SwitchBuildingsVisibility;
        m_signalBus.Subscribe<OnBuildingFlippedSignal>(OnBuildingFlipped);
        ListenToPurchases();
    }

    protected override void OnBeforeShow()
    {
        m_closeByButtons = m_awaitsPurchase = false;
        DressButtons();
        StoreInitialFlippedValue();
        m_hideAllBuildings &= !Controller.ResetHiddenBuildings;
        SetBuildingsVisibility(!m_hideAllBuildings);
    }

    // Another building, or the next copy of a street or a fence.
    protected override void OnRefresh() => OnBeforeShow();

    protected override void OnAfterHide()
    {
        m_awaitsPurchase = false;
        if (!m_closeByButtons)
            Cancel(needResetHiddenTilemap: true);
        SetAllBuildingsVisibilityState(visible: true);
        Controller.SetBuyingState(false);
    }

    private void DressButtons()
    {
        var canStore = CanStoreSelectedBuilding();
        var canFlip = Controller.CurrentSelectedMovableObject?.IsoTile.IsFlipLocked == false;
        m_addToStorageButton.Node.SetActive(!Controller.IsBuying);
        m_storageIcon.Sprite = m_assetService.GetStorageEditModeIconSprite(canStore);
        Dress(m_addToStorageButton, canStore);
        m_flipIcon.Sprite = Art.Get(canFlip ? "resort/icons/flip" : EditAssets.ART + "flip-off");
        m_flipButton.AllowIf(canFlip, "greyed.no_flip");
        Dress(m_flipButton, canFlip);
    }

    private void Dress(Button button, bool isActive)
    {
        if (m_assetService.GetStorageEditModeButtonSprite(isActive) is not { } face)
        {
            Log.Error("Sprite of storage button on edit mode screen not founded");
            button.Node.SetActive(false);
            return;
        }
        button.Node.Get<ButtonFace>().Sprites = Theme.Faces(isActive ? ButtonStyle.Secondary : ButtonStyle.Stone) with
        {
            Normal = face,
        };
    }
}
