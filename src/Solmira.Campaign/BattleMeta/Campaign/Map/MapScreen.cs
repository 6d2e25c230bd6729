using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.Modes;
using Solmira.Common.Tutorial;
using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Map;

/// <summary>The home of the battle mode: the island with its stages, and the way into the selected one.</summary>
internal sealed partial class MapScreen : CampaignScreen<IScreenController>, IRootScreen, IHomeScreen
{
    private const float LONGEST_DARK_SECONDS = 2;
    private const float SCROLL_SECONDS = 0.4f;

    internal required ScrollView m_scrollRect;
    internal required MapContainer m_currentMap;
    internal required StagePanel m_stagePanel;

    /// <summary>All but the curtain.</summary>
    internal required CanvasGroup m_contents;

    /// <summary>Takes the map's place until an act that is about to begin is over.</summary>
    internal required Node m_curtain;
    internal required Label m_softCurrencyText;
    internal required Node m_characterUpgradeAvailable;

    /// <summary>On the way to the resort while a lesson waits there.</summary>
    internal required Node m_resortCall;
    internal required TooltipGenericShower m_resortTip;
    internal required TextField m_playerName;
    internal required Image m_avatar;
    internal Button? m_lollyEventButton;
    internal Button? m_dreamTowerEventButton;

    [Inject]
    private readonly MapManager m_mapManager = null!;

    [Inject]
    private readonly PreBattleSharedInfo m_sharedInfo = null!;

    [Inject]
    private readonly InventoryPersistence m_inventory = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    [Inject]
    private readonly BattleUnitUpgradeManager m_upgradeManager = null!;

    [Inject]
    private readonly DeckService m_deckService = null!;

    [Inject]
    private readonly ModeSwitch m_modeSwitch = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    private bool m_isMapSetted;
    private BattleStageView? m_lastUnlockedStage;
    private Tween? m_tweener;

    public required Button ResortButton { get; init; }
    public required Button HeroesButton { get; init; }
    public Button? SettingsButton { get; init; }

    // These would only send the player to the resort, so the map is drawn without them.
    public Button? ShopButton { get; init; }
    public Button? GuildButton { get; init; }
    public Button? SoftCurrencyButton { get; init; }
    public Button StartStageButton => m_stagePanel.m_startStageButton;
    public IReadOnlyList<BattleStageView> BattleStageViews => m_currentMap.BattleStageViews;

    /// <summary>From 0 at the island's western end to 1 at its eastern.</summary>
    public float ScrollValue
    {
        get => m_scrollRect.NormalizedPosition;
        set => m_scrollRect.NormalizedPosition = value;
    }

    public void OnSelectStage(BattleStageView view)
    {
        RefreshMap();
        m_sharedInfo.CurrentSelectedStage = view.CurrentStage;
        m_stagePanel.Show(view.CurrentStage, view.IsCleared);
        m_currentMap.SendHeroTo(view);
        BringIntoView(view);
    }

    public void GoToSelectUnits()
    {
        if (!m_mapManager.IsStageSelected())
            return;
        OnGoToSelectUnit();
        m_mapManager.GoToSelectUnit();
    }

    public void OnGoToSelectUnit() => Hide();

    public void RefreshMap()
    {
        // The ending comes first, and the summer after it.
        if (!m_mapManager.OwesAct)
            m_currentMap.ShowSummer(m_mapManager.IsCampaignCleared);
        var unlocked = m_mapManager.GetListOfAvailableStages();
        foreach (var view in BattleStageViews.Where(view => view.Node.IsActiveSelf))
        {
            view.RefreshView(
                unlocked.Contains(view.CurrentStage),
                m_mapManager.IsStageCleared(view.CurrentStage.StageData.Key)
            );
            if (view.IsUnlocked)
                m_lastUnlockedStage = view;
        }
    }

    /// <summary>Selects the farthest stage that is open, and scrolls there.</summary>
    public void ShowProgress()
    {
        RefreshMap();
        SelectLastUnlockedStage();
        SetPosition();
    }

    public void SelectLastUnlockedStage() =>
        (m_lastUnlockedStage ?? BattleStageViews.FirstOrDefault(view => view.Node.IsActiveSelf))?.SelectStage();

    /// <summary>Scrolls to the last unlocked stage at once.</summary>
    public void SetPosition() => SetPosition(m_lastUnlockedStage is { } view ? PositionOf(view) : 0, time: 0);

    public void SetPosition(float targetPosition, float time)
    {
        m_tweener?.Kill();
        if (time <= 0)
            ScrollValue = targetPosition;
        else
            m_tweener = Tween.To(() => ScrollValue, value => ScrollValue = value, targetPosition, time).For(this);
    }

    public float PositionForIndex(int index) => PositionOf(BattleStageViews[index]);

    public void RefreshCurrency() =>
        m_softCurrencyText.SetNumber(m_inventory.GetItemQuantity(ItemConstants.SoftCurrency));

    public bool HasAllyUnitAbleToBeUpgraded() =>
        m_deckService.AllUnlockedCharacters.Exists(hero => m_upgradeManager.CanUnitLevelUp(hero.data.Key));

    protected override void OnInit()
    {
        m_playerName.MaxLength = m_mapManager.LongestPlayerName;
        m_playerName.SetWithoutNotify(MapManager.GetPlayerName());
        m_playerName.Deselected += RefreshPlayerName;
        m_scrollRect.DragBegan += () => m_tweener?.Kill();
        StartStageButton.Clicked += GoToSelectUnits;
        ResortButton.Clicked += m_modeSwitch.GoToResort;
        HeroesButton.Clicked += m_mapManager.OpenHeroesScreen;
        ShopButton?.Clicked += () => OnClickOnFakeFeature("shop");
        GuildButton?.Clicked += () => OnClickOnFakeFeature("guild");
        SoftCurrencyButton?.Clicked += () => OnClickOnFakeFeature("soft_currency");
        SettingsButton?.Clicked += () => OnClickOnFakeFeature("settings");
        m_lollyEventButton?.Clicked += () => OnClickOnFakeFeature("lolly_event");
        m_dreamTowerEventButton?.Clicked += () => OnClickOnFakeFeature("dream_tower");

        m_deckService.onPlayerDeckUpdated += ShowLeader;
        Listen<OnStageEndedSignal>(RefreshMap);
        Listen<OnScreenBeforeShowSignal>(ShowNews);
        Listen<OnScreenBeforeHideSignal>(signal =>
        {
            ShowNews();
            if (signal.Screen is not ActScreen)
                return;
            m_currentMap.ShowSummer(m_mapManager.IsCampaignCleared);
            DrawCurtain(isDrawn: false);
        });
        Listen<RewardClaimedSignal>(OnPurseChanged);
        Listen<OnUnitLevelUpSignal>(OnPurseChanged);
    }

    protected override void OnBeforeShow()
    {
        DrawCurtain(m_mapManager.OwesAct);
        FitSea();
        TrySetMap();
        ShowLeader();
        ShowProgress();
        RefreshCurrency();
        ShowResortCall(m_tutorialManager.IsAwaitedElsewhere);
    }

    protected override void OnAfterShow() => StartRoutine(LiftForgottenCurtain());

    protected override void OnRectChanged() => FitSea();

    protected override void OnLateUpdate() => m_stagePanel.FadeWhatIsBehind(m_currentMap);

    private void FitSea() => m_scrollRect.Padding = Offing(Node.Size.X);

    private void ShowResortCall(bool isCalling)
    {
        m_resortCall.SetActive(isCalling);
        if (isCalling)
            m_resortTip.SetInfo("map.resort_call.title", "map.resort_call.description", localized: true);
        else
            m_resortTip.ClearTooltip();
    }

    private void DrawCurtain(bool isDrawn)
    {
        m_curtain.SetActive(isDrawn);
        m_contents.Alpha = isDrawn ? 0 : 1;
    }

    /// <summary>An act that cannot be shown must not keep the player in the dark.</summary>
    private IEnumerator<Wait> LiftForgottenCurtain()
    {
        for (var uncovered = 0f; m_curtain.IsActiveSelf; uncovered += Time.UnscaledDelta)
        {
            if (m_screenManager.GetLastScreen() != this)
                uncovered = 0;
            if (uncovered > LONGEST_DARK_SECONDS)
                DrawCurtain(isDrawn: false);
            yield return Wait.Frame;
        }
    }

    private void ShowLeader()
    {
        var leader = m_deckService.GetFirstCharacterOnDeck();
        m_avatar.Sprite = leader?.iconSprite;
        m_currentMap.m_hero.Show(leader?.data);
    }

    private float PositionOf(BattleStageView view) => view.Node.AnchoredPosition.X / m_currentMap.Node.Size.X + 0.5f;

    /// <summary>The player may have chosen a stage by the half of it that shows.</summary>
    private void BringIntoView(BattleStageView view)
    {
        var stage = view.Node.WorldRect.Inflate(view.Node.WorldRect.Width / 4);
        if (Node.IsActive && (stage.Min.X < 0 || stage.Max.X > m_stagePanel.Node.WorldRect.Min.X))
            SetPosition(PositionOf(view), SCROLL_SECONDS);
    }

    // The field is also left without a change.
    private void RefreshPlayerName(string name)
    {
        if (name != MapManager.GetPlayerName())
            m_mapManager.SetPlayerName(name, KeepPlayerName);
    }

    private void KeepPlayerName(string reason)
    {
        if (IsDestroyed)
            return;
        m_playerName.SetWithoutNotify(MapManager.GetPlayerName());
        m_floatingTexts.Refuse(new(reason));
    }

    private void TrySetMap()
    {
        if (!m_isMapSetted)
            SetMap();
        m_isMapSetted = true;
    }

    private void SetMap()
    {
        var stages = m_mapManager.GetBattleStageDatas();
        foreach (var (index, view) in BattleStageViews.Index())
        {
            view.Node.SetActive(index < stages.Count);
            if (index < stages.Count)
                view.Setup(stages[index], this);
        }
    }

    // A stage's rewards arrive when the map is open already, and with them goes the preview of its prize.
    private void OnPurseChanged()
    {
        RefreshCurrency();
        ShowNews();
        foreach (var view in BattleStageViews.Where(view => view.Node.IsActiveSelf))
            view.RefreshReward();
    }

    private void ShowNews()
    {
        ShowUpgradeAvailableIcon();
        m_stagePanel.ShowNewcomer(m_deckService.Newcomer);
    }

    private void ShowUpgradeAvailableIcon() => m_characterUpgradeAvailable.SetActive(HasAllyUnitAbleToBeUpgraded());

    private void OnClickOnFakeFeature(string feature)
    {
        m_floatingTexts.Refuse(
            new FloatingText.Data(m_i18N.Get($"floating_text.{feature}.unavailable"))
            {
                FontStyle = FontStyleType.White,
            }
        );
        ResortButton.Node.Hop();
    }
}
