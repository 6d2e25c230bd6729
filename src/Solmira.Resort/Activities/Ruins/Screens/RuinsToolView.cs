using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Activities.Ruins.Tools;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Activities.Ruins.Screens;

/// <summary>A tool's slot on the tray: the tool to drag and how many are left, or a button that buys more.</summary>
internal sealed class RuinsToolView : Component
{
    internal required DamageType m_damageType;
    internal required Image m_icon;
    internal required Label m_quantityText;
    internal required Node m_quantityImage;
    internal required Button m_buyButton;
    internal required TooltipGenericShower m_tooltipGenericShower;

    [Inject]
    private readonly RuinsToolsService m_toolsService = null!;

    [Inject]
    private readonly RuinsMovementService m_movementService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private bool m_hasTool;

    public required RuinsToolDragNDrop RuinsToolDragNDrop { get; init; }
    public RuinsTool RuinsTool { get; private set; } = null!;

    // A screen is still on the stack when it says that it closes.
    private bool IsLootBoxShown =>
        m_screenManager.ScreensStack.Any(screen => screen is LootBoxScreen { IsClosing: false });

    public static Node Template(DamageType damageType, string tool, string slot, out RuinsToolView view)
    {
        var canvas = new Canvas();
        var drag = new RuinsToolDragNDrop(new AudioEvent($"play_ruins_{tool}_hit")) { Canvas = canvas };
        var tooltip = new TooltipGenericShower { OverrideOffset = new Vector2(0, 70) };
        var tree = Kit.Stack(
            Kit.Picture(RuinsKit.ART + slot),
            Kit.Stack(Kit.Icon($"resort/goods/{tool}", out var icon, 122))
                .Named("Tool")
                .Sized(170, 140)
                .Solid()
                .Pinned(Anchor.Center)
                .With(canvas, drag, tooltip),
            Kit.Pill(Kit.Caption(out var amount))
                .Named("Count")
                .AtLeast(76)
                .Pinned(Anchor.BottomRight, -16, 32)
                .Out(out var badge),
            Kit.IconButton(ButtonStyle.Primary, "plus", out var buy, 84)
                .Named("More")
                .Pinned(Anchor.BottomRight, -18, 38)
        );
        view = new RuinsToolView
        {
            RuinsToolDragNDrop = drag,
            m_damageType = damageType,
            m_icon = icon,
            m_quantityText = amount,
            m_quantityImage = badge,
            m_buyButton = buy,
            m_tooltipGenericShower = tooltip,
        };
        return tree.Named(tool).With(view);
    }

    public void SetView()
    {
        RuinsTool = m_toolsService.GetTool(m_damageType)!;
        RuinsToolDragNDrop.Setup(RuinsTool);
        SetToolState();
    }

    public void SetToolState()
    {
        var amount = m_storageManager.GetItemAmount((int)RuinsTool.ItemID);
        m_hasTool = amount > 0 || m_toolsService.HasEndlessTools;
        m_quantityText.SetNumber(amount);
        m_quantityImage.SetActive(m_hasTool);
        m_buyButton.Node.SetActive(!m_hasTool);
        TrySetDragNDropEnabled(m_hasTool);
    }

    public void TrySetDragNDropEnabled(bool enabled)
    {
        var isOn =
            enabled && m_hasTool && !m_toolsService.IsAnimating && !m_movementService.IsMoving && !IsLootBoxShown;
        m_tooltipGenericShower.Enabled = RuinsToolDragNDrop.Enabled = isOn;
        m_icon.Alpha = isOn ? 1 : 0.55f;
        if (isOn)
            SetupTooltip();
        else
            m_tooltipGenericShower.HideTooltip();
    }

    public void SetupTooltip() => m_tooltipGenericShower.SetInfo(m_itemManager.GetItem((int)RuinsTool.ItemID));

    public void BuyMissingTool()
    {
        if (m_screenManager.GetScreen<RuinsMissingToolScreen>() is var screen && !screen.IsShown())
            screen.Show(new(RuinsTool.ItemID, Offers("prices"), Offers("quantities")));

        List<int> Offers(string list) =>
            m_settings.Get<List<int>>("", $"{RuinsTool.ItemID}_offer_{list}".ToLowerInvariant(), []);
    }

    protected override void OnCreate()
    {
        m_buyButton.Clicked += BuyMissingTool;
        RuinsToolDragNDrop.AddOnBeforeShowCallback(OnScreenShowSignal);
        RuinsToolDragNDrop.AddOnStartDragCallback(_ => m_tooltipGenericShower.HideTooltip());
        Listen<OnRuinsToolUsedSignal>(Refresh);
        Listen<OnStorageAddItemSignal>(Refresh);
        Listen<OnStorageRemoveItemSignal>(Refresh);
        Listen<OnScreenBeforeHideSignal>(OnScreenBeforeHideSignal);
    }

    private void Refresh()
    {
        if (IsActiveAndEnabled)
            SetToolState();
    }

    private void OnScreenShowSignal(OnScreenBeforeShowSignal signal)
    {
        if (signal.Screen is not RuinsScreen)
            TrySetDragNDropEnabled(false);
    }

    private void OnScreenBeforeHideSignal(OnScreenBeforeHideSignal signal)
    {
        if (IsActiveAndEnabled && signal.Screen is not (RuinsScreen or IOpensOverDrag))
            TrySetDragNDropEnabled(true);
    }
}
