namespace Solmira.Engine.Tweens;

/// <summary>How the passes of a looping tween follow each other.</summary>
public enum LoopType
{
    Restart,
    BackAndForth,

    /// <summary>Each pass goes on from where the last one ended, by the same amount.</summary>
    Incremental,
}

/// <summary>The part of the frame that advances a tween.</summary>
public enum UpdateType
{
    Normal,
    Late,
    Fixed,

    /// <summary>Only <see cref="Tween.Advance"/> does.</summary>
    Manual,
}
