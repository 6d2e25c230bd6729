using Solmira.Common.UI.Dragging;

namespace Solmira.Common.Tutorial.Steps.Screens;

/// <summary>
/// Plays a conversation and waits for its end. One with a mini line is not waited for: it stays up over the steps that
/// follow, until another screen opens that is more than a tooltip.
/// </summary>
internal class DialogTutorialStep(
    string dialogKey,
    AnchorPoint anchoring = AnchorPoint.Center,
    Vector2 miniDialogPosition = default
) : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly DialogScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly DialogManager m_dialogManager = null!;

    private DialogScreenController? m_conversation;

    public virtual string DialogKey => dialogKey;

    /// <summary>Closes the top screen first.</summary>
    public bool HideCurrentScreen { get; init; }

    /// <summary>Whether the small box stays at its position, whatever it covers there.</summary>
    public bool IsFixed { get; init; }

    public override string Description() => $"{base.Description()}[{DialogKey}]";

    protected override void OnStart()
    {
        m_screenManager.CloseDialog();
        Run(Converse());
    }

    /// <summary>Whether the screen is too busy for a conversation to open.</summary>
    protected virtual bool MustWait() => false;

    private IEnumerator<Wait> Converse()
    {
        while (MustWait())
            yield return Wait.Frame;

        if (HideCurrentScreen && m_screenManager.GetLastScreen() is { } top)
        {
            top.Hide();
            yield return Wait.While(top.IsShown);
        }

        if (m_dialogManager.ContainsDialogKey(DialogKey))
        {
            Open();
            yield break;
        }

        Log.Warning($"Key {DialogKey} not found, skipping {Description()}");
        yield return Wait.Frame;
        CompleteStep();
    }

    private void Open()
    {
        // This outlives the step, as a mini dialog does.
        SignalBus.Subscribe<OnScreenBeforeShowSignal>(OnScreenBeforeShow);

        var screen = m_screenManager.GetScreen<DialogScreen>();
        var data = new DialogScreenController.Data(DialogKey, miniDialogPosition, false, OnDialogClosed, anchoring)
        {
            IsFixed = IsFixed,
        };
        m_conversation = m_controllerFactory.Create(data);
        screen.Show(m_conversation, onAfterShow: () => LockManager.AllowClickOnGameObjects([screen.Node]));
        if (m_dialogManager.IsMiniDialog(DialogKey))
            CompleteStep();
    }

    private void OnScreenBeforeShow(OnScreenBeforeShowSignal signal)
    {
        var isItsOwn = m_screenManager.GetScreen<DialogScreen>().Controller == m_conversation;
        if (isItsOwn && signal.Screen is not (IOpensOverDrag or IInterlude))
            m_screenManager.CloseDialog();
    }

    private void OnDialogClosed()
    {
        SignalBus.Unsubscribe<OnScreenBeforeShowSignal>(OnScreenBeforeShow);

        // A mini dialog may still be up, and be closed, when a jump starts this step again.
        if (!IsCompleted && !m_dialogManager.IsMiniDialog(DialogKey))
            CompleteStep();
    }
}
