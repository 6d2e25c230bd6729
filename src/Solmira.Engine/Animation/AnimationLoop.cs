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
    private readonly CallbackList<IAnimated> m_players = new();

    public static CallbackList<IAnimated> Players => Runtime.Current.Get<AnimationLoop>().m_players;

    public FramePhase Phase => FramePhase.Animation;

    public void RunFrame() =>
        m_players.ForEach(static player =>
        {
            if (!player.IsDestroyed)
                player.Advance(player.Unscaled ? Time.UnscaledDelta : Time.Delta);
        });
}
