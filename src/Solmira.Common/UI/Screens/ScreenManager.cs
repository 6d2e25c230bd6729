namespace Solmira.Common.UI.Screens;

/// <summary>Keeps the back key from the screens while a lesson is steering the player.</summary>
public interface IInputLock
{
    bool IsClickBlocked { get; }
}

/// <summary>What the next back key takes back, though it is no screen: an open bubble, an aimed spell, a selected hero.</summary>
public interface IDismissible
{
    bool CanBeDismissed { get; }

    void Dismiss();
}

/// <summary>
/// Owns a scene's screens: makes each on first use, stacks and sorts the open ones, lets the queued ones take turns,
/// and hands each press of the back key to one taker, the one in front.
/// </summary>
public sealed class ScreenManager(
    SignalBus signalBus,
    ScreenFactory screenFactory,
    IAssetManager assetManager,
    IUIScreenDatabase uiScreenDatabase
) : IInitializable, ITickable
{
    public const int SORTING_ORDER_INCREASE = 30;

    private readonly List<IUIScreen> m_screensStack = [];
    private readonly Dictionary<Type, IUIScreen> m_screensDictionary = [];
    private readonly Queue<IUIScreen> m_screenQueue = new();
    private (IDismissible Latest, IUIScreen? Below)? m_dismissible;

    [Inject(Optional = true)]
    private readonly IInputLock? m_lockManager = null;

    /// <summary>Whether the back key is handled at all.</summary>
    public bool AllowHideUsingEscape { get; set; } = true;

    /// <summary>A message box outside the stack, while it lies over the screens.</summary>
    public IBackKeyTaker? Cover { get; set; }

    /// <summary>Those behind the screens, which are asked in turn, and in lessons too.</summary>
    public List<IBackKeyTaker> BackKeyTakers { get; } = [];

    /// <summary>The open screens, the bottom one first.</summary>
    public ListView<IUIScreen> ScreensStack => m_screensStack;
    public int ScreenStackCount => m_screensStack.Count;
    public IUIScreen? CurrentQueuedScreen { get; private set; }
    public bool IsCurrentQueuedScreenActive => CurrentQueuedScreen?.IsShown() == true;

    public void Initialize()
    {
        signalBus.Subscribe<OnScreenBeforeShowSignal>(OnScreenBeforeShow);
        signalBus.Subscribe<OnScreenAfterHideSignal>(OnScreenAfterHide);
        foreach (var path in uiScreenDatabase.GetScreensInstantiatedOnStart())
            LoadScreen(path);
    }

    public void Tick()
    {
        if (Keyboard.WentDown(Key.Escape) && Cover?.TakeBackKey() != true && !HideTips() && !LeaveLatest())
            BackKeyTakers.Find(static taker => taker.TakeBackKey());
    }

    public T GetScreen<T>()
        where T : IUIScreen
    {
        if (!m_screensDictionary.ContainsKey(typeof(T)))
            LoadScreen(typeof(T));
        return (T)m_screensDictionary[typeof(T)];
    }

    public void LoadScreen(Type type) =>
        LoadScreen(
            uiScreenDatabase.GetScreenPath(type)
                ?? throw new InvalidOperationException($"No installer of this scene binds the screen {type.Name}.")
        );

    public void LoadScreen(string path)
    {
        var screen = screenFactory.Instantiate(
            assetManager.GetAsset<Func<Node>>(path)
                ?? throw new InvalidOperationException($"There is no screen at {path}.")
        );
        try
        {
            screen.Init();
            m_screensDictionary[screen.GetType()] = screen;
        }
        catch (Exception error)
        {
            Log.Error(
                $"Initialization error on {screen.GetType()}.\n Exception {error.Message}.Stack trace:\n{error.StackTrace}"
            );
        }
    }

    public bool IsShown<T>() => m_screensStack.Exists(static screen => screen is T);

    public bool IsShown(IUIScreen screen) => m_screensStack.Contains(screen);

    public bool IsShown(string screenKey) => m_screensStack.Find(screen => screen.Key == screenKey)?.IsShown() == true;

    public bool HasScreenEnqueueded() => m_screenQueue.Count > 0;

    /// <summary>The screen in front.</summary>
    public IUIScreen? GetLastScreen() => m_screensStack is [.., var top] ? top : null;

    /// <summary>
    /// The same once a screen has closed, of which this manager may hear after its caller. By now it may also be open again,
    /// as for the next conversation.
    /// </summary>
    public IUIScreen? GetLastScreen(IUIScreen hidden) =>
        GetLastScreen() is var top && top == hidden && !hidden.IsShown() ? GetPreviousShownScreen(hidden) : top;

    public IUIScreen? GetPreviousShownScreen(IUIScreen screen) =>
        m_screensStack.IndexOf(screen) is var place and > 0 ? m_screensStack[place - 1] : null;

    /// <summary>The back key dismisses that, the latest, before the screen on which it lies.</summary>
    public void NoteDismissible(IDismissible latest) =>
        m_dismissible = (latest, m_screensStack.FindLast(static screen => screen is not IPointerTip));

    /// <summary>Closes the screens from the top down, but for those of one key.</summary>
    public void CloseAllScreens(string screenException = "")
    {
        foreach (var screen in Enumerable.Reverse(m_screensStack).ToList())
            if (screenException == "" || screen.Key != screenException)
                screen.Hide();
    }

    /// <summary>Makes the other screens invisible and lets the pointer through them, until <see cref="ReShowAllScreens"/>.</summary>
    public void HideAllScreens(IUIScreen? screenException) => Conceal(screen => screen != screenException);

    /// <inheritdoc cref="HideAllScreens(IUIScreen)"/>
    public void HideAllScreens(string screenName) => Conceal(screen => screen.Key != screenName);

    public void ReShowAllScreens() => m_screensStack.ForEach(Reveal);

    /// <returns>Whether the player had asked for one, and so means it with the key.</returns>
    private bool HideTips()
    {
        var tips = m_screensStack.FindAll(static screen => screen is IPointerTip);
        var isAskedFor = tips.Exists(static tip => tip is IPointerTip { IsAskedFor: true });
        tips.ForEach(static tip => tip.Hide());
        return isAskedFor;
    }

    private bool LeaveLatest()
    {
        // Read first, so that a screen which a listener opens is not closed by the same press.
        var top = GetLastScreen();
        if (!AllowHideUsingEscape || m_lockManager is { IsClickBlocked: true })
            return top is IFreeToLeave && top.TakeBackKey();
        if (m_dismissible is ({ CanBeDismissed: true } latest, var below) && below == top)
        {
            latest.Dismiss();
            return true;
        }
        signalBus.Fire<OnEscapeButtonPressed>();
        return top?.TakeBackKey() == true;
    }

    private void OnScreenBeforeShow(OnScreenBeforeShowSignal signal)
    {
        var screen = signal.Screen;
        if (!screen.UseQueue)
            Push(screen);
        else if (!HasScreenEnqueueded() && !IsCurrentQueuedScreenActive)
            GiveTurn(screen);
        else
            m_screenQueue.Enqueue(screen);
    }

    private void OnScreenAfterHide(OnScreenAfterHideSignal signal)
    {
        var screen = signal.Screen;
        if (screen.IsShown())
            return; // Its own after-hide hook has opened it again.
        if (m_screensStack.Remove(screen))
            Reveal(screen);
        if (screen.DestroyAfterHide)
            m_screensDictionary.Remove(screen.GetType());

        if (screen.UseQueue && m_screenQueue.TryDequeue(out var next))
            GiveTurn(next);
        else if (screen == CurrentQueuedScreen)
            CurrentQueuedScreen = null;
        else if (CurrentQueuedScreen is { } current)
            ContinueShow(current);
    }

    private void GiveTurn(IUIScreen screen)
    {
        CurrentQueuedScreen = screen;
        Push(screen);
        screen.ContinueShow();
    }

    private void Push(IUIScreen screen)
    {
        m_screensStack.Remove(screen);

        // Under those of a layer further in front, as it is drawn.
        m_screensStack.Insert(m_screensStack.FindLastIndex(open => LayerOf(open) <= LayerOf(screen)) + 1, screen);
        ContinueShow(screen);
    }

    private void ContinueShow(IUIScreen screen)
    {
        screen.UpdateSortingOrder((GetPreviousShownScreen(screen)?.OrderInLayer ?? 0) + SORTING_ORDER_INCREASE);
        RestoreInput(screen);
    }

    private void Conceal(Predicate<IUIScreen> which)
    {
        foreach (var group in m_screensStack.FindAll(which).Select(screen => screen.CanvasGroup))
            (group.Alpha, group.Interactable, group.BlocksPointer) = (0, false, false);
    }

    private static void Reveal(IUIScreen screen)
    {
        screen.CanvasGroup.Alpha = 1;
        RestoreInput(screen);
    }

    private static void RestoreInput(IUIScreen screen)
    {
        screen.CanvasGroup.BlocksPointer = screen.BlockRaycastsOriginalValue;
        screen.CanvasGroup.Interactable = screen.InteractableOriginalValue && !screen.IsClosing;
    }

    private static int LayerOf(IUIScreen screen) => Runtime.Current.Get<Renderer>().SortKeyOf(screen.Node).Layer;
}
