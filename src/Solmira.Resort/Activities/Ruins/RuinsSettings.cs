namespace Solmira.Resort.Activities.Ruins;

/// <summary>How the light spreads, and how the camera shakes during a slide.</summary>
internal sealed record RuinsMovementSettings
{
    public float ShadowFadeDurantion { get; init; } = 0.75f;
    public Ease ShadowFadeEase { get; init; } = Ease.InOutSine;
    public ShakeType ShakeType { get; init; } = ShakeType.SMOOTH_DEFAULT;
    public float ShakeIntensity { get; init; } = 0.05f;
    public float ShakeDuration { get; init; } = 1;
}

/// <summary>The scales of dropped items, and the height and place of the shadow on a standing and on a hollow cell.</summary>
internal sealed record RuinsVisualSettings
{
    public Vector2 ToolsRewardSize { get; init; } = new(1);
    public Vector2 TabletsRewardSize { get; init; } = new(1.05f);
    public Vector2 CurrencyRewardSize { get; init; } = new(0.9f);
    public Vector2 LootboxRewardSize { get; init; } = new(1.1f);
    public float BlockShadowOverlayDefaultSize { get; init; } = 1;
    public float BlockShadowOverlayDefaultPosition { get; init; }
    public float BlockShadowOverlayEmptySize { get; init; } = 1;
    public float BlockShadowOverlayEmptyPosition { get; init; }
}
