namespace Solmira.Common.Tutorial.Steps.Buttons;

/// <summary>Points at a button, usually the only thing that answers, until it is pressed and has done its own work.</summary>
internal abstract class ClickOnButtonTutorialStep : TutorialStep
{
    public PointerDirection PointerDirection { get; init; } = PointerDirection.Down;

    /// <inheritdoc cref="TutorialPointer.Data.Offset"/>
    public Vector2 PointerOffset { get; init; }

    protected virtual string MissingButtonError => "Button to click is null!";

    protected abstract Button? GetButton();

    /// <summary>What else answers meanwhile.</summary>
    protected virtual IEnumerable<Node> GetAlsoTouchable() => [];

    protected sealed override void OnStart()
    {
        if (GetButton() is not { } button)
        {
            GiveUp(MissingButtonError);
            return;
        }

        Point(new(button.Node, PointerDirection) { Offset = PointerOffset }, [button.Node, .. GetAlsoTouchable()]);
        button.Clicked += CompleteStep;
        OnLeaving(() => button.Clicked -= CompleteStep);
    }
}

/// <summary>Has a button of a screen pressed.</summary>
internal class ClickOnButtonTutorialStep<TScreen>(Func<TScreen, Button?> pick) : ClickOnButtonTutorialStep
    where TScreen : IUIScreen
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    /// <summary>Parts of the screen that the player may try out first.</summary>
    public Func<TScreen, IEnumerable<Node>>? AlsoTouchable { get; init; }

    protected sealed override Button? GetButton() => pick(m_screenManager.GetScreen<TScreen>());

    protected sealed override IEnumerable<Node> GetAlsoTouchable() =>
        AlsoTouchable?.Invoke(m_screenManager.GetScreen<TScreen>()) ?? [];
}
