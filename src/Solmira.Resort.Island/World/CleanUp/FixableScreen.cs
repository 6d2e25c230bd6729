using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Tooltips;
using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.World.CleanUp;

/// <summary>The bubble over an outlined fixable. It has no closing clip, so that one click can close it and open the next.</summary>
internal sealed class FixableScreen : UIScreen<FixableScreenController>
{
    public const string OUTLINE_MATERIAL = "FIXABLE_OUTLINE_MATERIAL";
    private const float CLEARANCE = 16;

    private static readonly Color s_highlight = new(0.81f, 1, 0.09f);

    internal required Node m_panel;
    internal required BubblePoint m_point;
    internal required Image m_itemImage;
    internal required Label m_itemQuantityText;

    [Inject(OUTLINE_MATERIAL)]
    private readonly Look m_outlineMaterial = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly Camera m_camera = null!;

    private Look? m_plainLook;

    public required Button FixButton { get; init; }

    public static Node Template()
    {
        var panel = Kit.Bubble(
                Kit.Row(Kit.Icon("resort/icons/broom", 56), Kit.Heading("screen.fixable.title")).Gap(Theme.SMALL_GAP),
                Kit.Button(ButtonStyle.Primary, out var clean, Kit.Icon(out var item, 64), Kit.Number(out var quantity))
                    .Named("Clean")
                    .AtLeast(240, 104),
                BubblePoint.Template(out var point)
            )
            .Gap(Theme.SMALL_GAP)
            .Solid()
            .Pinned(Anchor.Center);
        return Kit.Screen(panel)
            .With(
                new FixableScreen
                {
                    FixButton = clean,
                    m_panel = panel,
                    m_point = point,
                    m_itemImage = item,
                    m_itemQuantityText = quantity,
                    ShouldShowWorld = true,
                }
            );
    }

    protected override void OnInit() => FixButton.Clicked += OnCleanButtonClicked;

    protected override void OnBeforeShow()
    {
        SetOutline();
        OnRefresh();

        // Out of sight until it has been laid out.
        m_panel.KillTweens();
        m_panel.LocalScale = Vector2.Zero;
    }

    protected override void OnAfterShow()
    {
        Place();
        m_panel.Pop(0.2f, from: 0.6f);
    }

    protected override void OnRefresh() => UpdateRequirements(Controller.Requirements.FirstOrDefault());

    protected override void OnUpdate()
    {
        // The click that opens it may have begun in this very frame. A lesson keeps it open, but for one that waits for
        // screens to close.
        if (m_finishShow && Pointer.WentDown && m_screenManager.AllowHideUsingEscape && !IsOnScreenButton(Pointer.Over))
            Hide();
    }

    protected override void OnLateUpdate() => Place();

    protected override void OnBeforeHide() => RemoveOutline();

    /// <summary>Its own button, or one of the shop that offers what is missing. The HUD's lie elsewhere.</summary>
    private static bool IsOnScreenButton(Node? pressed) =>
        pressed?.FindInParents<Button>()?.Node.FindInParents<IUIScreen>() is not null;

    private void SetOutline()
    {
        m_plainLook = Controller.FixableRenderer.Look;
        Controller.FixableRenderer.Look = m_outlineMaterial with { OutlineColor = s_highlight };
    }

    private void RemoveOutline() => Controller.FixableRenderer.Look = m_plainLook;

    private void UpdateRequirements(ItemRequirement? cost)
    {
        m_itemImage.Node.SetActive(cost is not null);
        if (cost is not null)
            m_itemImage.Sprite = m_assetService.GetItemSprite(m_itemManager.GetItem(cost.ItemId));
        m_itemQuantityText.Text = cost is { Quantity: > 0 } ? $"{cost.Quantity:N0}" : m_i18N.Get("word.free");
    }

    /// <summary>Keeps it over the fixable, or else below, while the map zooms, and in view.</summary>
    private void Place()
    {
        var bounds = Controller.FixableCollider.Bounds;
        var reach = new Vector2(0, m_panel.Size.Y / 2 + CLEARANCE);
        var place = FromMiddle(bounds.At(new Vector2(0.5f, 1))) + reach;
        if (WayIntoView(place).Y < 0)
            place = FromMiddle(bounds.At(new Vector2(0.5f, 0))) - reach;
        m_panel.AnchoredPosition = place + WayIntoView(place);
        m_point.PointAt(FromMiddle(bounds.Center) - m_panel.AnchoredPosition);
    }

    private Vector2 WayIntoView(Vector2 place) =>
        StaysInView.WayIntoView(Rect.Around(place + Node.Size / 2, m_panel.Size));

    private Vector2 FromMiddle(Vector2 place) =>
        (m_camera.WorldToScreen(place) / Runtime.Current.ScreenSize - new Vector2(0.5f)) * Node.Size;

    private void OnCleanButtonClicked()
    {
        if (m_featureManager.IsFeatureUnlocked(FeatureKeys.FIXABLE))
        {
            Controller.OnUpgradeButtonClicked();
            return;
        }
        m_announcer.RefuseAt(Controller.FixableCollider.Bounds.Center, "fixables.feature_locked");
        Hide();
    }
}
