namespace Solmira.Resort.Trade.Dealer.Screens;

/// <summary>A drawer with a product that the dealer can be sent for.</summary>
internal sealed class DrugDealerItemView : Component
{
    internal required Image m_itemIcon;
    internal required Node m_selectedFrame;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private IItem m_item = null!;

    public required Button Button { get; init; }

    public static Node Template()
    {
        var drawer = Kit.Stack(
            Kit.Picture(WagonKit.ART + "drawer"),
            Kit.Highlight().Tinted(Theme.Reward.Base).Fill(-2).Hidden().Out(out var frame),
            Kit.Icon(out var icon, 104).Pinned(Anchor.Center, 0, 10)
        );
        return Kit.Tappable(out var button, drawer)
            .With(
                new DrugDealerItemView
                {
                    Button = button,
                    m_itemIcon = icon,
                    m_selectedFrame = frame,
                }
            );
    }

    public void SetDrugDealerItem(IItem item)
    {
        (m_item, Node.Name) = (item, item.Key);
        m_itemIcon.Sprite = m_assetService.GetItemSprite(item);
    }

    public void SetOutline(bool isSelected) => m_selectedFrame.SetActive(isSelected);

    protected override void OnCreate() => Button.Clicked += OnButtonClicked;

    private void OnButtonClicked()
    {
        m_signalBus.Fire(new OnPlayerSelectItemToFetch());
        m_screenManager.GetScreen<DrugDealerHireScreen>().SelectItem(m_item);
    }

    public sealed class Factory : FactoryBase
    {
        public DrugDealerItemView Create(Node parent) => Container.Instantiate<DrugDealerItemView>(Template(), parent);
    }
}
