using System.Text.RegularExpressions;

namespace Solmira.Common.Tutorial;

/// <summary>
/// One step of a tutorial, begun with input locked. What it starts through <see cref="Listen{TSignal}(Action{TSignal})"/>,
/// <see cref="Run"/> and <see cref="Point"/> ends by itself when it completes.
/// </summary>
internal abstract partial class TutorialBaseStep
{
    /// <summary>How long whoever has done such a step before is left to do it without the pointer.</summary>
    private const double PATIENCE_SECONDS = 3;

    private readonly List<Action> m_cleanUps = [];
    private double m_start;

    public bool IsCompleted { get; private set; }

    /// <summary>Set before every start to go on to the next step. A step replaces it in order to jump.</summary>
    public Action? CompleteStepCallback { get; set; }

    [Inject]
    protected SignalBus SignalBus { get; private set; } = null!;

    [Inject]
    protected LockManager LockManager { get; private set; } = null!;

    [Inject]
    protected ITutorialPointerManager TutorialPointerManager { get; private set; } = null!;

    [Inject]
    protected TutorialManager TutorialManager { get; private set; } = null!;

    [Inject]
    protected VignetteEffect Spotlight { get; private set; } = null!;

    [Inject]
    private readonly ScreenManager m_screens = null!;

    /// <summary>The step's own from <see cref="ListenAll"/> on, and hidden when it completes.</summary>
    protected TutorialPointer TutorialPointer { get; private set; } = null!;

    [GeneratedRegex("([A-Z][a-z]+)")]
    private static partial Regex Word { get; }

    public virtual void Begin() => (IsCompleted, m_start) = (false, Time.UnscaledNow);

    /// <summary>Starts the step, which may complete before this returns.</summary>
    public virtual void ListenAll() => TutorialPointer = TutorialPointerManager.GetTutorialPointer();

    /// <summary>Completes the step without waiting for the player.</summary>
    public abstract void ForceComplete();

    /// <summary>The step's name in the log and in analytics.</summary>
    public virtual string Description() =>
        Word.Replace(GetType().Name.Split('`')[0].Replace("TutorialStep", ""), "$1 ");

    protected void Listen<TSignal>(Action<TSignal> handler) => OnLeaving(SignalBus.Subscribe(handler).Dispose);

    protected void Run(IEnumerator<Wait> steps) => OnLeaving(Coroutiner.DoCoroutine(steps).Stop);

    /// <summary>Shows the pointer, and lets the player touch the given objects and nothing else.</summary>
    protected void Point(TutorialPointer.Data data, IEnumerable<Node> touchable, bool forceTutorialUI = false)
    {
        LockManager.DisallowClickOnGameObject();
        LockManager.AllowClickOnGameObjects(touchable, forceTutorialUI);
        var patience = TutorialManager.HasPractised(this) ? m_start + PATIENCE_SECONDS - Time.UnscaledNow : 0;
        TutorialPointer.ShowPointer(data with { Patience = patience });
        if (data is { Target: { } subject, IsWorldPosition: false, IsHardTutorial: true })
            KeepHintBy(subject, data.Destination ?? TutorialPointer.Face);
    }

    /// <summary>Points at a spot on something in the world, which is lit and the only thing that answers.</summary>
    protected void PointOut(TutorialPointer.Data data)
    {
        var spot = data.Target!.Position + data.WorldOffset!.Value;
        Point(data, [data.Target]);
        Spotlight.KeepPlaced(() =>
            Spotlight.SetOverlay(
                null,
                OverlayType.Circular,
                OverlaySize.Small,
                positionOffset: CameraService.GetWorldToScreenPosition(spot, Camera.Main, Spotlight.CanvasRect)
            )
        );
        OnLeaving(Spotlight.HideOverlay);
    }

    /// <summary>Lights a node, and darkens the rest, until the step completes.</summary>
    protected void Illuminate(Node target, OverlaySize size)
    {
        ShineOn(target, size);
        OnLeaving(Spotlight.HideOverlay);
    }

    /// <summary>Lights a node until something else takes the light away.</summary>
    protected void ShineOn(Node target, OverlaySize size) =>
        Spotlight.KeepPlaced(() => Spotlight.SetOverlay(target, OverlayType.Circular, size));

    /// <summary>For what ends in its own time, as a flight of the camera does: by then, the step may have completed.</summary>
    protected Action IfStillRunning(Action then) =>
        () =>
        {
            if (!IsCompleted)
                then();
        };

    /// <summary>Has something undone when the step completes, however it does.</summary>
    protected void OnLeaving(Action cleanUp) => m_cleanUps.Add(cleanUp);

    /// <summary>For a step that lacks its target: the tutorial must go on all the same.</summary>
    protected void GiveUp(string error)
    {
        Log.Error(error);
        ForceComplete();
    }

    /// <summary>Has the tutorial go on at another of its steps once this one completes.</summary>
    protected void JumpTo(TutorialBaseStep next) =>
        CompleteStepCallback = () => TutorialManager.GoToStep(TutorialManager.CurrentTutorial!.IndexOf(next));

    /// <summary>For a step that finds the tutorial's purpose gone.</summary>
    protected void EndTutorial() => TutorialManager.CurrentTutorial!.CompleteTutorialAndAllSteps();

    private void KeepHintBy(Node subject, Node keptClear)
    {
        var hint = m_screens.GetScreen<DialogScreen>().m_minidialogPlace;
        hint.StandBy(subject, keptClear);
        OnLeaving(hint.ForgetSubject);
    }

    /// <summary>The next step runs inside this call, and after a jump that may be this one again.</summary>
    private protected void Complete(Action onComplete, bool isForced)
    {
        if (IsCompleted)
        {
            Log.Error("[Tutorial] Trying to complete same step multiple times");
            return;
        }

        IsCompleted = true;
        if (isForced)
            LockManager.DisallowClickOnGameObject();
        else
            TutorialManager.NotePractice(this);
        m_cleanUps.ForEach(static cleanUp => cleanUp());
        m_cleanUps.Clear();
        TutorialPointer.HidePointer();
        onComplete();
        CompleteStepCallback?.Invoke();
    }
}
