using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Guilds.Screens;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Guilds;

/// <summary>Opens the guild house. Its dot is for the chat and the screen to set.</summary>
internal sealed class HUDGuild() : HUDFeatureButton(FeatureKeys.GUILD)
{
    internal required Button m_button;
    internal required Node m_notification;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    public bool NotificationState => m_notification.IsActiveSelf;

    public static Node Template(out HUDGuild widget) =>
        HudKit
            .Tile("guild-banner", "hud.guild", out var button)
            .Add(GuildKit.Dot().Out(out var dot))
            .AsWidget("Guild", widget = new HUDGuild { m_button = button, m_notification = dot });

    public void SetNotificationState(bool state) => m_notification.SetActive(state);

    protected override void WireFeature() => m_button.Clicked += () => m_screenManager.GetScreen<GuildScreen>().Show();
}
