using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>The button that ends the preparation. It needs a hero on the board, and makes way while one is dragged.</summary>
internal sealed class BattleReadyView : Component
{
    /// <summary>It comes up where spells have just been: a click that was meant for one must not start the next round.</summary>
    private const float SECONDS_FOR_STRAY_CLICKS = 1;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    private Func<bool>? m_customButtonEnableCompletion;
    private bool m_disableView;

    public Button ReadyButton => Node.Get<Button>();

    private bool HasHero => m_unitManager.Allies.Count > 0;

    public static Node Template() =>
        Kit.MainButton(ButtonStyle.Primary, "battle.ready", out _)
            .Named("Ready")
            .With(new BattleReadyView(), new HiddenDuringTalk());

    /// <summary>Adds a condition that must hold too for the button to work; null takes it away.</summary>
    public void SetCustomButtonEnableCondition(Func<bool>? condition)
    {
        if (condition is not null && m_customButtonEnableCompletion is not null)
            Log.Warning(
                "setting a BattleReadyView enable condition when one is already in place, condition will be replaced, "
                    + "this may lead to unwanted behaviours"
            );
        m_customButtonEnableCompletion = condition;
    }

    public void SetViewDisabled(bool disableView) => m_disableView = disableView;

    public void RefreshView() => Apply(Node.IsActiveSelf, ReadyButton.Interactable);

    protected override void OnEnable() => Node.Pop(0.25f, from: 0.7f);

    protected override void OnStart()
    {
        ReadyButton.Clicked += m_signalBus.Fire<OnBattleReadyClickedSignal>;
        Listen<OnRoundStateStartedSignal>(OnRoundStateStarted);
        Listen<OnBuyUnitSignal>(() => Apply(true, true));
        Listen<OnMergeUnitSignal>(() => Apply(true, true));
        Listen<OnRemoveCharacterFromBattleSignal>(() => Apply(true, HasHero));
        Listen<OnUpdateManaSignal>(RefreshView);
        Listen<OnStartDragUnitSignal>(() => Node.SetActive(false));
        Listen<OnFinishDragUnitSignal>(() => Apply(true, ReadyButton.Interactable));
        Apply(false, false);
    }

    private void OnRoundStateStarted(OnRoundStateStartedSignal signal)
    {
        var isPreparing = signal.CurrentState is PreparationState;
        if (isPreparing)
            Pointer.AwaitSecondClick(SECONDS_FOR_STRAY_CLICKS);
        Apply(isPreparing, isPreparing && HasHero);
    }

    private void Apply(bool isShown, bool isInteractable)
    {
        Node.SetActive(isShown && !m_disableView);
        ReadyButton.AllowIf(isInteractable && m_customButtonEnableCompletion?.Invoke() != false, "greyed.no_hero");
    }
}
