using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Grid;

namespace Solmira.Campaign.Battle.Spells;

/// <summary>A spell's button. It loads, is ready, is aimed by a tap or a drag, and after the cast loads again.</summary>
internal sealed partial class PlayerSkillUIItem : Component, IDismissible
{
    public const string TIMESCALE_ON_USAGE = "player_skill_timescale_on_usage";
    public const string READY_ANIMATION_REPEAT_DELAY = "ready_animation_player_spell_delay";

    /// <summary>The time scaler that all buttons share.</summary>
    public const string PLAYER_UI_SKILL_ITEM_UPDATE_SKILL_ITEM = "PlayerUISkillItem.UpdateSkillItem";

    private const string SKILL_WITHOUT_SLOW_MOTION = "fireball";

    [Inject]
    private readonly PlayerSkillsManager m_skillsManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly TimeScaleService m_timeScaleService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    internal required Node m_readyFace;
    internal required Image m_spellIcon;
    internal required Image m_staticSpellIcon;
    internal required Image m_loadingOverlay;
    internal required Label m_secondsLeft;
    internal required Node m_selectedBorder;
    internal required EasyTweenBase m_scaleAnimationComponent;
    internal required EasyTweenBase[] m_skillReadyTweenAnimations;
    internal required PlayerSkillUIDraggable m_draggableSkill;

    private float m_loadingTime;
    private double m_loadedAt;
    private Routine? m_readyAnimation;

    public event Action? onSkillUsed;
    public event Action? onSetupFinished;
    public event Action? onSkillChangeState;

    public enum State
    {
        Loading,
        Interactable,

        /// <summary>Being aimed.</summary>
        PendingNode,

        /// <summary>Just cast, or without a spell.</summary>
        NonInteractable,
    }

    public PlayerSkillsData? SkillData { get; private set; }
    public State CurrentState { get; private set; } = State.NonInteractable;
    public bool IsLoaded => CurrentState is State.Interactable or State.PendingNode;
    public PlayerSkillUIDraggable DraggableObject => m_draggableSkill;
    public Node IconTransform => m_readyFace;

    public void Setup(PlayerSkillsData? data, float loadingTime)
    {
        Reset();
        if (data is null)
        {
            Log.Error("Setup new spell with null skill data.");
            return;
        }
        SkillData = data;
        SetSkillState(State.Loading, loadingTime);
        m_skillsManager.SetSkill(data, loadingTime == 1);
        m_spellIcon.Sprite = m_staticSpellIcon.Sprite = m_assetService.GetPlayerSpellSprite(data.Key);
        m_highlightColor =
            Color.TryParse(data.HighlightGridColor, out var color) && color != Color.Clear ? color : s_magenta;
        onSetupFinished?.Invoke();
    }

    public void Reset()
    {
        if (CurrentState == State.PendingNode)
            ClearGridPattern();
        SkillData = null;
        m_timeScaleService.SetTimeScaler(PLAYER_UI_SKILL_ITEM_UPDATE_SKILL_ITEM, 1);
        (CurrentState, m_loadingTime) = (State.NonInteractable, 1);
        AnnounceState();
        m_loadingOverlay.KillTweens();
        m_loadingOverlay.FillAmount = 0;
    }

    public void SetSkillState(State state, float loadingTime)
    {
        CurrentState = state;
        onSkillChangeState?.Invoke();
        UpdateSkillItem(loadingTime);
        AnnounceState();
    }

    public void ExecuteSkill(BattleGridNode rootNode)
    {
        if (SkillData is not { } skill)
            return;

        // Harm may be thrown ahead of an enemy who walks.
        if (IsHelp && !ReachesAnybodyAt(rootNode))
        {
            SayWhomToChoose();
            return;
        }
        if (skill.Key == SKILL_WITHOUT_SLOW_MOTION)
        {
            RestartLoading();
            SetSkillState(State.Loading, 0);
        }
        else
            SetSkillState(State.NonInteractable, 0);
        m_skillsManager.ExecutePlayerSkill(skill, rootNode);
        onSkillUsed?.Invoke();
        m_selectedBorder.SetActive(false);
        OnFinishPlayerSkill();
    }

    /// <summary>Starts the cooldown.</summary>
    public void RestartLoading()
    {
        if (SkillData is null)
            return;
        (CurrentState, m_loadingTime) = (State.Loading, SkillData.Cooldown);
        AnnounceState();
        StartLoading();
    }

    /// <summary>Makes the spell ready at once.</summary>
    public void ForceLoadFinish()
    {
        m_loadingOverlay.KillTweens();
        LoadingFinished();
    }

    /// <summary>Keeps all ready buttons breathing in step.</summary>
    public void RestartScaleAnimation()
    {
        m_scaleAnimationComponent.StopAndKillTween();
        Node.LocalScale = Vector2.One;
        if (CurrentState == State.Interactable)
            m_scaleAnimationComponent.Animate();
    }

    protected override void OnEnable() => StartLoading();

    protected override void OnDisable()
    {
        m_selectedBorder.SetActive(false);
        m_loadingOverlay.KillTweens();
        StopAllRoutines();
    }

    protected override void OnUpdate()
    {
        m_secondsLeft.Node.SetActive(CurrentState == State.Loading);
        if (CurrentState == State.Loading)
            m_secondsLeft.SetNumber(Math.Max(1, (int)Math.Ceiling(m_loadedAt - Time.Now)));
        FollowMovingUnits();
    }

    private void AnnounceState() => m_signalBus.Fire(new OnSetPlayerSkillStateSignal(CurrentState, this));

    private void UpdateSkillItem(float loadingTime)
    {
        m_loadingOverlay.FillAmount = loadingTime == 1 ? 1 : 0;
        m_loadingTime = loadingTime;
        if (CurrentState == State.NonInteractable)
            StartRoutine(AfterCast());
        else
            m_skillsManager.ApplySkillSlowMotionEffect(
                PLAYER_UI_SKILL_ITEM_UPDATE_SKILL_ITEM,
                TIMESCALE_ON_USAGE,
                CurrentState
            );

        m_readyFace.SetActive(IsLoaded);

        if (CurrentState != State.Interactable)
            m_readyAnimation?.Stop();
        else if (m_readyAnimation is not { IsDone: false } && Node.IsActive)
            m_readyAnimation = StartRoutine(AnimateReady());
    }

    private void StartLoading()
    {
        m_loadedAt = Time.Now + m_loadingTime;
        m_loadingOverlay.KillTweens();
        m_loadingOverlay.FillAmount = 0;
        m_loadingOverlay.TweenFill(1, m_loadingTime).Ease(Ease.InQuad).OnComplete(LoadingFinished);
    }

    private void LoadingFinished()
    {
        if (SkillData is not { } skill)
            return;
        m_skillsManager.SetSkill(skill, true);
        SetSkillState(State.Interactable, 1);
        m_signalBus.Fire(new OnPlayerSpellReadySignal(skill));
    }

    private IEnumerator<Wait> AfterCast()
    {
        yield return Wait.For(
            m_skillsManager.SlowMotionRoutine(
                PLAYER_UI_SKILL_ITEM_UPDATE_SKILL_ITEM,
                TIMESCALE_ON_USAGE,
                State.NonInteractable
            )
        );
        RestartLoading();
    }

    private IEnumerator<Wait> AnimateReady()
    {
        while (CurrentState == State.Interactable)
        {
            foreach (var animation in m_skillReadyTweenAnimations)
                animation.Animate();
            yield return Wait.RealSeconds(m_settings.Get("", READY_ANIMATION_REPEAT_DELAY, 0f));
        }
    }
}
