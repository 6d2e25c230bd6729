namespace Solmira.Resort.Guilds.Screens;

/// <summary>A pennant over the board. The chosen one is golden and hangs lower.</summary>
internal sealed class GuildScreenTabButton : Component
{
    internal required Image m_backgroundImage;
    internal required Node m_notificationIcon;

    public required GuildScreenTabType TabType { get; init; }
    public required Button Button { get; init; }
    public bool NotificationState => m_notificationIcon.IsActiveSelf;

    public static Node Template(GuildScreenTabType type, string icon, string key) =>
        Kit.Tappable(
                out var button,
                Kit.Stack(
                    Kit.Picture(GuildKit.ART + "pennant", out var background).Anchored(Anchor.Top),
                    Kit.Row(Kit.Icon(icon, 56), Kit.Caption(key)).Gap(8).Anchored(Anchor.Top, 0, 22),
                    GuildKit.Dot().Out(out var dot)
                )
            )
            .Named($"{type}")
            .Sized(270, 110)
            .With(
                new GuildScreenTabButton
                {
                    TabType = type,
                    Button = button,
                    m_backgroundImage = background,
                    m_notificationIcon = dot,
                }
            );

    public void SetSelected() => m_backgroundImage.Sprite = Art.Get(GuildKit.ART + "pennant-chosen");

    public void SetUnselected() => m_backgroundImage.Sprite = Art.Get(GuildKit.ART + "pennant");

    public void SetNotificationState(bool state) => m_notificationIcon.SetActive(state);
}
