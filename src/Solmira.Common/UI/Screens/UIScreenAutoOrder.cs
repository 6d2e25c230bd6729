namespace Solmira.Common.UI.Screens;

/// <summary>
/// Keeps the canvas on its node a few steps (1 to 9) in front of the screen that it lies in. Nothing calls this yet.
/// </summary>
public sealed class UIScreenAutoOrder(int order = 1) : Component
{
    protected override void OnStart()
    {
        if (Node.FindInParents<IUIScreen>() is not { } screen)
            return;
        Follow(screen);
        Listen<OnScreenAfterShowSignal>(signal =>
        {
            if (signal.Screen == screen)
                Follow(screen);
        });
    }

    private void Follow(IUIScreen screen)
    {
        var canvas = Node.GetOrAdd<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingLayer = screen.Canvas.SortingLayer;
        canvas.SortingOrder = screen.OrderInLayer + order;
    }
}
