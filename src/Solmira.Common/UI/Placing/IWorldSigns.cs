namespace Solmira.Common.UI.Placing;

/// <summary>Knows what hangs in the world for the player to read or to click.</summary>
internal interface IWorldSigns
{
    /// <summary>The areas of those in sight, on the screen.</summary>
    IEnumerable<Rect> SignsInSight { get; }
}
