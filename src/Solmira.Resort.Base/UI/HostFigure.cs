namespace Solmira.Resort.UI;

/// <summary>The resident who keeps a screen: appears with it, idles, and answers what the player does.</summary>
internal sealed class HostFigure : Component
{
    private const float STEPS_ASIDE_PER_SECOND = 6;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    public required Skeleton Skeleton { get; init; }

    /// <summary>In front of the screen, as the speaker of a large conversation.</summary>
    private bool IsTalking =>
        m_screenManager.IsShown<DialogScreen>()
        && m_screenManager.GetScreen<DialogScreen>().CurrentDialog is { DialogType: DialogType.Dialog } line
        && (Is(line.FirstActorKey) || Is(line.SecondActorKey));

    public void Cheer() => Perform("happy");

    public void Wave() => Perform("wave");

    /// <summary>Plays a clip once, and idles again.</summary>
    public void Perform(string clip)
    {
        Skeleton.Play(clip);
        Skeleton.Enqueue("idle", loop: true);
    }

    protected override void OnEnable() => Perform("appear");

    // Nobody stands in two places at once.
    protected override void OnUpdate() =>
        Skeleton.Alpha = MathX.Clamp01(
            Skeleton.Alpha + (IsTalking ? -1 : 1) * STEPS_ASIDE_PER_SECOND * Time.UnscaledDelta
        );

    private bool Is(string? actorKey) => Skeleton.Rig!.Key.EndsWith($"/{actorKey}", StringComparison.Ordinal);
}
