using Solmira.Common.UI.Raycasting;

namespace Solmira.Resort.Editing.Screen;

internal sealed partial class DragObjectScreen
{
    private const float BUTTON_SIZE = 92;
    private const float ICON_SIZE = 60;

    public static Node Template()
    {
        var canvas = new Canvas { Space = CanvasSpace.World, SortingLayer = SortingLayers.CLICKABLE };
        var follow = new Node("Follow").Add(
            Arrow("Left", -1, 1).Out(out var left),
            Arrow("Right", 1, -1).Out(out var right),
            Arrow("Down", -1, -1).Out(out var down),
            Arrow("Up", 1, 1).Out(out var up)
        );
        var (group, titleGroup) = (new CanvasGroup(), new CanvasGroup());
        var toolbar = Kit.Row(
                Tool("Cancel", ButtonStyle.Danger, Kit.Icon("cross", ICON_SIZE), out var cancel),
                Tool("Store", ButtonStyle.Secondary, Kit.Icon(out var storageIcon, ICON_SIZE), out var store),
                Tool("Flip", ButtonStyle.Secondary, Kit.Icon(out var flipIcon, ICON_SIZE), out var flip),
                Tool("Confirm", ButtonStyle.Primary, Kit.Icon(out var confirmIcon, 72), out var confirm, 116)
            )
            .Named("Toolbar")
            .Gap(6)
            .Padded(8)
            .With(
                new PointerArea(),
                group,
                new EditToolbar
                {
                    m_followObject = follow,
                    m_canvasGroup = group,
                    m_title = titleGroup,
                }
            );
        var eye = Kit.Stack(
            Kit.Icon("resort/icons/eye", 92).Out(out var seen),
            Kit.Icon(EditAssets.ART + "eye-shut", 92).Out(out var unseen)
        );
        return Kit.Screen(
                Kit.Title(out var title, ButtonStyle.Secondary).With(titleGroup).Anchored(Anchor.Bottom, 0, 16),
                Kit.Pill(Kit.Caption(out var hint)).Anchored(Anchor.BottomLeft, Theme.MARGIN, 32),
                Kit.TileButton(ButtonStyle.Secondary, eye, "screen.drag_object.buildings", out var hide)
                    .Named("HideBuildings")
                    .Anchored(Anchor.BottomRight, Theme.MARGIN, 16),
                toolbar.Pinned(Anchor.Center),
                new Node("CanvasWorld")
                    .With(canvas, new FennickGraphicRaycaster(), new CanvasWorldEditMode())
                    .Add(follow)
                    .Pinned(Anchor.Center)
            )
            .With(
                new DragObjectScreen
                {
                    PlayOpenScreenSoundAutomatically = false,
                    ShouldShowWorld = true,
                    CancelButton = cancel,
                    CanvasWorld = canvas,
                    m_confirmButton = confirm,
                    m_confirmIcon = confirmIcon,
                    m_addToStorageButton = store,
                    m_storageIcon = storageIcon,
                    m_flipButton = flip,
                    m_flipIcon = flipIcon,
                    m_hideBuildingsButton = hide,
                    m_buildingsVisibleImage = seen,
                    m_buildingsHiddenImage = unseen,
                    m_titleText = title,
                    m_hintText = hint,
                    m_followObject = follow,
                    m_leftArrow = left,
                    m_rightArrow = right,
                    m_downArrow = down,
                    m_upArrow = up,
                }
            );
    }

    private static Node Tool(string name, ButtonStyle style, Node icon, out Button button, float size = BUTTON_SIZE) =>
        Kit.SmallButton(style, out button, icon)
            .Named(name)
            .Padded(new Edges(0, 4, 0, 18))
            .AtLeast(0, 0)
            .Sized(size, size * 1.06f);

    /// <summary>Lies flat on the ground beside its node, and points away from the building.</summary>
    private static Node Arrow(string name, int x, int y) =>
        new Node(name) { LocalScale = new Vector2(x, 1) * 0.01f }.Add(
            Kit.Picture(EditAssets.ART + (y > 0 ? "arrow-back" : "arrow-front"))
                .Solid()
                .Pinned(Anchor.Center, 40, 24 * y)
                .Drifting(10, 6 * y, 0.5f)
        );
}
