namespace Solmira.Resort.UI;

/// <summary>The resident who keeps a screen: appears with it, idles, and answers what the player does.</summary>
internal sealed class HostFigure : Component
{
    public required Skeleton Skeleton { get; init; }

    public void Cheer() => Perform("happy");

    public void Wave() => Perform("wave");

    /// <summary>Plays a clip once, and idles again.</summary>
    public void Perform(string clip)
    {
        Skeleton.Play(clip);
        Skeleton.Enqueue("idle", loop: true);
    }

    protected override void OnEnable() => Perform("appear");
}
