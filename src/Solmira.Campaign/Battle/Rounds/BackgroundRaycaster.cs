namespace Solmira.Campaign.Battle.Rounds;

internal sealed record OnTapOnBackgroundSignal;

/// <summary>Reports presses that land on the scenery, which clear the selection and call off aiming.</summary>
internal sealed class BackgroundRaycaster : Component, IPointerDownHandler
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    public void OnPointerDown(PointerEvent pointer) => m_signalBus.Fire<OnTapOnBackgroundSignal>();
}
