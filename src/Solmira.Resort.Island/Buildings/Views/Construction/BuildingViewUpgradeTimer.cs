using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.World.Balloons;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.Buildings.Views.Construction;

/// <summary>The countdown over a building site. It announces the end of the work, and sells the rest of the wait.</summary>
internal sealed partial class BuildingViewUpgradeTimer : Component, IPointerDownReceiver, IOnLoadComplete, IDismissible
{
    private const string BUTTON_UNLOCK_TEXT_KEY = "button.unlock";
    private const string BUTTON_DONE_TEXT_KEY = "button.done";
    private const string STAGED_BUILDING_SOUND_READY_KEY = "play_sb_ready";

    /// <summary>Lower down it would hide a small site, and take the long press that lifts it.</summary>
    private const float Y_OFFSET = 0.67f;
    private const float FADE_SECONDS = 0.2f;

    /// <summary>Other prices in gems take a second click.</summary>
    private const float SECOND_CLICK_SECONDS = 1;

    internal required Canvas m_canvas;
    internal required Node m_rect;
    internal required Node m_panel;
    internal required StaysInView m_place;
    internal required Label m_buildingNameText;
    internal required ProgressBar m_bar;
    internal required Label m_timerText;
    internal required CanvasGroup m_canvasGroupBlack;
    internal required CanvasGroup m_canvasGroupDefault;
    internal required CanvasGroup m_speedUpBalloon;
    internal required Button m_speedUpButton;
    internal required Node m_speedUpCurrency;
    internal required Label m_speedUpCostText;

    [Inject]
    private readonly BuildingSpeedUp m_speedUp = null!;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private BuildingView m_buildingView = null!;
    private int m_speedUpCost;
    private bool m_isBalloonOpen;
    private bool m_waitingScreen;
    private bool m_lastClickWasHere;
    private bool m_signalFired;
    private bool m_isLoadComplete;

    public Node SpeedUpBaloon => m_speedUpBalloon.Node;

    /// <summary>The middle of its upper edge, in the world. Null while it does not show.</summary>
    public Vector2? Top =>
        m_rect.IsActive ? (m_isBalloonOpen ? SpeedUpBaloon : m_panel).WorldRect.At(new Vector2(0.5f, 1)) : null;

    bool IDismissible.CanBeDismissed => m_isBalloonOpen && !IsDestroyed;

    private IBuilding Building => m_buildingView.Building!;

    public void Initialize(BuildingView view)
    {
        m_buildingView = view;
        m_buildingNameText.Text = Building.Model.Name;
        m_speedUpButton.Clicked += SpeedUpBuilding;
        Listen<OnScreenBeforeShowSignal>(DisableTimer);
        Listen<OnScreenAfterHideSignal>(EnableTimer);
        Listen<OnBuildingClickedSignal>(TryShowBalloon);
        Listen<OnBuildingUpgradeCompleteSignal>(signal => m_signalFired &= signal.Building != Building);
    }

    public void OnLoadComplete() => m_isLoadComplete = true;

    public void EnableTimer()
    {
        if (
            !Building.IsUpgrading
            || m_signalFired
            || m_screenManager.ScreenStackCount > 0
            || m_buildingView.SpriteRenderer is null
        )
            return;
        Node.Position = FindPlace();
        m_place.Tether = m_isBalloonOpen ? null : m_buildingView.SpriteRenderer;
        m_rect.SetActive(true);
        m_waitingScreen = false;
    }

    public void DisableTimer()
    {
        if (!Building.IsUpgrading)
            return;
        HideBalloon();
        if (m_tutorialManager.HasActiveTutorial)
            return;
        m_rect.SetActive(false);
        m_waitingScreen = true;
    }

    public void OnPointerDown(PointerEvent eventData)
    {
        if (!Building.IsUpgradeComplete)
            ShowBalloon();
    }

    public void TryShowBalloon(OnBuildingClickedSignal signal)
    {
        if (signal.Building == Building && Building.IsUpgrading && m_timerText.Node.IsActive)
            ShowBalloon();
    }

    /// <summary>The price that it shows is the one that is paid, however long the player thinks about it.</summary>
    public void ShowBalloon()
    {
        m_speedUpCost = CalculateSpeedUpCost();
        m_lastClickWasHere = true;
        if (m_isBalloonOpen)
            return;
        m_isBalloonOpen = m_speedUpBalloon.Interactable = true;
        m_screenManager.NoteDismissible(this);
        m_place.Tether = null;
        m_place.KeepOffPointer();
        m_speedUpBalloon.KillTweens();
        m_speedUpBalloon.Alpha = 1;
        SpeedUpBaloon.SetActive(true);
        SpeedUpBaloon.TweenScale(1, FADE_SECONDS).From(0.6f).Ease(Ease.OutBack);
        ShowBlackBackground();
    }

    void IDismissible.Dismiss() => HideBalloon();

    public void TryDisableBalloon()
    {
        if (!m_lastClickWasHere)
            HideBalloon();
    }

    public int CalculateSpeedUpCost()
    {
        var cost = m_tutorialManager.HasActiveTutorial ? 0 : m_speedUp.Cost(Building);
        var shown = m_currencyService.GetMultipliedHardCurrencyValueForText(cost, (int)ItemID.Hard_Currency);
        m_speedUpCostText.Text = m_speedUpManager.GetDisplayableCost(shown);
        m_speedUpCostText.TextColor = cost < 1 ? Theme.Reward.Light : Theme.Magic.Light;
        m_speedUpCurrency.SetActive(cost > 0);
        return cost;
    }

    public void SpeedUpBuilding()
    {
        HideBalloon();
        if (!m_speedUp.TryPay(Building, m_speedUpCost, "SpeedUpTooltip", m_speedUpButton.Node))
            return;
        Pointer.AwaitSecondClick(SECOND_CLICK_SECONDS);
        var hasMoreStages = Building.Level + 1 < Building.Model.FindLastUpgradeLevel();
        m_audioManager.PostEvent(
            hasMoreStages ? BuildingView.BUILDING_READY_KEY : STAGED_BUILDING_SOUND_READY_KEY,
            m_audioManager.Node
        );
    }

    public void ShowBlackBackground()
    {
        m_canvas.SortingOrder = 1;
        Darken(1);
    }

    public void HideBlackBackground() => Darken(0);

    protected override void OnUpdate()
    {
        if (!m_isLoadComplete)
            return;
        if (!Building.IsUpgrading)
            m_rect.SetActive(false);
        if (!Building.IsUpgrading || m_waitingScreen || m_signalFired)
            return;

        if (Pointer.WentUp)
        {
            if (!m_tutorialManager.HasActiveTutorial)
                TryDisableBalloon();
            m_lastClickWasHere = false;
        }
        if (Building.IsUpgradeComplete)
            AnnounceEnd();
        else if (Building.Model.HasBuildingUpgrade(Building.Level + 1))
            ShowProgress();
        else
            SkipMissingLevel();
    }

    // A pit is low: raised from its middle, the countdown would seem to belong to the building behind it.
    private Vector2 FindPlace()
    {
        var place = m_buildingView.LevelCenterBuildingView() + new Vector2(0, Y_OFFSET);
        return Vector2.Min(place, place with { Y = m_buildingView.Picture?.GetPoint("top").Y ?? place.Y });
    }

    private void ShowProgress()
    {
        m_bar.Jump(m_speedUp.Progress(Building));
        m_timerText.Text = m_speedUp.Remaining(Building).FormatTimeWithZeros();
    }

    private void AnnounceEnd()
    {
        var canPay =
            Building is { IsLocked: true, CurrentUpgradeRequirements: { } cost }
            && m_requirementService.CanConsumeCollection(cost);
        m_bar.Jump(1);
        m_timerText.Text = m_i18N.Get(canPay ? BUTTON_DONE_TEXT_KEY : BUTTON_UNLOCK_TEXT_KEY);
        HideBalloon();
        m_rect.SetActive(false);
        m_signalFired = true;
        m_signalBus.Fire(new OnBuildingConstructionEndedSignal(Building));
        Building.ChangeUpgradeTimeTo(DateTime.MinValue);
    }

    private void SkipMissingLevel()
    {
        Log.Error($"Missing Upgrade level:  {Building.Level + 1} / {Building.ModelKey}");
        m_timerText.Text = "";
        Building.ForceImmediateBuildingUpgrade(Building.Model.FindLastUpgradeLevel());

        // At or above the last level there is nowhere to jump to, and the error would come every frame.
        if (Building.IsUpgrading)
            Building.ChangeUpgradeTimeTo(DateTime.MinValue);
    }

    private void HideBalloon()
    {
        if (!m_isBalloonOpen)
            return;
        m_isBalloonOpen = m_speedUpBalloon.Interactable = false;
        m_place.Tether = m_buildingView.SpriteRenderer;
        m_speedUpBalloon.TweenAlpha(0, FADE_SECONDS).OnComplete(() => SpeedUpBaloon.SetActive(false));
        HideBlackBackground();
    }

    private void Darken(float darkness)
    {
        m_canvasGroupBlack.TweenAlpha(darkness, FADE_SECONDS).Ease(Ease.OutSine);
        m_canvasGroupDefault.TweenAlpha(1 - darkness, FADE_SECONDS).Ease(Ease.OutSine);
    }
}

/// <summary>
/// Pins the timer, the ribbon and the confetti of the building above it to its own node. Nothing calls this yet.
/// </summary>
internal sealed class OverrideUpgradeTimerPosition : Component
{
    protected override void OnCreate()
    {
        if (Node.FindInParents<BuildingView>() is { } view)
            view.OverrideTimerAndScissorsPosition(Node.Position);
        else
            Log.Warning($"{Node.Parent?.Name} building view is null!");
    }
}
