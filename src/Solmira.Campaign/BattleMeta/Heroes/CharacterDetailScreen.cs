using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>One hero in full: figure, stats, skills and story, and the place to level it up.</summary>
internal sealed partial class CharacterDetailScreen : CampaignScreen<CharacterDetailScreenController>
{
    private const int UPGRADE_BURST = 100;

    internal required Label m_characterName;
    internal required Label m_characterDescription;
    internal required Label m_characterInfo;
    internal required HeroHeadline m_headline;
    internal required UnitFigure m_characterImage;
    internal required Node m_chest;
    internal required Image m_shine;
    internal required HeroSheet m_mainPanel;
    internal required HeroSheet m_characterDetailsBox;
    internal required CharacterDetailSkills m_characterSkillsObject;
    internal required Node m_characterInfoScroll;
    internal required CharacterLevelUpgradeView m_characterLevelUpgradeView;
    internal required TimelinePlayer m_heroUpgrade;
    internal required Button m_backButton;
    internal required Button m_figureButton;

    [Inject]
    private readonly PreBattleSharedInfo m_sharedInfo = null!;

    [Inject]
    private readonly BattleExplosionService m_explosionService = null!;

    [Inject]
    private readonly CurrencyHUD m_currencyHUD = null!;

    private CharacterDeckInfo m_currentCharacter = null!;

    public required Button SkillButton { get; init; }
    public required Button InfoButton { get; init; }
    public required Button DetailsButton { get; init; }
    public required Button DetailsCloseButton { get; init; }
    public required Button HomeButton { get; init; }
    public Button UpgradeCharacterLevel => m_mainPanel.UpgradeButton;
    public Button UpgradeCharacterLevelDetails => m_characterDetailsBox.UpgradeButton;
    public Button ContinueButton => m_characterLevelUpgradeView.ContinueButton;

    public void SetCurrentCharacter(CharacterDeckInfo character)
    {
        m_currentCharacter = character;
        UpdateCharacterDetailsTexts(character.data);
        UpdateCharacterUI();
        ShowPage(m_mainPanel);
        ActiveSkillsSection();
    }

    public void UpgradeCharacter()
    {
        // While the last level is being celebrated, a press is the second half of a double click.
        if (m_heroUpgrade.IsPlaying || !Controller.TryUpgradeCharacter(m_currentCharacter))
            return;
        UpdateCharacterUI();
        OnUpgradeUnit();
    }

    public void BackToHome() => m_sharedInfo.LeaveHeroes();

    protected override void OnInit()
    {
        m_backButton.Clicked += Hide;
        HomeButton.Clicked += BackToHome;
        UpgradeCharacterLevel.Clicked += UpgradeCharacter;
        UpgradeCharacterLevelDetails.Clicked += UpgradeCharacter;
        SkillButton.Clicked += ActiveSkillsSection;
        InfoButton.Clicked += ActivateInfoSection;
        DetailsButton.Clicked += ActivateDetailsSection;
        DetailsCloseButton.Clicked += ActivateDetailsSection;
        ContinueButton.Clicked += CloseLevelUpView;
        m_figureButton.Clicked += () => m_characterImage.Perform(UnitClips.SPECIAL_SKILL);
    }

    protected override void OnBack()
    {
        if (m_mainPanel.Node.IsActiveSelf)
            Hide();
        else
            ShowPage(m_mainPanel);
    }

    private void UpdateCharacterDetailsTexts(PlayerBattleUnitData hero)
    {
        m_characterName.Text = m_i18N.GetCharacterName(hero);
        m_characterDescription.Text = m_i18N.GetCharacterDescription(hero);
        m_characterInfo.Text = m_i18N.GetCharacterInfo(hero);
        m_headline.Show(hero);
        m_characterImage.Show(hero);
        m_shine.Color = Theme.Of(CampaignKit.GradeOf(hero.Rarity)).Light;
    }

    private void UpdateCharacterSkills() => m_characterSkillsObject.SetupUnitSkills(m_currentCharacter.data);

    private void UpdateCharacterUI()
    {
        m_mainPanel.Show(m_currentCharacter, Controller);
        m_characterDetailsBox.Show(m_currentCharacter, Controller);
    }

    private void OnUpgradeUnit()
    {
        m_currencyHUD.UpdateCurrency();
        m_explosionService.Explode(
            ExplosionType.Item,
            UPGRADE_BURST,
            isWorldPosition: false,
            target: m_chest,
            itemKey: ItemConstants.SoftCurrency
        );
        m_heroUpgrade.Play();
    }

    private void OpenCharacterLevelUpView()
    {
        ShowPage(m_characterLevelUpgradeView);
        m_characterLevelUpgradeView.UpdateLevelUpViewStats(m_currentCharacter);
    }

    private void CloseLevelUpView() => ShowPage(m_mainPanel);

    private void ActiveSkillsSection() => ShowSection(showsSkills: true);

    private void ActivateInfoSection() => ShowSection(showsSkills: false);

    private void ActivateDetailsSection() =>
        ShowPage(m_characterDetailsBox.Node.IsActiveSelf ? m_mainPanel : m_characterDetailsBox);

    private void ShowSection(bool showsSkills)
    {
        m_characterSkillsObject.Node.SetActive(showsSkills);
        m_characterInfoScroll.SetActive(!showsSkills);
        UpdateCharacterSkills();
        SkillButton.Node.Get<Image>().Sprite = Art.Get(showsSkills ? "kit/tab-on" : "kit/tab-off");
        InfoButton.Node.Get<Image>().Sprite = Art.Get(showsSkills ? "kit/tab-off" : "kit/tab-on");
    }

    /// <summary>The main panel, the details box and the level-up view take turns in one place.</summary>
    private void ShowPage(Component page)
    {
        m_mainPanel.Node.SetActive(page == m_mainPanel);
        m_characterDetailsBox.Node.SetActive(page == m_characterDetailsBox);
        if (page != m_characterLevelUpgradeView)
            m_characterLevelUpgradeView.CloseLevelUpView();

        // Their tooltips were forgotten while the panel was away.
        UpdateCharacterSkills();
    }
}
