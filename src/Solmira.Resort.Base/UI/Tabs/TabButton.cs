namespace Solmira.Resort.UI.Tabs;

/// <summary>A tab with a word, an icon and a count. The selected one is golden and stands taller.</summary>
internal sealed class TabButton : Component, ITabButton
{
    internal required Button m_button;
    internal required Image m_backgroundImage;
    internal required Label m_buttonText;
    internal required Image m_tabIcon;
    internal required Node m_notificationIcon;
    internal required Label m_notificationText;
    internal Node? m_ropeDetail = null;
    internal bool m_playTabAnimation = true;

    [Inject]
    private readonly AssetService m_assetService = null!;

    private Color m_selectedColor = Color.White;
    private Color m_unselectedColor = Theme.Stone.Light;
    private string m_screenName = "";
    private Action<ITabButton>? m_onButtonClicked;

    public int EnumIndex { get; set; }
    public bool IsActive { get; private set; }
    public string Name => m_buttonText.Text;
    public TabsContainer TabsContainer => Node.Parent!.GetOrAdd<TabsContainer>();

    public static Node Template()
    {
        var background = new Image();
        var face = Kit.Row(Kit.Icon(out var icon, 62).Hidden(), Kit.Caption(out var text)).Gap(Theme.SMALL_GAP);
        var button = new Button();
        return Kit.Stack(
                new Node("Background").With(background).Tall(84).Docked(Anchor.Bottom),
                face,
                Kit.Badge(out var count).Pinned(Anchor.TopRight, -14, -22).Hidden().Out(out var badge)
            )
            .Named("Tab")
            .Padded(new Edges(28, 22, 32, 0))
            .AtLeast(230, 100)
            .With(
                new PointerArea(),
                button,
                new PressScale(face),
                Kit.ClickSound(),
                new TabButton
                {
                    m_button = button,
                    m_backgroundImage = background,
                    m_buttonText = text,
                    m_tabIcon = icon,
                    m_notificationIcon = badge,
                    m_notificationText = count,
                }
            );
    }

    public void Init(Action<ITabButton> onButtonClicked, string screenName, string buttonText)
    {
        (m_onButtonClicked, m_screenName) = (onButtonClicked, screenName);
        m_button.Clicked -= OnClicked;
        m_button.Clicked += OnClicked;
        if (buttonText.Length > 0)
            m_buttonText.Text = buttonText;
        SetInactive();
        Show();
    }

    public void SetActive()
    {
        TabsContainer.SetActiveTab(this);
        Select(true);
    }

    public void SetInactive() => Select(false);

    public void SetActiveButton() => m_button.Interactable = true;

    public void SetInactiveButton() => m_button.Interactable = false;

    public void Show() => Node.SetActive(true);

    public void Hide() => Node.SetActive(false);

    public void ShowNotification(string notificationText)
    {
        m_notificationIcon.SetActive(true);
        m_notificationText.Text = notificationText;
        m_notificationText.Node.SetActive(notificationText.Length > 0);
    }

    public void HideNotification() => m_notificationIcon.SetActive(false);

    public void SetIcon(string key)
    {
        m_tabIcon.Sprite = m_assetService.GetTabIconSprite(key);
        m_tabIcon.Node.SetActive(m_tabIcon.Sprite is not null);
    }

    public void SetTextColors(Color selected, Color unselected) =>
        (m_selectedColor, m_unselectedColor) = (selected, unselected);

    public void DisableRopeDetail() => m_ropeDetail?.SetActive(false);

    public Tween DOAnchorPosY(float endValue, float duration) => Node.TweenAnchoredY(endValue, duration);

    private void OnClicked()
    {
        SetActive();
        m_onButtonClicked?.Invoke(this);
    }

    private void Select(bool isSelected)
    {
        IsActive = isSelected;
        m_buttonText.TextColor = m_tabIcon.Color = isSelected ? m_selectedColor : m_unselectedColor;
        m_backgroundImage.Sprite = isSelected
            ? m_assetService.GetTabSelectedSprite(m_screenName)
            : m_assetService.GetTabUnselectedSprite(m_screenName);
        var background = m_backgroundImage.Node.Tall(m_backgroundImage.NativeSize.Y);
        if (!m_playTabAnimation)
            return;
        background.KillTweens();
        background.TweenScale(isSelected ? 1.05f : 1, 0.25f).Unscaled();
    }

    public sealed class Factory : FactoryBase, ITabButtonFactory
    {
        public ITabButton Create(Node parent) => Container.Instantiate<TabButton>(Template(), parent);
    }
}
