using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Activities.Ruins.Screens;

/// <summary>What lies over the dig: the depth, the tools and the bag. The grid follows its opening.</summary>
internal sealed partial class RuinsScreen : UIScreen<IScreenController>
{
    private const string PROGRESS_NUMBER_FORMAT = "00000";

    internal required Node m_depthRow;
    internal required Button m_storageButton;
    internal required Label m_storageCountText;
    internal required Label m_floorKeyDebugText;
    internal required HostFigure m_host;
    internal required Node m_hint;
    internal required Node m_warning;

    [Inject]
    private readonly RuinsPersistence m_persistence = null!;

    [Inject]
    private readonly RuinsMovementService m_movementService = null!;

    [Inject]
    private readonly RuinsFloodFillService m_floodFillService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    [Inject]
    private readonly LockManager m_lockManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private readonly List<Label> m_depthDigits = [];

    public required IReadOnlyList<RuinsToolView> ToolsViews { get; init; }
    public required Node RuinsBagObject { get; init; }

    /// <summary>For testers: names the floor that was drawn last.</summary>
    public bool ShowDebugText { get; set; }

    public string DepthText => string.Concat(m_depthDigits.Select(digit => digit.Text));

    public RuinsToolView? GetToolView(ItemID itemId) =>
        ToolsViews.FirstOrDefault(view => view.RuinsTool.ItemID == itemId);

    public void DisableTools()
    {
        foreach (var view in ToolsViews.Where(view => view.RuinsToolDragNDrop.Enabled))
            view.TrySetDragNDropEnabled(false);
    }

    public void EnableTools()
    {
        if (m_movementService.IsMoving)
            return;
        foreach (var view in ToolsViews)
            view.TrySetDragNDropEnabled(true);
    }

    protected override void OnInit() =>
        m_storageButton.Clicked += () =>
            m_screenManager.GetScreen<RuinsStorageScreen>().Show(new RuinsStorageScreenController());

    protected override void OnBeforeShow()
    {
        foreach (var view in ToolsViews)
            view.SetView();
        UpdateStorageCount();
        UpdateDepth();
        ListenWhileShown<OnScreenAfterHideSignal>(LockCamera);
        ListenWhileShown<OnStorageSellItemSignal>(UpdateStorageCount);
        ListenWhileShown<OnStorageAddItemSignal>(UpdateStorageCount);
        ListenWhileShown<OnRuinsEndSingleMovementSignal>(UpdateDepth);
        ListenWhileShown<OnRuinsEndSingleMovementSignal>(OnRuinsChanged);
        ListenWhileShown<OnRuinsStartMovingSignal>(RuinsAdvanceSound);
        ListenWhileShown<OnRuinsStartMovingSignal>(DisableTools);
        ListenWhileShown<OnRuinsStoppedSignal>(EnableTools);
        ListenWhileShown<OnRuinsRewardClaimedSignal>(m_host.Cheer);
        LockCamera();
        m_screenManager.HideAllScreens(this);
        m_cameraManager.ShowRuins(true);
    }

    protected override void OnAfterShow()
    {
        OnRuinsChanged();
        m_audioManager.PostEvent("play_ruins_music", Node);
    }

    protected override void OnUpdate() => Warn(m_floodFillService.IsWaitingForFind);

    protected override void OnAfterHide()
    {
        m_cameraManager.ShowRuins(false);
        m_audioManager.PostEvent("stop_ruins_music", Node);
        m_cameraManager.EnableMovement();
        if (!m_lockManager.IsClickBlocked)
            m_cameraManager.SetCameraUnlocked();
        m_screenManager.ReShowAllScreens();
    }

    /// <summary>A find that lies open comes along by itself, but not one that is still in its block.</summary>
    private void Warn(bool isFindSlippingAway)
    {
        if (m_warning.IsActiveSelf == isFindSlippingAway)
            return;
        m_hint.SetActive(!isFindSlippingAway);
        m_warning.SetActive(isFindSlippingAway);
        if (isFindSlippingAway)
            m_warning.Pop(0.3f, from: 0.8f);
    }

    private void LockCamera()
    {
        m_cameraManager.SetCameraLocked();
        m_cameraManager.DisableMovement();
    }

    private void RuinsAdvanceSound() => m_audioManager.PostEvent("play_ruins_advance", Node);

    private void UpdateStorageCount() =>
        m_storageCountText.SetNumber(m_storageManager.GetTotalByType(ItemType.RUINS_MATERIAL));

    private void UpdateDepth()
    {
        var depth = m_persistence.RuinsProgress.ToString(PROGRESS_NUMBER_FORMAT);
        var zeros = depth.Length - $"{m_persistence.RuinsProgress}".Length;
        InstantiateItems(depth.Length, m_depthDigits, AddDigit);
        foreach (var (place, digit) in depth.Index())
        {
            var label = m_depthDigits[place];
            if (label.Node.IsActive && label.Text != $"{digit}")
                label.Node.PunchScale(0.4f, 0.35f, 4);
            (label.Text, label.Alpha) = ($"{digit}", place < zeros ? 0.45f : 1);
        }
    }

    private void OnRuinsChanged()
    {
        m_floorKeyDebugText.Node.SetActive(ShowDebugText);
        m_floorKeyDebugText.Text = $"Last key: {m_persistence.LastFloorKey}";
    }
}
