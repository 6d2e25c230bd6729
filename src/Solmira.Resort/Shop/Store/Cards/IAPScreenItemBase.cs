using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>
/// A card of the store. A tap buys, unless it has been long enough to bring up the tooltip or has moved the list. The
/// price looks like a button, and takes a click of any length as one.
/// </summary>
internal abstract class IAPScreenItemBase : Component, IPointerDownHandler
{
    private const float TAP_SECONDS = 0.2f;
    private const float MIN_MOVE_THRESHOLD = 0.05f;

    [Inject]
    protected readonly IAPService m_iapService = null!;

    [Inject]
    protected readonly IIAPManager m_iapManager = null!;

    [Inject]
    protected readonly IAPPersistence m_persistence = null!;

    [Inject]
    protected readonly AssetService m_assetService = null!;

    [Inject]
    protected readonly I18N m_i18N = null!;

    private ScrollView m_scrollView = null!;
    private PointerEvent? m_press;
    private double m_startPressedTime;
    private float m_startScrollPosition;
    private bool m_isOnPrice;
    private bool m_isExplaining;

    public required CardParts Parts { get; init; }

    /// <summary>Whether its tab should have a dot.</summary>
    public bool HasNotification { get; protected set; }

    protected virtual bool HasTooltip => true;
    protected Vector2 BurstOrigin => Node.ToWorld(Node.Position);

    private bool IsHeldLong => !m_isOnPrice && Time.Now - m_startPressedTime > TAP_SECONDS;
    private bool HasListMoved =>
        MathF.Abs(m_scrollView.NormalizedPosition - m_startScrollPosition) >= MIN_MOVE_THRESHOLD;

    public virtual void Initialize(ScrollView scrollRect, IProduct product) => m_scrollView = scrollRect;

    public abstract void OnBuy();

    public void OnPointerDown(PointerEvent pointer)
    {
        m_scrollView.StopMovement();
        (m_press, m_startPressedTime, m_startScrollPosition) = (pointer, Time.Now, m_scrollView.NormalizedPosition);
        m_isOnPrice = Parts.Price.Node.Rect.Contains(pointer.PositionIn(Parts.Price.Node));
    }

    protected override void OnCreate() => Node.Get<Button>().Clicked += OnClicked;

    protected override void OnUpdate()
    {
        if (m_press is { IsPressed: false } or { IsDragging: true })
            m_press = null;
        Explain(HasTooltip && m_press is not null && IsHeldLong && !HasListMoved);
    }

    protected override void OnDisable()
    {
        m_press = null;
        Explain(false);
    }

    private void OnClicked()
    {
        if (!m_isExplaining && !HasListMoved)
            OnBuy();
    }

    private void Explain(bool isOn)
    {
        if (isOn == m_isExplaining)
            return;
        m_isExplaining = isOn;
        if (isOn)
            Parts.Ware.TooltipGenericShower!.PointerDown();
        else
            Parts.Ware.TooltipGenericShower!.HideTooltip();
    }
}

/// <summary>A card that shows its product anew whenever the store opens.</summary>
internal abstract class IAPScreenItemBase<T> : IAPScreenItemBase
    where T : class, IProduct
{
    public T Product { get; private set; } = null!;

    public sealed override void Initialize(ScrollView scrollRect, IProduct product)
    {
        base.Initialize(scrollRect, product);
        if (product is not T typed)
        {
            Log.Error("[IAPScreenItemBase][Initialize] product is null");
            return;
        }
        (Product, Node.Name) = (typed, typed.UniqueKey);
        SetData();
    }

    protected abstract void SetData();

    protected override void OnEnable()
    {
        if (Product is not null)
            SetData();
    }
}
