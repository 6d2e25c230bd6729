namespace Solmira.Common.Core;

/// <summary>Finds where something is seen on a canvas that covers the window, measured from the canvas's middle.</summary>
internal static class CameraService
{
    /// <summary>For a node of the world or of the interface.</summary>
    public static Vector2 GetWorldToScreenPosition(Node target, Node canvasRect) =>
        GetWorldToScreenPosition(target.WorldRect.Center, Canvas.CameraOf(target), canvasRect);

    /// <param name="camera">Null for a point of the interface.</param>
    public static Vector2 GetWorldToScreenPosition(Vector2 worldPosition, Camera? camera, Node canvasRect)
    {
        var viewport = camera?.WorldToViewport(worldPosition) ?? worldPosition / Runtime.Current.ScreenSize;
        return viewport * canvasRect.Size - canvasRect.Size / 2;
    }
}
