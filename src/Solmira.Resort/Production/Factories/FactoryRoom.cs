using Solmira.Resort.Production.Rooms;

namespace Solmira.Resort.Production.Factories;

/// <summary>The walls and the machine of the factory on screen. While it works, its top rocks and it gives off fumes.</summary>
internal sealed class FactoryRoom : Component
{
    public const string ART = "resort/places/factory/";

    private const string USUAL_STYLE = "sweet_kitchen";
    private const float ROCK_DEGREES = 3;
    private const float ROCK_SPEED = 7;

    private static readonly Dictionary<string, Style> s_styles = new()
    {
        ["greenhouse"] = new("effects/drop", new(-16, 20), 22, IsFalling: true),
        ["orchard"] = new("effects/leaf", new(0, -10), 30, IsFalling: true, Spread: 320, Costume: "Orchard"),
        ["tea_house"] = new(ART + "steam", new(-224, 0), 46, Costume: "Tea"),
        [USUAL_STYLE] = new(ART + "steam", new(0, 10), 50, Spread: 320, Costume: "Sweets"),
        ["soap_kitchen"] = new("effects/bubble", new(0, -170), 30, Spread: 380, Costume: "Soap"),
        ["candle_studio"] = new("effects/glint", new(0, 30), 28, Spread: 220, Costume: "Wax"),
    };

    internal required Image m_walls;
    internal required Image m_machine;
    internal required Image m_top;
    internal required ParticleEmitter m_fumes;

    private float m_vigour;

    public bool IsWorking { get; set; }

    /// <summary>The host's skin; null is a gardener's.</summary>
    public string? HostCostume { get; private set; }

    /// <summary>The whole design's size. Add to it with <see cref="RoomPlacement.At"/>.</summary>
    public static Node Template(out FactoryRoom room)
    {
        var fumes = new ParticleEmitter
        {
            Sprites = [],
            Loop = true,
            PlayOnEnable = false,
            Rate = 3,
            Lifetime = (0.9f, 1.4f),
            Speed = (50, 80),
        };
        return Kit.Stack(
                Kit.Picture(out var walls).Sized(1920, 1080).Solid().With(new SweepGround(ShelvesItemView.Sweep)),
                Kit.Picture(out var machine).Sized(520, 416).At(1040, 398),
                Kit.Picture(out var top).Sized(480, 320).At(1040, 330),
                Kit.Stack(new Node("Fumes").Pinned(Anchor.Center).With(fumes)).At(1040, 330)
            )
            .Named("Room")
            .With(
                room = new FactoryRoom
                {
                    m_walls = walls,
                    m_machine = machine,
                    m_top = top,
                    m_fumes = fumes,
                }
            );
    }

    /// <summary>A model that has no room of its own borrows the kitchen.</summary>
    public void Furnish(string modelKey)
    {
        var key = s_styles.ContainsKey(modelKey) ? modelKey : USUAL_STYLE;
        if (m_walls.Sprite == Art.Get(ART + key))
            return;
        m_walls.Sprite = Art.Get(ART + key);
        m_machine.Sprite = Art.Get($"{ART}{key}-machine");
        m_top.Sprite = Art.Get($"{ART}{key}-top");
        var style = s_styles[key];
        m_fumes.Clear();
        m_fumes.Node.AnchoredPosition = style.Vent;
        HostCostume = style.Costume;
        (m_fumes.Sprites, m_fumes.Size) = ([Art.Get(style.Fume)], (style.Size * 0.7f, style.Size));
        (m_fumes.Area, m_fumes.FacesMotion) = (new Vector2(style.Spread, 10), style.IsFalling);
        m_fumes.Direction = style.IsFalling ? (245, 285) : (70, 110);
        m_fumes.EndScale = style.IsFalling ? 1 : 1.6f;
    }

    /// <summary>Something has gone into the machine, or come out.</summary>
    public void Jolt()
    {
        m_machine.Node.KillTweens(complete: true);
        m_machine.Node.PunchScale(new Vector2(0.05f, -0.05f), 0.4f, vibrato: 8);
        m_top.Node.KillTweens(complete: true);
        m_top.Node.PunchScale(0.16f, 0.4f, vibrato: 8);
        m_fumes.Emit(5);
    }

    protected override void OnUpdate()
    {
        m_vigour = MathX.Clamp01(m_vigour + (IsWorking ? 3 : -3) * Time.UnscaledDelta);
        m_top.Node.LocalRotation = m_vigour * ROCK_DEGREES * (float)Math.Sin(Time.Now * ROCK_SPEED);
        if (!IsWorking)
            m_fumes.Stop();
        else if (!m_fumes.IsEmitting)
            m_fumes.Play();
    }

    /// <param name="Vent">Where the fumes come out, from the top of the machine.</param>
    private sealed record Style(
        string Fume,
        Vector2 Vent,
        float Size,
        bool IsFalling = false,
        float Spread = 20,
        string? Costume = null
    );
}

internal static class RoomPlacement
{
    /// <summary>Centres a node on a point of the room's picture.</summary>
    public static Node At(this Node node, float x, float y) => node.Pinned(Anchor.TopLeft, x, -y);
}
