using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Common.Core.Animation;
using Solmira.Common.Tutorial;
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Team;

/// <summary>The camp before a stage: the deck, the spells, the enemies ahead and the button that starts it.</summary>
internal sealed partial class CharacterSelectionScreen : CampaignScreen<CharacterSelectionScreenController>, IHomeScreen
{
    private const float MESSAGE_SECONDS = 1;

    /// <summary>How long nothing must lie over the team before it speaks of a new hero. Prizes and talks come in a row.</summary>
    private const float QUIET_SECONDS = 0.8f;

    /// <summary>Nothing that the player did has called for this notice, so they may not look at once.</summary>
    private const float NEWCOMER_SECONDS = 8;

    /// <summary>From the cards down to the tallest hero's head.</summary>
    private const float STRIP_HEIGHT = 106;

    internal required DeckSlot[] m_selectSlots;
    internal required SpellSlot[] m_skillSlots;
    internal required Label m_teamPower;
    internal required TooltipGenericShower m_powerTooltip;
    internal required Label m_screenTitle;
    internal required StageBanner m_stageBanner;
    internal required Button m_backButton;
    internal required Button m_homeButton;
    internal required BattleWithoutCharacterView m_battleWithoutCharacterView;
    internal required Node m_enemyViewContainer;

    private readonly List<CharacterSelectionEnemyView> m_enemyViews = [];

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly PreBattleSharedInfo m_sharedInfo = null!;

    [Inject]
    private readonly DeckService m_deckService = null!;

    [Inject]
    private readonly BattleStageManager m_battleStageManager = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    public required Button StartBattleButton { get; init; }

    private BattleStage Stage => m_sharedInfo.CurrentSelectedStage!;

    public void StartBattle()
    {
        m_floatingTexts.ClearNotices();
        if (m_deckService.IsPlayerDeckEmpty())
        {
            m_battleWithoutCharacterView.TryEnterBattleWithoutCharacters(true);
            m_battleWithoutCharacterView.HideAfterTime(MESSAGE_SECONDS);
            return;
        }
        m_battleStageManager.StartStage(Stage);
        m_sharedInfo.SetHUDState(true);
        Hide();
    }

    public void BackToHome() => m_sharedInfo.ShowHome();

    public void OpenCharacterScreen(int idx)
    {
        m_deckService.OpenDeckSlot(idx);
        m_sharedInfo.ShowCharacterList();
    }

    public void OpenUnlockScreenDescriptionMode(string key) => m_sharedInfo.ShowUnlockScreenDescriptionMode(key);

    public void DisableAllTooltips()
    {
        foreach (var slot in m_selectSlots)
            slot.Card.DisableTooltip();
    }

    protected override void OnInit()
    {
        m_backButton.Clicked += BackToHome;
        m_homeButton.Clicked += BackToHome;
        StartBattleButton.Clicked += StartBattle;
        StartBattleButton.Refused += StartBattle;
    }

    protected override void OnBack() => BackToHome();

    protected override void OnBeforeShow()
    {
        m_deckService.onPlayerDeckUpdated += UpdateCharacterSelectionList;
        m_deckService.onSpellListUpdated += UpdateSpellDisplay;

        // The last stage's coins may arrive while this is open, and with them the upgrade marks.
        ListenWhileShown<RewardClaimedSignal>(OnRewardClaimed);
        UpdateCharacterSelectionList();
        UpdateSpellDisplay();
        m_powerTooltip.SetInfo(
            "character_selection.team_power",
            "character_selection.team_power.description",
            localized: true
        );
        m_screenTitle.Text = m_i18N.StageTitle(Stage.StageData.Key);
        m_stageBanner.Show(Stage);
        ShowEnemyViews();
    }

    protected override void OnAfterShow() => StartRoutine(PointOutNewcomer());

    protected override void OnAfterHide()
    {
        m_deckService.onPlayerDeckUpdated -= UpdateCharacterSelectionList;
        m_deckService.onSpellListUpdated -= UpdateSpellDisplay;
        ClearEnemyViews();
        DisableAllTooltips();
    }

    private void UpdateCharacterSelectionList()
    {
        foreach (var (index, (card, figure, vacancy)) in m_selectSlots.Index())
        {
            var hero = m_deckService.PlayerDeck[index];
            figure.Show(hero?.data);
            vacancy.SetActive(hero is null);
            card.Reset();
            if (hero is null)
            {
                card.Setup(invites: m_deckService.IsAnyoneFree);
                card.OverrideMainButtonFunction(() => OpenCharacterScreen(index));
                continue;
            }
            card.Setup(hero, hasTooltip: true, DisableAllTooltips);
            card.TooltipToggleButton.Clicked += () => figure.Perform(UnitClips.BASIC_ATTACK);
            card.SetPrimaryAction(() => OpenCharacterScreen(index), "tooltip.replace");
            card.SetSecondaryAction(() => m_sharedInfo.ShowCharacterDetails(hero), "tooltip.details");
        }
        UpdateTeamPowerUI();
        StartBattleButton.Interactable = !m_deckService.IsPlayerDeckEmpty();
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        UpdateCharacterSelectionList();
        if (signal.Reward is CharacterReward)
            StartRoutine(PointOutNewcomer());
    }

    private IEnumerator<Wait> PointOutNewcomer()
    {
        for (var quiet = 0f; quiet < QUIET_SECONDS; quiet = IsQuiet() ? quiet + Time.UnscaledDelta : 0)
            yield return Wait.Frame;
        if (!m_deckService.PlayerDeck.Contains(null) && m_deckService.Newcomer is { } hero)
            m_floatingTexts.Create(
                new(m_i18N.Get("character_selection.newcomer", m_i18N.GetCharacterName(hero.data)), BelowCards())
                {
                    HasPlate = true,
                    Motion = FloatingMotion.Notice with { Rise = Vector2.Zero, Seconds = NEWCOMER_SECONDS },
                    ReplacesRepeat = true,
                }
            );

        bool IsQuiet() => m_screenManager.GetLastScreen() == this && !m_tutorialManager.HasActiveTutorial;
    }

    /// <summary>The strip between the cards and the heroes' heads, where a line of text covers neither.</summary>
    private Vector2 BelowCards()
    {
        var card = m_selectSlots[m_selectSlots.Length / 2].Card.Node.WorldRect;
        return Node.ToLocal(card.At(new Vector2(0.5f, 0))) - new Vector2(0, STRIP_HEIGHT / 2);
    }

    private void UpdateTeamPowerUI() =>
        m_teamPower.SetNumber(
            m_deckService.PlayerDeck.OfType<CharacterDeckInfo>().Sum(m_unitManager.GetUnitCurrentPower)
        );

    private void UpdateSpellDisplay()
    {
        foreach (var (index, (icon, button, padlock)) in m_skillSlots.Index())
        {
            var spell = m_deckService.AllSkills.ElementAtOrDefault(index);
            button.Node.SetActive(spell is not null);
            button.RemoveAllListeners();
            if (spell is null)
                continue;
            icon.Sprite = m_assetService.GetPlayerSpellSprite(spell.data.Key);
            icon.Color = spell.isUnlocked ? Color.White : Color.Black;
            button.AllowIf(spell.isUnlocked, "greyed.spell");
            padlock.SetActive(!spell.isUnlocked);
            button.Clicked += () => OpenUnlockScreenDescriptionMode(spell.data.Key);
        }
    }

    private void ShowEnemyViews() => m_unitManager.EnemiesOf(Stage).ForEach(SetUnitView);

    private void ClearEnemyViews() => DeactivateItems(0, m_enemyViews);

    private void SetUnitView(EnemyBattleUnitData enemy)
    {
        var isBoss = enemy.IsBoss();
        var view =
            m_enemyViews.Find(view => !view.Node.IsActiveSelf && view.IsBossPortrait == isBoss)
            ?? InstantiateCharacterSelectionView(isBoss);
        view.Node.SetActive(true);
        view.Node.MoveToFront();
        view.Setup(enemy);
    }

    private CharacterSelectionEnemyView InstantiateCharacterSelectionView(bool isBoss)
    {
        var portrait = CharacterSelectionEnemyView.Template(isBoss).Entering(2 + m_enemyViews.Count * 0.5f);
        var view = m_container.Instantiate<CharacterSelectionEnemyView>(portrait, m_enemyViewContainer);
        m_enemyViews.Add(view);
        return view;
    }

    /// <summary>A card, and below it its hero in person or the free place.</summary>
    internal sealed record DeckSlot(BattleCharacterSelectionSlotView Card, UnitFigure Figure, Node Vacancy);

    internal sealed record SpellSlot(Image Icon, Button Button, Node Padlock);
}
