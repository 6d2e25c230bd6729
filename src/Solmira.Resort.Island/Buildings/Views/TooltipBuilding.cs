using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.Buildings.Views;

/// <summary>The label over a building with its name and appeal, from a tap on it until a tap elsewhere, or until one is lifted.</summary>
internal sealed class TooltipBuilding : Component, IDismissible
{
    private const float FADE_SECONDS = 0.3f;

    /// <summary>The lowest share of a picture, where only its plot's corner shows. A label below the building may lie on it.</summary>
    private const float BARE_GROUND = 0.12f;

    internal required BuildingView m_buildingView;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    // Built at the first tap: most of the island's streets and fences never get one.
    private CanvasGroup? m_canvasGroup;
    private StaysInView m_place = null!;
    private Node m_containerTransform = null!;
    private bool m_isShown;
    private bool m_isClicked;

    bool IDismissible.CanBeDismissed => m_isShown && !IsDestroyed;

    public static Node Template(BuildingView view) =>
        new Node("Tooltip").With(new TooltipBuilding { m_buildingView = view });

    public void OnBuildingClicked(OnBuildingClickedSignal signal)
    {
        if (signal.Building != m_buildingView.Building)
            return;
        if (
            (!signal.Building.IsUpgrading || m_friendMode.IsFriendMode)
            && m_screenManager.ScreenStackCount == 0
            && !m_isShown
        )
            ShowTooltip();
        m_isClicked = m_isShown;
    }

    public void ShowTooltip()
    {
        if (
            m_buildingView is not { Building: { } building, SpriteRenderer: { } picture }
            || (building.IsLocked && !m_friendMode.IsFriendMode)
        )
            return;
        m_canvasGroup ??= BuildLabel(building.Model.Name, GetAppealAmount());

        // Noted now, since the click is about to squash the picture.
        m_place.Spared = Rect.Between(picture.Bounds.At(new Vector2(0, BARE_GROUND)), picture.Bounds.Max);
        Node.Position = picture.Bounds.At(new Vector2(0.5f, 1));
        m_canvasGroup.Node.SetActive(true);
        Enabled = m_isShown = m_isClicked = true;
        DoShowAnimation();
        m_screenManager.NoteDismissible(this);
    }

    public void HideToolTip()
    {
        m_canvasGroup?.Node.SetActive(false);
        Enabled = m_isShown = false;
    }

    public void DoShowAnimation()
    {
        m_canvasGroup?.KillTweens();
        m_canvasGroup?.TweenAlpha(1, 0.2f).From(0).Ease(Ease.OutSine);
        m_containerTransform.TweenScale(1, FADE_SECONDS).From(new Vector2(0.05f, 1)).Ease(Ease.OutQuint);
    }

    public void DoHideAnimation()
    {
        if (m_isClicked)
            return;

        // It counts as closed from here, so that a tap during the fade opens it again.
        m_isShown = false;
        m_canvasGroup?.TweenAlpha(0, FADE_SECONDS).Ease(Ease.OutSine).OnComplete(HideToolTip);
    }

    public int GetAppealAmount() =>
        m_shopItemManager.GetShopItemByBuildingId(m_buildingView.Building!.Model.Id)?.AppealReward?.Quantity ?? 0;

    protected override void OnCreate()
    {
        Listen<OnBuildingClickedSignal>(OnBuildingClicked);
        Listen<OnEnterEditModeSignal>(Close);
        Enabled = false;
    }

    protected override void OnUpdate()
    {
        if (!m_isShown || !Pointer.WentUp)
            return;
        DoHideAnimation();
        m_isClicked = false;
    }

    void IDismissible.Dismiss() => Close();

    private void Close()
    {
        m_isClicked = false;
        if (m_isShown)
            DoHideAnimation();
    }

    private CanvasGroup BuildLabel(string name, int appeal)
    {
        m_containerTransform = Kit.Pill(Kit.Verbatim(Theme.Caption, name)).Named("BuildingName");
        if (appeal > 0)
            m_containerTransform.Add(
                Kit.Icon("resort/icons/appeal", 44),
                Kit.Verbatim(Theme.Caption, $"+{appeal}").Tinted(Theme.Reward.Base)
            );
        var label = Kit.Stack(m_containerTransform);
        m_place = new StaysInView(label);
        return Node.Spawn<CanvasGroup>(
            Balloon.Holding(out _, label, order: 1, hidesOthers: true).With(new CanvasGroup(), m_place)
        );
    }
}
