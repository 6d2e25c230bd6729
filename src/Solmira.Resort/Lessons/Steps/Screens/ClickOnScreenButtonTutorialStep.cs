using Solmira.Common.Tutorial;

namespace Solmira.Resort.Lessons.Steps.Screens;

/// <summary>Points at a button of a screen. What completes the step is for each kind to say.</summary>
internal abstract class ClickOnScreenButtonTutorialStep : TutorialStep
{
    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    public PointerDirection PointerDirection { get; init; } = PointerDirection.Down;
    public PointerType AnimationType { get; init; } = PointerType.CURVE_ARROW;

    /// <inheritdoc cref="TutorialPointer.Data.Offset"/>
    public Vector2 Offset { get; init; }

    protected void ActivatePointer(Button button) =>
        Point(new(button.Node, PointerDirection, AnimationType) { Offset = Offset }, [button.Node]);

    protected void ActivateVignette(Button button) => Illuminate(button.Node, OverlaySize.Medium);
}
