using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Screens;

/// <summary>A sign on the booth's awning, which shows one module's tab.</summary>
internal sealed class EventScreenModuleTabButton : Component
{
    private const float SWELL_SECONDS = 0.25f;

    internal required Image m_backgroundImage;
    internal required Button m_button;
    internal required Label m_text;
    internal required Node m_notificationIcon;

    public EventScreen? EventScreen { get; set; }
    public IEventModule? EventModule { get; set; }

    public static Node Template()
    {
        var sign = Kit.Stack(Kit.Text(Theme.Number with { Size = 34 }, out var text))
            .On("kit/tab-off")
            .Padded(new Edges(22, 10, 22, 0))
            .Sized(290, 76)
            .Add(Kit.Alert().Out(out var mark));
        var button = new Button();
        return Kit.Stack(sign.AlignedSelf(Align.End))
            .Named("Tab")
            .With(
                new PointerArea(),
                button,
                Kit.ClickSound(),
                new EventScreenModuleTabButton
                {
                    m_backgroundImage = sign.Get<Image>(),
                    m_button = button,
                    m_text = text,
                    m_notificationIcon = mark,
                }
            );
    }

    public void SetSelected() => SetLook("kit/tab-on", Color.White, height: 84, scale: 1.05f);

    public void SetUnselected() => SetLook("kit/tab-off", Theme.Paper.Base, height: 74, scale: 1);

    public void SetNotificationState(bool isShown) => m_notificationIcon.SetActive(isShown);

    public void SetTitle(string title) => m_text.Text = title;

    protected override void OnCreate() => m_button.Clicked += OnButtonClick;

    private void OnButtonClick() => EventScreen?.SelectTab(this);

    private void SetLook(string art, Color textColor, float height, float scale)
    {
        (m_backgroundImage.Sprite, m_text.TextColor) = (Art.Get(art), textColor);
        m_backgroundImage.Node.KillTweens();
        m_backgroundImage.Node.Tall(height).TweenScale(scale, SWELL_SECONDS).Unscaled();
    }
}
