using Solmira.Resort.Hud.Settings;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Buttons;

internal sealed class HUDSettings : HUDWidget
{
    internal required Button m_button;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    public static Node Template(out HUDSettings widget) =>
        Kit.IconButton(ButtonStyle.Secondary, "gear", out var button)
            .AsWidget("Settings", widget = new HUDSettings { m_button = button });

    protected override void Wire() => m_button.Clicked += () => m_screenManager.GetScreen<SettingsScreen>().Show();
}
