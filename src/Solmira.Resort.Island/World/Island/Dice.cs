namespace Solmira.Resort.World.Island;

/// <summary>Chance that depends on a cell alone, so that the island looks the same on every visit and to every player.</summary>
internal struct Dice(Int2 cell, int salt = 0)
{
    private uint m_state = unchecked((uint)(cell.X * 73856093 ^ cell.Y * 19349663 ^ salt * 83492791));

    /// <summary>Gentle hills and hollows between -1 and 1, about a unit wide.</summary>
    public static float Noise(Vector2 point, int salt)
    {
        var floor = new Int2(MathX.FloorToInt(point.X), MathX.FloorToInt(point.Y));
        var (x, y) = (Smooth(point.X - floor.X), Smooth(point.Y - floor.Y));
        return float.Lerp(float.Lerp(At(0, 0), At(1, 0), x), float.Lerp(At(0, 1), At(1, 1), x), y);

        float At(int right, int up) => new Dice(floor + new Int2(right, up), salt).Between(-1, 1);
        static float Smooth(float t) => t * t * (3 - 2 * t);
    }

    /// <summary>From 0 up to 1.</summary>
    public float Next()
    {
        var bits = m_state += 0x9E3779B9;
        bits = (bits ^ bits >> 16) * 0x21F0AAAD;
        bits = (bits ^ bits >> 15) * 0x735A2D97;
        return ((bits ^ bits >> 15) >> 8) / (float)(1 << 24);
    }

    public float Between(float least, float most) => float.Lerp(least, most, Next());

    public bool Chance(float share) => Next() < share;

    public T Pick<T>(IReadOnlyList<T> choices) => choices[(int)(Next() * choices.Count)];

    public Vector2 Offset(float reach) => new(Between(-reach, reach), Between(-reach, reach));
}
