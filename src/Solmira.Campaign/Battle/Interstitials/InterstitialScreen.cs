using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Interstitials;

/// <summary>What a card introduces: a unit or a grid modifier.</summary>
internal sealed record InterstitialScreenController(BattleUnit? BattleUnit, string? ModifierKey) : IScreenController;

/// <summary>The card that introduces an enemy or a grid modifier. One without a picture closes itself.</summary>
internal sealed partial class InterstitialScreen : UIScreen<InterstitialScreenController>, IFreeToLeave
{
    private static readonly CardLook s_defaultLook = new(ButtonStyle.Danger, Theme.Reward.Base);
    private static readonly CardLook s_evilLook = new(ButtonStyle.Danger, Theme.Danger.Base);
    private static readonly CardLook s_modifierLook = new(ButtonStyle.Secondary, Theme.Secondary.Light);

    [Inject]
    private readonly AssetService m_assetService = null!;

    internal required Image m_backgroundImage;
    internal required Image m_titleBackgroundImage;
    internal required Image m_objectImage;
    internal required Label m_headerText;
    internal required Label m_objectName;
    internal required Label m_objectNickname;
    internal required Label m_objectDescription;
    internal required Button m_closeButton;

    private bool HasSprite => m_objectImage.Sprite is not null;

    protected override void OnInit() => m_closeButton.Clicked += Hide;

    protected override void OnBeforeShow()
    {
        m_objectImage.Sprite = null;
        if (Controller.BattleUnit is { } unit)
            SetUpCharacter(unit.BattleUnitView.InterstitialKey);
        else if (Controller.ModifierKey is { Length: > 0 } key)
            SetUpModifier(key);
    }

    protected override void OnAfterShow()
    {
        if (!HasSprite)
            Hide();
    }

    private void SetUpCharacter(string key)
    {
        var texts = $"unit.{key.ToLowerInvariant()}";
        var isBoss = key.Contains("Boss");
        Fill(
            m_assetService.GetBattleCharacterSprite(key),
            isBoss || key.Contains("Evil") ? s_evilLook : s_defaultLook,
            isBoss ? "interstitial.title_boss" : "interstitial.title_enemy",
            texts
        );
        m_objectNickname.Text = m_i18N.Get($"{texts}.nickname");
        m_objectNickname.Node.SetActive(true);
    }

    private void SetUpModifier(string key)
    {
        Fill(
            m_assetService.GetGridModifierSprite(key),
            s_modifierLook,
            "interstitial.title_grid_modifier",
            $"grid_modifier.{key.ToLowerInvariant()}"
        );
        m_objectNickname.Node.SetActive(false);
    }

    private void Fill(Sprite? picture, CardLook look, string headerKey, string texts)
    {
        m_objectImage.Sprite = picture;
        m_backgroundImage.Color = look.Background;
        m_titleBackgroundImage.Sprite = Theme.Piece("ribbon", look.Ribbon);
        m_headerText.Text = m_i18N.Get(headerKey);
        m_objectName.Text = m_i18N.Get($"{texts}.name");
        m_objectDescription.Text = m_i18N.Get($"{texts}.description");
        m_objectImage.Node.TweenScale(1, 0.5f).From(0.5f).Ease(Ease.OutBack).Unscaled();
    }

    private sealed record CardLook(ButtonStyle Ribbon, Color Background);
}
