using System.Collections.Concurrent;

/// <summary>Runs actions from any thread on the game's thread, in order. It outlives scenes.</summary>
public sealed class ActionQueue : IFrameSystem
{
    private readonly ConcurrentQueue<Action> m_actions = new();

    public FramePhase Phase => FramePhase.Updates;

    /// <summary>
    /// The current game's queue. Other threads have no current game, so ask for it before leaving this one.
    /// </summary>
    public static ActionQueue Init() => Runtime.Current.Get<ActionQueue>();

    public void EnqueueAction(Action action) => m_actions.Enqueue(action);

    public void RunFrame()
    {
        while (m_actions.TryDequeue(out var action))
        {
            try
            {
                action();
            }
            catch (Exception exception)
            {
                Log.Info(exception.ToString());
            }
        }
    }
}
