using Solmira.Common.Hud;

namespace Solmira.Common.UI.Screens;

/// <summary>
/// The base of every full-screen view and pop-up: built once from its template, then shown and hidden any number of
/// times. A screen fills and clears itself in the hooks; an <see cref="Animator"/> on its node with the clips "Show" and
/// "Hide" animates it.
/// </summary>
/// <typeparam name="T">Its controller, or <see cref="IScreenController"/> itself if it needs none.</typeparam>
public abstract class UIScreen<T> : Component, IUIScreen
    where T : class, IScreenController
{
    [Inject]
    protected readonly SignalBus m_signalBus = null!;

    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    [Inject]
    protected readonly I18N m_i18N = null!;

    /// <summary>False from <see cref="Show"/> until the opening has ended.</summary>
    protected bool m_finishShow;

    private readonly List<IDisposable> m_subscriptions = [];
    private Routine? m_opening;
    private double m_dateOpenScreen;

    public string Key => field ??= Node.Name.Split("Screen")[0];
    public Canvas Canvas { get; private set; } = null!;
    public CanvasGroup CanvasGroup { get; private set; } = null!;
    public int OrderInLayer => Canvas.SortingOrder;
    public int DefaulSortingOrder { get; private set; }
    public bool BlockRaycastsOriginalValue { get; private set; }
    public bool InteractableOriginalValue { get; private set; }
    public bool AllowHideUsingEscape { get; set; } = true;
    public bool PlayOpenScreenSoundAutomatically { get; init; } = true;
    public bool DestroyAfterHide { get; init; }
    public bool UseQueue { get; init; }
    public bool InstantiateOnGameStart { get; init; }
    public bool ShouldShowWorld { get; set; }
    public HUDElements HUDElements { get; set; }
    public bool IgnoreHUDUpdate { get; set; }
    public float OpenScreenTime { get; private set; }
    public bool IsClosing { get; private set; }

    /// <summary>The controller of the current showing.</summary>
    public T Controller { get; private set; } = null!;

    protected Animator? Animator { get; private set; }

    private Action? OnAfterShowCallback { get; set; }
    private Action? OnAfterHideCallback { get; set; }

    public void Init()
    {
        Canvas = Node.GetOrAdd<Canvas>();
        CanvasGroup = Node.GetOrAdd<CanvasGroup>();
        Animator = Node.Find<Animator>();
        Canvas.OverrideSorting = true;
        BlockRaycastsOriginalValue = CanvasGroup.BlocksPointer;
        InteractableOriginalValue = CanvasGroup.Interactable;
        DefaulSortingOrder = Canvas.SortingOrder;
        OnInit();
        Node.SetActive(false);
    }

    public bool IsShown() => Node.IsActiveSelf && !IsDestroyed;

    /// <summary>Opens the screen, or refreshes it if it is open. Callbacks join those that are still pending.</summary>
    public virtual void Show(T? controller = null, Action? onAfterShow = null, Action? onAfterHide = null)
    {
        Controller = controller!;
        m_finishShow = false;
        m_dateOpenScreen = Time.Now;
        OnAfterShowCallback += onAfterShow;
        OnAfterHideCallback += onAfterHide;
        if (IsShown())
            Refresh();
        else
            StartShow();
    }

    public void ContinueShow()
    {
        CanvasGroup.Alpha = 1;
        Node.SetActive(true);
        m_opening = StartRoutine(FinishShow());
    }

    public void Refresh()
    {
        OnRefresh();
        m_signalBus.Fire(new OnScreenRefreshedSignal(this));
        RunAfterShowCallbacks();
    }

    public void Hide()
    {
        if (IsShown() && !IsClosing)
            StartHide();
    }

    public void Leave()
    {
        m_signalBus.Fire<OnScreenLeftSignal>();
        Hide();
    }

    /// <summary>Closes the screen, if the key may. Some have a page to close first, or a button that is the only way on.</summary>
    public virtual bool TakeBackKey()
    {
        if (AllowHideUsingEscape)
            Leave();
        return AllowHideUsingEscape;
    }

    public void UpdateSortingOrder(int order) => Canvas.SortingOrder = order;

    public void SetHudElements(HUDElements elements) => HUDElements = elements;

    public void SetShowWorld(bool showWorld) => ShouldShowWorld = showWorld;

    /// <summary>Lengthens a list of views to <paramref name="totalAmount"/>; those that it holds are left as they are.</summary>
    protected static void InstantiateItems<TItem>(int totalAmount, List<TItem> items, Func<TItem> create)
    {
        while (items.Count < totalAmount)
            items.Add(create());
    }

    protected static void DeactivateItems(int from, IEnumerable<Component> items)
    {
        foreach (var item in items.Skip(from))
            item.Node.SetActive(false);
    }

    /// <summary>Subscribes to a signal until the screen starts to close. For <see cref="OnBeforeShow"/>.</summary>
    protected void ListenWhileShown<TSignal>(Action<TSignal> handler) =>
        m_subscriptions.Add(m_signalBus.Subscribe(handler));

    /// <inheritdoc cref="ListenWhileShown{TSignal}(Action{TSignal})"/>
    protected void ListenWhileShown<TSignal>(Action handler) =>
        m_subscriptions.Add(m_signalBus.Subscribe<TSignal>(handler));

    /// <summary>Runs once, before the screen's node has ever been active.</summary>
    protected virtual void OnInit() { }

    protected virtual void OnBeforeShow() { }

    protected virtual void OnAfterShow() { }

    protected virtual void OnRefresh() { }

    protected virtual void OnBeforeHide() { }

    protected virtual void OnAfterHide() { }

    private void StartShow()
    {
        try
        {
            OnBeforeShow();
        }
        finally
        {
            m_signalBus.Fire(new OnScreenBeforeShowSignal(this));
            if (!UseQueue)
                ContinueShow();
        }
    }

    private IEnumerator<Wait> FinishShow()
    {
        if (AnimationExists(ScreenClips.SHOW))
            yield return Wait.For(WaitAnimation(ScreenClips.SHOW));
        yield return Wait.EndOfFrame;
        OnAfterShow();
        m_signalBus.Fire(new OnScreenAfterShowSignal(this));
        m_finishShow = true;
        RunAfterShowCallbacks();
    }

    private void StartHide()
    {
        IsClosing = true;
        CanvasGroup.Interactable = false;
        m_opening?.Stop();
        try
        {
            m_signalBus.Fire(new OnScreenBeforeHideSignal(this));
            OnBeforeHide();
        }
        finally
        {
            StopListening();
            if (AnimationExists(ScreenClips.HIDE) && Node.IsActive)
                StartRoutine(AnimateAndFinishHide());
            else
                FinishHide();
        }
    }

    private void StopListening()
    {
        m_subscriptions.ForEach(static subscription => subscription.Dispose());
        m_subscriptions.Clear();
    }

    private IEnumerator<Wait> AnimateAndFinishHide()
    {
        yield return Wait.For(WaitAnimation(ScreenClips.HIDE));
        FinishHide();
    }

    private void FinishHide()
    {
        Node.SetActive(false);
        IsClosing = false;
        OpenScreenTime = (float)(Time.Now - m_dateOpenScreen);

        // Taken first: whoever opens the screen again from here on adds callbacks for its next close.
        (var onAfterHide, OnAfterHideCallback) = (OnAfterHideCallback, null);
        Log.Guard(OnAfterHide);
        m_signalBus.Fire(new OnScreenAfterHideSignal(this));
        onAfterHide?.Invoke();
        if (DestroyAfterHide && !IsShown())
            Node.Destroy();
    }

    private bool AnimationExists(string clip) => Animator?.HasClip(clip) == true;

    private IEnumerator<Wait> WaitAnimation(string clip)
    {
        Animator!.SetTrigger(clip);
        yield return Wait.EndOfFrame;
        yield return Animator.Unscaled
            ? Wait.RealSeconds(Animator.CurrentLength)
            : Wait.Seconds(Animator.CurrentLength);
    }

    private void RunAfterShowCallbacks()
    {
        (var onAfterShow, OnAfterShowCallback) = (OnAfterShowCallback, null);
        onAfterShow?.Invoke();
    }
}
