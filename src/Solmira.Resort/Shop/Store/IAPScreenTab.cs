namespace Solmira.Resort.Shop.Store;

/// <summary>The tab of one panel, with a dot while that has something to take.</summary>
internal sealed class IAPScreenTab : Component
{
    internal required Toggle m_toggle;
    internal required Label m_text;
    internal required Node m_notification;

    [Inject]
    private readonly I18N m_i18N = null!;

    private IAPScreenPanel? m_target;
    private Action<IAPScreenPanel, bool>? m_onTabSelected;
    private bool m_isByUser = true;

    public bool ToggleStatus => m_toggle.IsOn;
    public bool HasNotification => m_target?.IAPScreenItemBase?.HasNotification == true;
    public string Title => m_text.Text;

    public static Node Template()
    {
        var (on, off) = (new Node("On").On("kit/tab-on").Fill(), new Node("Off").On("kit/tab-off").Fill());
        var toggle = new Toggle { ShownWhenOn = on, ShownWhenOff = off };
        var label = Kit.Caption(out var text);
        var dot = Kit.Alert().Scaled(0.7f).Named("Dot").Pinned(Anchor.TopRight, -18, -14);
        var tab = new IAPScreenTab
        {
            m_toggle = toggle,
            m_text = text,
            m_notification = dot,
        };
        toggle.ValueChanged += tab.OnTabChanged;
        return Kit.Stack(off, on, label, dot)
            .With(new PointerArea(), toggle, new PressScale(label), tab)
            .Padded(new Edges(24, 14, 24, 0))
            .Tall(80)
            .AtLeast(160);
    }

    /// <param name="onTabSelected">Also hears whether the player chose it.</param>
    public void InitializeTab(
        string groupKey,
        IAPScreenPanel target,
        ToggleGroup toggleGroup,
        Action<IAPScreenPanel, bool> onTabSelected
    )
    {
        (Node.Name, m_toggle.Group, m_target, m_onTabSelected) = (
            $"Tab_{groupKey}",
            toggleGroup,
            target,
            onTabSelected
        );
        var shortName = $"screen.iap.altergroup.{groupKey}";
        m_text.Text = m_i18N.Get(m_i18N.Has(shortName) ? shortName : $"screen.iap.group.{groupKey}");
        OnTabChanged(false);
        CheckNotification();
    }

    public void SetState(bool state)
    {
        m_isByUser = false;
        m_toggle.IsOn = state;
        m_isByUser = true;
    }

    public void CheckNotification() => m_notification.SetActive(HasNotification);

    public void OnTabChanged(bool state)
    {
        m_text.TextColor = state ? Color.White : Theme.Paper.Base;
        if (state)
            m_onTabSelected?.Invoke(m_target!, m_isByUser);
    }

    // A free product is taken, and comes back, while the store is open.
    protected override void OnLateUpdate() => CheckNotification();
}
