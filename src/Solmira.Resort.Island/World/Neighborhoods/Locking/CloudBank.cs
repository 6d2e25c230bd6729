namespace Solmira.Resort.World.Neighborhoods.Locking;

/// <summary>Clouds that drift to and fro about their places.</summary>
internal sealed class CloudBank : Visual
{
    private const float PARTING_SECONDS = 2.2f;
    private const float PARTING_UNITS = 12;
    private const float DRIFT_UNITS = 0.6f;

    private readonly Sprite[] m_pictures =
    [
        .. Enumerable.Range(1, 3).Select(n => Art.Get($"resort/scenery/cloud_{n}")),
    ];
    private readonly Vector2[] m_places;
    private double? m_partedAt;

    /// <param name="places">From the back to the front.</param>
    public CloudBank(Vector2[] places)
    {
        (m_places, SortingLayer, SortingOrder) = (places, SortingLayers.TILEMAP_EDITOR, -1000);
        LocalBounds = places
            .Select(place => Rect.Around(place, new Vector2(2 * PARTING_UNITS + 8, 10)))
            .DefaultIfEmpty()
            .Aggregate((a, b) => a.Union(b));
    }

    public override Rect LocalBounds { get; }

    /// <summary>The same clouds, blowing away to both sides from now on.</summary>
    public CloudBank Parting() => new(m_places) { m_partedAt = Time.Now };

    protected override void Draw(Painter painter)
    {
        var gone = MathF.Pow(MathX.Clamp01((float)(Time.Now - m_partedAt ?? 0) / PARTING_SECONDS), 2);
        for (var i = 0; gone < 1 && i < m_places.Length; i++)
        {
            var drift = DRIFT_UNITS * (float)Math.Sin(Time.Now / (3 + i % 4) + i);
            var blown = new Vector2(m_places[i].X < LocalBounds.Center.X ? -PARTING_UNITS : PARTING_UNITS, 2) * gone;
            var placement = Matrix3x2.CreateScale(i % 2 == 0 ? 1.6f : -1.6f, 1.6f);
            placement.Translation = m_places[i] + new Vector2(drift, 1) + blown;
            painter.Draw(m_pictures[i % m_pictures.Length], placement, Color.White.WithAlpha(1 - gone));
        }
    }
}
