using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>Reveals new heroes and spells one after another: first a dark shape, then the whole with its details.</summary>
internal sealed partial class UnlockEventScreen : CampaignScreen<UnlockEventScreenController>
{
    private const float SUSPENSE_SECONDS = 1.5f;
    private const float REVEAL_SECONDS = 1;

    /// <summary>How much of the shine has room beside the details.</summary>
    private const float SHINE_ASIDE = 0.74f;

    internal required Node m_phase1;
    internal required Node m_phase2;
    internal required CanvasGroup m_unlockedCanvasGroup;
    internal required Label m_titleText;
    internal required Label m_phaseTwoTitleText;
    internal required Label m_nameText;
    internal required Image m_rarityImage;
    internal required Image m_shine;
    internal required Node m_stage;
    internal required ParticleEmitter m_fanfare;
    internal required UnitFigure m_characterImage;
    internal required Image m_skillImage;
    internal required Node m_spellMedal;
    internal required Node m_characterInfoContainer;
    internal required Label m_descriptionText;
    internal required HeroHeadline m_headline;
    internal required CharacterDetailSkills m_skills;
    internal required Button m_informationButton;
    internal required Node m_spellInfoContainer;
    internal required Label m_spellEffectDescription;
    internal required Label m_spellEffectText;
    internal required Label m_spellEffectDuration;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly PreBattleSharedInfo m_sharedInfo = null!;

    [Inject]
    private readonly DeckService m_deckService = null!;

    private UnlockScreenInfo m_currentScreen;
    private Tween? m_step;

    public required Button NextButton { get; init; }

    public void HideOrNext()
    {
        if (Controller.unlockScreenInfos.Count > 0)
            SetupNewUnlock();
        else
            Hide();
    }

    public void ShowHeroInformation()
    {
        if (m_deckService.GetCharacterDeckInfo(m_currentScreen.data?.Key) is { } hero)
            m_sharedInfo.ShowCharacterDetails(hero);
    }

    protected override void OnInit()
    {
        NextButton.Clicked += HideOrNext;
        m_informationButton.Clicked += ShowHeroInformation;
    }

    protected override void OnBack()
    {
        if (m_phase2.IsActiveSelf)
            HideOrNext();
        else
            m_step?.Complete();
    }

    // Before the screen fades in, so that it never does so empty.
    protected override void OnBeforeShow() => SetupNewUnlock();

    protected override void OnAfterHide() => m_step?.Kill();

    private void SetupNewUnlock()
    {
        if (!Controller.unlockScreenInfos.TryPop(out m_currentScreen))
            return;
        m_step?.Kill();
        m_phase1.SetActive(true);
        m_phase2.SetActive(false);
        m_characterInfoContainer.SetActive(m_currentScreen.isCharacter);
        m_informationButton.Node.SetActive(m_currentScreen.isCharacter);
        m_spellInfoContainer.SetActive(m_currentScreen.isSpell);
        m_spellMedal.SetActive(m_currentScreen.isSpell);
        m_characterImage.Show(m_currentScreen.data);
        m_stage.AnchoredPosition = m_stage.AnchoredPosition with { X = 0 };
        m_stage.LocalScale = Vector2.One;
        m_rarityImage.Node.AnchoredPosition = Vector2.Zero;
        m_rarityImage.Color = Theme.Night.Base;
        m_shine.Color = Color.White;
        m_shine.Node.LocalScale = Vector2.One;
        if (m_currentScreen.data is { } hero)
            LoadCharacter(hero);
        else
            LoadPlayerSkill(m_currentScreen.key);

        if (Controller.IsDescriptionMode)
            SwapPhases();
        else
            m_step = m_unlockedCanvasGroup.TweenAlpha(1, SUSPENSE_SECONDS).From(0).OnComplete(SwapPhases);
    }

    private void LoadCharacter(PlayerBattleUnitData hero)
    {
        m_titleText.Text = m_i18N.Get("unlock.hero");
        m_phaseTwoTitleText.Text = m_i18N.Get("unlock.new_hero");
        m_nameText.Text = m_i18N.GetCharacterName(hero);
        m_descriptionText.Text = m_i18N.GetCharacterDescription(hero);
        m_headline.Show(hero);
        m_skills.SetupUnitSkills(hero);
        m_characterImage.Skeleton.Color = s_hiddenColor;
    }

    private void LoadPlayerSkill(string key)
    {
        m_titleText.Text = m_i18N.Get("unlock.spell");
        m_phaseTwoTitleText.Text = m_i18N.Get(Controller.IsDescriptionMode ? "unlock.known_spell" : "unlock.new_spell");
        m_nameText.Text = m_i18N.Get($"playerspell.{key}.name");
        m_spellEffectDescription.Text = m_i18N.Get($"playerspell.{key}.description");
        m_spellEffectText.Text = m_i18N.Get($"playerspell.{key}.effect");
        m_spellEffectDuration.Text = m_i18N.Get($"playerspell.{key}.duration");
        m_skillImage.Sprite = m_assetService.GetPlayerSpellSprite(key);
        m_skillImage.Color = s_hiddenColor.WithAlpha(0);
    }

    private void SwapPhases()
    {
        m_phase1.SetActive(false);
        m_phase2.SetActive(true);
        Visual picture = m_currentScreen.isCharacter ? m_characterImage.Skeleton : m_skillImage;
        var colors = Theme.Of(m_currentScreen.isCharacter ? CampaignKit.GradeOf(m_currentScreen.rarity) : Grade.Rare);
        m_shine.Color = colors.Light;
        m_step = Tween
            .Together(
                picture.TweenColor(Color.White, REVEAL_SECONDS),
                m_rarityImage.TweenColor(Color.Lerp(colors.Base, colors.Light, 0.4f), 0.3f),
                m_stage.TweenAnchoredX(STAGE_ASIDE, 0.4f).Ease(Ease.OutCubic),
                m_stage.TweenScale(STAGE_SCALE_ASIDE, 0.4f),
                m_rarityImage.Node.TweenAnchoredX(STAGE_ASIDE, 0.4f).Ease(Ease.OutCubic),
                m_shine.Node.TweenScale(SHINE_ASIDE, 0.4f)
            )
            .For(this);
        if (Controller.IsDescriptionMode)
            return;
        m_fanfare.Play();
        m_characterImage.Perform(UnitClips.ULTIMATE_SKILL);
    }
}
