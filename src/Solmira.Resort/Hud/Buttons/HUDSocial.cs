using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Friends.Social;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Buttons;

/// <summary>Opens the list of friends.</summary>
internal sealed class HUDSocial() : HUDFeatureButton(FeatureKeys.SOCIAL)
{
    internal required Button m_button;
    internal required Node m_notification;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    public bool IsFeatureUnlocked => !CheckFeatureLocked();

    public static Node Template(out HUDSocial widget) =>
        Kit.IconButton(ButtonStyle.Secondary, "resort/icons/friends", out var button)
            .Add(Kit.Alert().Hidden().Out(out var dot))
            .AsWidget("Friends", widget = new HUDSocial { m_button = button, m_notification = dot });

    public void SetNotificationState(bool state) => m_notification.SetActive(state);

    protected override void WireFeature() => m_button.Clicked += () => m_screenManager.GetScreen<SocialScreen>().Show();
}
