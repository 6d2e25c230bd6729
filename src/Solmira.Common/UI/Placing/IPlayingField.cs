namespace Solmira.Common.UI.Placing;

/// <summary>Knows where in the world the player places things: no hint that moves to its subject may stop there.</summary>
internal interface IPlayingField
{
    /// <summary>On the screen; empty while nothing is being placed.</summary>
    Rect FieldInSight { get; }
}
