namespace Solmira.Campaign.Battle.Views;

/// <summary>Draws a <see cref="Shape"/>. It needs no node of its own, so a view of many shapes stays a small tree.</summary>
internal sealed class ShapeRenderer(Shape shape) : Visual
{
    private const float PIXEL = 0.01f;
    private const float ORBIT_DEGREES_A_SECOND = 260;
    private const float PULSE_DEGREES_A_SECOND = 320;

    private readonly Sprite m_sprite = Art.Get(VFXAssets.ART_FOLDER + shape.Picture);
    private float m_progress;

    /// <summary>Wider than three cells, as only spells, bosses and some ultimates are.</summary>
    public bool IsLarge => shape.Width > 3.2f * Motifs.CELL;

    /// <summary>The share of its colour that it shows.</summary>
    public float Strength { get; set; } = 1;

    /// <summary>The degrees between straight ahead and the unit's target, for a shape that is aimed.</summary>
    public float Aim { get; set; }

    public override Rect LocalBounds => m_sprite.Bounds.Transform(Placement());

    /// <param name="progress">The share of its life that has passed. It is unseen at both ends.</param>
    public void ShowAt(float progress)
    {
        m_progress = progress;
        Alpha = progress is <= 0 or >= 1
            ? 0
            : Strength
                * shape.Tint.A
                * MathX.Clamp01(MathF.Min(progress / shape.FadeInShare, (1 - progress) / shape.FadeOutShare));
    }

    protected override void Draw(Painter painter) => painter.Draw(m_sprite, Placement(), Color.White);

    private static float Swept(float degreesASecond) => (float)(Time.Now * degreesASecond % 360);

    private Matrix3x2 Placement()
    {
        var aim = shape.IsAimed ? Aim : 0;
        var grown = shape.ScaleEase.Evaluate(MathF.Min(m_progress / shape.ScaleShare, 1));
        var pulse = 1 + shape.Pulse * MathX.Direction(Swept(PULSE_DEGREES_A_SECOND)).Y;
        var scale = Vector2.Lerp(shape.StartScale, shape.EndScale, grown) * (pulse * shape.Width / m_sprite.Size.X);
        var angle =
            float.Lerp(shape.StartAngle, shape.EndAngle, Ease.OutQuad.Evaluate(m_progress))
            + Swept(shape.DegreesASecond)
            + aim;
        var way = Vector2.Transform(shape.Travel, Matrix3x2.CreateRotation(float.DegreesToRadians(aim)));
        var place =
            shape.Place
            + way * shape.TravelEase.Evaluate(m_progress)
            + shape.Orbit * MathX.Direction(Swept(ORBIT_DEGREES_A_SECOND) + shape.OrbitPhase);
        return Matrix3x2.CreateScale(scale)
            * Matrix3x2.CreateRotation(float.DegreesToRadians(angle))
            * Matrix3x2.CreateScale(1, shape.Squash)
            * Matrix3x2.CreateTranslation(place * PIXEL);
    }
}
