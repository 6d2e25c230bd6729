using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Shop;

/// <summary>The zone that takes the ready button's place while a hero is dragged, and says what selling it gives.</summary>
internal sealed class SellPanelView : Component, IOnLoadComplete, IPointerEnterHandler, IPointerExitHandler
{
    internal required Label m_refund;

    [Inject]
    private readonly BattleShopManager m_shop = null!;

    [Inject]
    private readonly BattleManaManager m_manaManager = null!;

    private bool m_isKeptOpen;

    // Switched on under the loading cover, so that it is created and listens.
    public static Node Template() =>
        Kit.Row(
                Kit.Text(Theme.Huge, "battle.shop.sell").Flex(),
                Kit.Icon("arrow-down", 72)
                    .Tinted(Theme.Danger.Light)
                    .With(new Pulse { Period = 0.8f, Swell = new Vector2(0.1f) }),
                Kit.Row(
                        Kit.Text(Theme.Huge with { Color = Theme.Secondary.Light }, out var refund),
                        Kit.Icon("mana", 76)
                    )
                    .Gap(0)
                    .Flex()
            )
            .Named("Sell zone")
            .On("board/sell-zone")
            .Solid()
            .Padded(new Edges(24, 8, 24, 0))
            .Sized(500, 176)
            .With(new SellPanelView { m_refund = refund });

    public void OnLoadComplete() => Hide();

    /// <summary>Shows the zone between drags as well, for a lesson about it.</summary>
    public void KeepOpen(PlayerBattleUnitData hero)
    {
        m_isKeptOpen = true;
        Offer(hero);
        Node.LocalScale = Vector2.One;
    }

    public void StopKeepingOpen()
    {
        m_isKeptOpen = false;
        Hide();
    }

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
        Offer(hero);
        Node.LocalScale = new Vector2(0.7f);
        SetHovered(false);
    }

    private void Offer(PlayerBattleUnitData hero)
    {
        m_refund.Text = $"+{m_manaManager.GetConvertedSellCost(hero)}";
        Node.SetActive(true);
    }

    private void Hide()
    {
        Node.SetActive(m_isKeptOpen);
        m_shop.IsOnSellZone = false;
    }

    private void SetHovered(bool isHovered)
    {
        m_shop.IsOnSellZone = isHovered;
        Node.Get<Image>().OwnLook.Flash = isHovered ? 0.08f : 0;
        Node.KillTweens();
        Node.TweenScale(isHovered ? 1.08f : 1, 0.16f).Ease(Ease.OutBack).Unscaled();
    }
}
