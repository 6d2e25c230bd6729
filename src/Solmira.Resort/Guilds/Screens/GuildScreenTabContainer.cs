namespace Solmira.Resort.Guilds.Screens;

/// <summary>A panel of the guild screen. One can be opened over another without a change of tab.</summary>
internal abstract class GuildScreenTabContainer : Component
{
    public abstract GuildScreenTabType TabType { get; }

    protected GuildScreen Screen => field ??= Node.FindInParents<GuildScreen>()!;

    /// <param name="byRefresh">Whether it is open already, and the guild may have changed.</param>
    public virtual void SetEnabled(bool byRefresh)
    {
        Node.SetActive(true);
        Node.MoveToFront();
    }

    public virtual void SetDisabled() => Node.SetActive(false);
}
