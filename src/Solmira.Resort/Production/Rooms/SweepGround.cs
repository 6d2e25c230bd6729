namespace Solmira.Resort.Production.Rooms;

/// <summary>What lies around a room's goods, so that a sweep over them may begin beside them.</summary>
/// <param name="sweep">Collects what is under the pointer.</param>
internal sealed class SweepGround(Action<PointerEvent> sweep) : Component, IDragHandler
{
    public void OnDrag(PointerEvent pointer) => sweep(pointer);
}
