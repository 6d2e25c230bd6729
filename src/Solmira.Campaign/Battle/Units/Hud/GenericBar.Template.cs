namespace Solmira.Campaign.Battle.Units.Hud;

internal sealed partial class GenericBar
{
    private const float RIM = 3;

    /// <summary>Health: a trail behind the fill, and division lines over it.</summary>
    public static Node HealthTemplate(out GenericBar bar)
    {
        var lines = new HealthBar();
        var tree = Track("HealthBar")
            .Add(
                Layer("units/bar-trail", out var trail),
                Layer("units/bar-ally", out var fill),
                Inside("Lines").With(lines)
            );
        return tree.With(
            bar = new GenericBar
            {
                m_fillImage = fill,
                m_fillImage_feedback = trail,
                m_healthBar = lines,
            }
        );
    }

    public static Node EnergyTemplate(out GenericBar bar) =>
        Track("EnergyBar")
            .Add(Layer("units/bar-energy", out var fill))
            .With(bar = new GenericBar { m_fillImage = fill });

    /// <summary>Has no track, so that nothing of it shows without a shield.</summary>
    public static Node ShieldTemplate(out GenericBar bar)
    {
        var fill = new Image { Sprite = Art.Get("units/bar-shield"), FillAmount = 0 };
        return new Node("ShieldBar").With(fill, bar = new GenericBar { m_fillImage = fill });
    }

    private static Node Track(string name) => new Node(name).With(new Image { Sprite = Art.Get("units/bar-track") });

    private static Node Layer(string art, out Image image) =>
        Inside("Fill").With(image = new Image { Sprite = Art.Get(art), FillAmount = 0 });

    private static Node Inside(string name) =>
        new(name)
        {
            AnchorMin = Vector2.Zero,
            AnchorMax = Vector2.One,
            SizeDelta = new Vector2(-2 * RIM),
        };
}
