using Solmira.Resort.Economy.Features;

namespace Solmira.Resort.Events;

internal enum EventSystemState
{
    Locked,
    Unlocked,
}

/// <summary>Online events wait for their feature; offline ones do not.</summary>
internal interface IEventSystemStateProvider
{
    EventSystemState EventSystemState { get; }

    bool IsEventSystemLocked();

    bool IsEventSystemUnlocked();
}

internal sealed class EventSystemStateProvider : IEventSystemStateProvider
{
    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    public EventSystemState EventSystemState =>
        IsEventSystemUnlocked() ? EventSystemState.Unlocked : EventSystemState.Locked;

    public bool IsEventSystemLocked() => !IsEventSystemUnlocked();

    public bool IsEventSystemUnlocked() => m_featureManager.IsFeatureUnlocked(FeatureKeys.EVENT);
}
