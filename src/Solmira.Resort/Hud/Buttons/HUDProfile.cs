using Solmira.Common.UI.Raycasting;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Friends.Profile;
using Solmira.Resort.Guilds;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Buttons;

/// <summary>The player's portrait, which opens their profile.</summary>
internal sealed class HUDProfile : HUDWidget
{
    internal required Image m_portrait;
    internal required Button m_profileButton;

    [Inject]
    private readonly ProfileScreenController.Factory m_profileScreenControllerFactory = null!;

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public static Node Template(out HUDProfile widget) =>
        Kit.Stack(Kit.Tappable(out var button, Kit.Avatar(out var portrait, 116)).With(new PaleWhileLocked()))
            .Padded(new Edges(Top: 12))
            .AsWidget("Profile", widget = new HUDProfile { m_portrait = portrait, m_profileButton = button });

    public override void Visible()
    {
        base.Visible();
        if (IsWired)
            ShowPortrait();
    }

    protected override void Wire()
    {
        m_profileButton.Clicked += () => m_profileScreenControllerFactory.Open(LocalPlayer.Id);
        ShowPortrait();
    }

    private void ShowPortrait() => m_portrait.Sprite = m_assetService.GetAvatarSprite(m_avatarManager.PlayerAvatarKey);
}
