namespace Solmira.Game.BattleMeta.Shop;

/// <summary>The zone that takes the ready button's place while a hero is dragged, and says what selling it gives.</summary>
internal sealed class SellPanelView : Component, IOnLoadComplete, IPointerEnterHandler, IPointerExitHandler
{
    internal required Label m_refund;

    [Inject]
    private readonly BattleShopManager m_shop = null!;

    [Inject]
    private readonly BattleManaManager m_manaManager = null!;

    // Switched on under the loading cover, so that it is created and listens.
    public static Node Template() =>
        Kit.Column(
                Kit.Text(Theme.Title, "battle.shop.sell"),
                Kit.Row(
                        Kit.Text(Theme.Title with { Color = Theme.Secondary.Light }, out var refund),
                        Kit.Icon("mana", 64)
                    )
                    .Gap(0)
            )
            .Named("Sell zone")
            .On("board/sell-zone")
            .Solid()
            .Gap(-4)
            .Sized(440, 196)
            .With(new SellPanelView { m_refund = refund });

    public void OnLoadComplete() => Hide();

    public void OnPointerEnter(PointerEvent pointer) => SetHovered(true);

    public void OnPointerExit(PointerEvent pointer) => SetHovered(false);

    protected override void OnCreate()
    {
        Listen<OnStartDragUnitSignal>(Show);
        Listen<OnFinishDragUnitSignal>(Hide);
    }

    private void Show(OnStartDragUnitSignal signal)
    {
        if (!m_shop.CanSellUnits() || signal.BattleUnit.BattleUnitData is not PlayerBattleUnitData hero)
            return;
        m_refund.Text = $"+{m_manaManager.GetConvertedSellCost(hero)}";
        Node.SetActive(true);
        Node.LocalScale = new Vector2(0.7f);
        SetHovered(false);
    }

    private void Hide()
    {
        Node.SetActive(false);
        m_shop.IsOnSellZone = false;
    }

    private void SetHovered(bool isHovered)
    {
        m_shop.IsOnSellZone = isHovered;
        Node.Get<Image>().OwnLook.Flash = isHovered ? 0.2f : 0;
        Node.KillTweens();
        Node.TweenScale(isHovered ? 1.1f : 1, 0.16f).Ease(Ease.OutBack).Unscaled();
    }
}
