namespace Solmira.Engine.Animation;

/// <summary>Something that plays on its own clock while it is enabled.</summary>
internal interface IAnimated
{
    bool Unscaled { get; }

    bool IsDestroyed { get; }

    void Advance(float seconds);
}

/// <summary>Advances skeletons and timelines, after the routines and before the late updates.</summary>
internal sealed class AnimationLoop : IFrameSystem
{
    /// <summary>Of one cycle: multiples of the golden ratio never bunch.</summary>
    private const double STAGGER = 0.6180339887;

    private readonly CallbackList<IAnimated> m_players = new();
    private int m_staggered;

    public static CallbackList<IAnimated> Players => Runtime.Current.Get<AnimationLoop>().m_players;

    public FramePhase Phase => FramePhase.Animation;

    /// <summary>Where in a cycle, from 0 to 1, the next player begins what should not happen to all at once.</summary>
    public static double Stagger() => Runtime.Current.Get<AnimationLoop>().m_staggered++ * STAGGER % 1;

    public void RunFrame() =>
        m_players.ForEach(static player =>
        {
            if (!player.IsDestroyed)
                player.Advance(player.Unscaled ? Time.UnscaledDelta : Time.Delta);
        });
}
