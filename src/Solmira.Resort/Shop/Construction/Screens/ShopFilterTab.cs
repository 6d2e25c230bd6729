using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Shop.Construction.Screens;

/// <summary>One kind of decoration, with the number of its new items.</summary>
internal sealed class ShopFilterTab : Component
{
    internal required Toggle m_toggle;
    internal required Node m_notificationIcon;
    internal required Label m_notificationText;
    internal required Label m_iconText;

    private static readonly Color s_selectedTextColor = Color.White;
    private static readonly Color s_unselectedTextColor = Theme.Stone.Light;

    private Action<ShopDecorationFilters>? m_onFilterSelected;
    private ShopDecorationFilters m_shopFilter;

    public static Node Template(ShopDecorationFilters filter, ToggleGroup group)
    {
        var on = Kit.Stack().On("resort/cells/tab-on").Fill();
        var off = Kit.Stack().On("resort/cells/tab-off").Fill(new Edges(Top: 16));
        var word = Kit.Text(Theme.Caption with { Size = 34 }, $"screen.shopping.tab.{filter}", out var text);
        var toggle = new Toggle
        {
            ShownWhenOn = on,
            ShownWhenOff = off,
            Group = group,
        };
        return Kit.Stack(
                off,
                on,
                word,
                Kit.NewsBadge(out var count).Pinned(Anchor.TopRight, -14, -18).Out(out var badge)
            )
            .Named($"{filter}")
            .Padded(new Edges(Top: 18))
            .Sized(256, 100)
            .With(
                new PointerArea(),
                toggle,
                new PressScale(word),
                new ShopFilterTab
                {
                    m_toggle = toggle,
                    m_notificationIcon = badge,
                    m_notificationText = count,
                    m_iconText = text,
                }
            );
    }

    public void Initialize(Action<ShopDecorationFilters> onFilterSelected, ShopDecorationFilters filter)
    {
        (m_onFilterSelected, m_shopFilter) = (onFilterSelected, filter);
        m_iconText.TextColor = s_unselectedTextColor;
        m_toggle.ValueChanged += OnToggled;
    }

    /// <summary>Turning on a tab that is on applies its filter again.</summary>
    public void SetState(bool state)
    {
        m_toggle.IsOn = false;
        m_toggle.IsOn = state;
    }

    public void UpdateNotificationState(int quantity)
    {
        m_notificationIcon.SetActive(quantity > 0);
        m_notificationText.Text = $"{quantity}";
    }

    private void OnToggled(bool isOn)
    {
        m_iconText.TextColor = isOn ? s_selectedTextColor : s_unselectedTextColor;
        if (isOn)
            m_onFilterSelected?.Invoke(m_shopFilter);
        else
            UpdateNotificationState(0);
    }
}
