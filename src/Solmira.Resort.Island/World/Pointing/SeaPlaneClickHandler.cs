using Solmira.Common.UI.Raycasting;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Pointing;

/// <summary>Lies behind the whole map, so that every press hits something, and ripples where the water is tapped.</summary>
internal sealed class SeaPlaneClickHandler : Component, IPointerDownReceiver, IPointerUpReceiver
{
    /// <summary>As a share of the screen.</summary>
    private const float LONGEST_TAP = 0.01f;

    internal required ParticleEmitter m_rippleParticle;

    [Inject(nameof(TilemapEnum.Slots))]
    private readonly Tilemap m_slots = null!;

    private Vector2 m_normalizedDownPosition;

    public static Node Template()
    {
        var ripple = new ParticleEmitter
        {
            Sprites = [Art.Get("resort/land/ripple")],
            SortingLayer = SortingLayers.TILEMAP_GROUND,
            SortingOrder = 180,
            PlayOnEnable = false,
            Speed = 0,
            Size = 70,
            EndScale = 5,
            Lifetime = 1,
            FadeOut = 0.7f,
        };
        var plane = new Node("SeaPlane") { Layer = NodeLayers.GROUND }.With(
            new SortingGroup { SortingLayer = SortingLayers.TILEMAP_GROUND, SortingOrder = short.MinValue },
            new PlaneCollider(),
            new SeaPlaneClickHandler { m_rippleParticle = ripple }
        );
        return new Node("Sea").Add(plane, new Node("Ripples").With(ripple));
    }

    public void OnPointerDown(PointerEvent eventData) => m_normalizedDownPosition = Normalized(eventData);

    public void OnPointerUp(PointerEvent eventData)
    {
        var isTap = Vector2.Distance(Normalized(eventData), m_normalizedDownPosition) <= LONGEST_TAP;
        if (isTap && eventData.Hit is { IsInterface: false, WorldPosition: var point } && IsWater(point))
            EmitRippleParticle(point);
    }

    public void EmitRippleParticle(Vector2 position) => m_rippleParticle.EmitAt(position);

    private static Vector2 Normalized(PointerEvent pointer) => pointer.Position / Runtime.Current.ScreenSize;

    private bool IsWater(Vector2 point)
    {
        var cell = m_slots.WorldToCell(point);
        return m_slots.GetTile(cell) is WaterTile || !m_slots.CellBounds.Contains(cell);
    }
}
