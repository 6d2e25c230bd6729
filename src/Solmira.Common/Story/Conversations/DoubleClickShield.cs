using Solmira.Common.UI.Raycasting;

namespace Solmira.Common.Story.Conversations;

/// <summary>Takes the hasty second click on the spot where a conversation was clicked away, so that it hits nothing beneath.</summary>
internal static class DoubleClickShield
{
    private const float SECONDS = 0.5f;
    private const float SIZE = 120;

    public static void RaiseAtPointer(Node canvas)
    {
        var shield = new Node(nameof(DoubleClickShield)) { Layer = NodeLayers.TUTORIAL_UI }
            .Sized(SIZE)
            .With(new Canvas { OverrideSorting = true, SortingLayer = SortingLayers.FEEDBACK }, new PointerArea());
        canvas.Add(shield);
        shield.Position = Pointer.Position;
        Tween.After(SECONDS, shield.Destroy).Unscaled().For(shield);
    }
}
