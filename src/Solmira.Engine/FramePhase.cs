namespace Solmira.Engine;

/// <summary>The steps of a frame, in the order in which they run. The host draws after the last.</summary>
public enum FramePhase
{
    SceneSwitch,
    Input,
    FixedSteps,
    Ticks,
    Updates,
    Routines,
    Animation,
    LateUpdates,
    Layout,
    EndOfFrame,
    Destruction,
    Storage,
}

/// <summary>A per-game service that runs once a frame from the moment <see cref="Runtime.Get{T}"/> first makes it.</summary>
public interface IFrameSystem
{
    FramePhase Phase { get; }

    void RunFrame();
}
