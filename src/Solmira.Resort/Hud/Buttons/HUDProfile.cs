using Solmira.Resort.Economy.Avatars;

namespace Solmira.Resort.Hud.Buttons;

/// <summary>The player's portrait.</summary>
internal sealed class HUDProfile : HUDWidget
{
    internal required Image m_portrait;

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public static Node Template(out HUDProfile widget) =>
        Kit.Stack(Kit.Avatar(out var portrait, 116))
            .Padded(new Edges(Top: 12))
            .Solid()
            .AsWidget("Profile", widget = new HUDProfile { m_portrait = portrait });

    public override void Visible()
    {
        base.Visible();
        if (IsWired)
            ShowPortrait();
    }

    protected override void Wire() => ShowPortrait();

    private void ShowPortrait() => m_portrait.Sprite = m_assetService.GetAvatarSprite(m_avatarManager.PlayerAvatarKey);
}
