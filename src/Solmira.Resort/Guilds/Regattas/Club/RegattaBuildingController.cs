using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Economy.Features;

namespace Solmira.Resort.Guilds.Regattas.Club;

/// <summary>
/// Dresses the club in flags and draws guests to it while a race runs, and fetches the next race when the pause is over.
/// </summary>
internal sealed class RegattaBuildingController(Animator animator, Node decorations, RegattaCrier crier) : Component
{
    public const string MODEL_KEY = "regatta_club";
    public const string REGATTA_HAPPENING_ANIMATION_KEY = "sailathon-ON";
    public const string REGATTA_IDLE_ANIMATION_KEY = "sailathon-OFF";

    /// <summary>How many times as many guests as usual set out for the club during a race.</summary>
    private const int PULL = 16;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaEndPointManager m_endPoints = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    private Routine? m_nextCheck;

    public bool IsFestive => animator.CurrentState == REGATTA_HAPPENING_ANIMATION_KEY;

    /// <summary>Adds the flags to the club's look.</summary>
    public static void Furnish(Node look)
    {
        var picture = new AnimatedSprite { Sprite = Art.Get(RegattaArt.FOLDER + "club-flags") };
        var flags = new Node("Flags").With(picture, new SpriteCollider(picture));
        if (look.Get<AnimatedSprite>().Sprite!.GetPoints("door").ToList() is [var door, ..])
            flags.Add(Spectators(door));
        var hoist = new Animator()
            .Clip(REGATTA_HAPPENING_ANIMATION_KEY, () => flags.TweenScale(1, 0.5f).From(0.8f).Ease(Ease.OutBack))
            .Clip(REGATTA_IDLE_ANIMATION_KEY, () => flags.TweenScale(0.8f, 0.1f));

        // The look has an animator of its own, or the building would take the flags' for its clips.
        var crier = new RegattaCrier();
        look.With(new Animator(), crier, new RegattaBuildingController(hoist, flags, crier))
            .Add(new Node("Festive").With(hoist).Add(flags.Hidden()));
    }

    private static Node Spectators(Vector2 door)
    {
        var entrance = new Node("Spectators") { LocalPosition = door }.With(new BuildingInteractableGroup());
        for (var i = 0; i < PULL; i++)
            entrance.With(new GenericBuildingInteractionHandler { InteractionChance = 100, Occasion = "regatta" });
        return entrance;
    }

    public void UpdateRegatta() =>
        m_endPoints.RequestGetLastRegatta(
            answer =>
            {
                var now = m_timeManager.UtcNow;
                if (answer.Regatta is { } race && race.StartDate < now && now < race.Duration)
                    m_regattaManager.UpdateRegattaGuild();
                RefreshAnimationState();
            },
            m_regattaManager.RegattaScreen.HandleRequestError,
            RegattaScreenTabType.SCREEN
        );

    /// <summary>A race that has yet to start counts as running.</summary>
    public void RefreshAnimationState()
    {
        if (IsDestroyed)
            return;
        if (m_regattaManager.RegattaDTO is not { } race)
        {
            DoRegattaAnimation(regattaIsHappening: false);
            return;
        }
        var isHappening = m_timeManager.UtcNow <= race.Duration;
        DoRegattaAnimation(isHappening);
        m_nextCheck?.Stop();
        m_nextCheck = StartRoutine(
            isHappening ? After(race.Duration, RefreshAnimationState) : After(race.Cooldown, UpdateRegatta)
        );
    }

    protected override void OnStart() => StartRoutine(Begin());

    /// <summary>The look may be made while the city loads, or long after.</summary>
    private IEnumerator<Wait> Begin()
    {
        yield return Wait.Until(() => m_regattaManager.IsStarted);
        Listen<OnApplicationFocusSignal>(ApplicationFocus);
        Listen<OnFeatureUnlockedSignal>(OnFeatureUnlocked);
        Listen<OnSuccessGettingRegattaDTOSignal>(RefreshAnimationState);
        Listen<OnRegattaClosedSignal>(UpdateRegatta);
        DoRegattaAnimation(regattaIsHappening: false);
        if (m_regattaManager.IsFeatureUnlocked)
            UpdateRegatta();
    }

    private void ApplicationFocus(OnApplicationFocusSignal signal)
    {
        if (signal.Focus)
            RefreshAnimationState();
    }

    private void OnFeatureUnlocked(OnFeatureUnlockedSignal signal)
    {
        if (signal.FeatureKey == FeatureKeys.REGATTA)
            UpdateRegatta();
    }

    private void DoRegattaAnimation(bool regattaIsHappening)
    {
        decorations.SetActive(regattaIsHappening);
        var clip = regattaIsHappening ? REGATTA_HAPPENING_ANIMATION_KEY : REGATTA_IDLE_ANIMATION_KEY;
        if (animator.CurrentState == clip)
            return;
        animator.Play(clip);
        crier.CallCrew();
    }

    /// <summary>Waits a second at least, in case the backend's clock is behind.</summary>
    private IEnumerator<Wait> After(DateTime time, Action action)
    {
        yield return Wait.Seconds(1);
        yield return Wait.Until(() => m_timeManager.UtcNow > time);
        action();
    }
}
