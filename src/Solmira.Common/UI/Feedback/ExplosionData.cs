namespace Solmira.Common.UI.Feedback;

/// <summary>The icon of a burst: its size and its complete address.</summary>
public readonly record struct ExplosionData(Vector2 Size, string IconPath);

/// <summary>A burst has ended.</summary>
public sealed class OnExplosionEnd;

/// <summary>The particulars of one burst.</summary>
public sealed record ExplosionOptions
{
    /// <summary>Runs when this burst's longest flight is over.</summary>
    public Action? FinishedAnimationCallback { get; init; }

    /// <summary>Gets the index of each icon that lands.</summary>
    public Action<int>? FinishedElementCallback { get; init; }

    /// <summary>Runs only if an icon of this burst is the last of all bursts to land.</summary>
    public Action? FinishAllExplosionCallback { get; init; }

    /// <summary>Takes the place of the target's position.</summary>
    public Vector2? OverrideTarget { get; init; }
    public bool IsReverseExplosion { get; init; }
    public bool IsWorldPosition { get; init; }
    public bool IsFromMiddle { get; init; }
    public bool IsTargetWorldPosition { get; init; }
    public bool ShouldPunch { get; init; } = true;

    /// <summary>What the icons fly on. By default it is over all screens.</summary>
    public string SortingLayer { get; init; } = SortingLayers.FEEDBACK;
}

/// <summary>The tuning of all bursts. Lengths are design pixels.</summary>
public sealed record ExplosionSettings
{
    public Ease SecondStepEase { get; init; } = Ease.InSine;
    public Vector2 DefaultSize { get; init; } = new(100);
    public Vector2 ExplostionObjCurrencySize { get; init; } = new(72);
    public Vector2 ExplostionObjItemSize { get; init; } = new(84);
    public float ExplosionTime { get; init; } = 0.55f;

    /// <summary>The most that chance adds to an icon's flight.</summary>
    public float ExplosionTimeRange { get; init; } = 0.35f;
    public float Speed { get; init; } = 1;
    public float ReverseSpeed { get; init; } = 1.6f;
    public float PunchTime { get; init; } = 0.18f;
    public float PunchScale { get; init; } = 0.18f;
    public int PunchVibrato { get; init; } = 6;

    /// <summary>How far a path may bend.</summary>
    public float ItemRadiusAreaMultiplier { get; init; } = 170;
    public int MaxCount { get; init; } = 14;
}
