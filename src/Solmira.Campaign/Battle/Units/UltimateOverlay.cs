using Solmira.Campaign.Battle.Units.Figure;

namespace Solmira.Campaign.Battle.Units;

/// <summary>
/// Turns rays about a hero who casts an ultimate or a boss who falls, and may darken the field behind. It runs on real time.
/// </summary>
internal sealed class UltimateOverlay : Component
{
    private const float FADE_SECONDS = 0.15f;
    private const float DARKNESS = 0.66f;
    private const float DEGREES_A_SECOND = 40;

    internal required Image m_shade;
    internal required SpriteRenderer m_rays;

    private BattleUnit? m_caster;
    private float m_strength;
    private float m_darkness;
    private bool m_isDark;

    public bool IsShown => m_caster is not null;

    public static Node Template(out UltimateOverlay overlay)
    {
        overlay = new UltimateOverlay
        {
            m_shade = new Image { Color = Theme.Ink },
            m_rays = new SpriteRenderer { Sprite = Art.Get("units/ultimate-rays") },
        };
        overlay.Lay(SortingLayers.HUD, UnitSorting.OVERLAY);
        return new Node("UltimateOverlay")
            .Add(
                new Node("Shade") { Size = BattleSpace.View * 4 }.With(overlay.m_shade),
                new Node("Rays").With(overlay.m_rays)
            )
            .With(overlay)
            .Hidden();
    }

    public void Show(BattleUnit caster, bool isDark)
    {
        (m_caster, m_isDark) = (caster, isDark);
        Lay(SortingLayers.HUD, UnitSorting.OVERLAY);
        Node.SetActive(true);
    }

    /// <summary>Light returns to the fighters at once, and then to the ground.</summary>
    public void Hide()
    {
        m_caster = null;
        Lay(SortingLayers.WORLD, UnitSorting.DISC - 2);
    }

    protected override void OnLateUpdate()
    {
        var step = Time.UnscaledDelta / FADE_SECONDS;
        m_strength = MathX.MoveTowards(m_strength, IsShown ? 1 : 0, step);
        m_darkness = MathX.MoveTowards(m_darkness, IsShown && m_isDark ? 1 : 0, step);
        m_shade.Alpha = m_darkness * DARKNESS;
        m_rays.Alpha = m_strength;
        m_rays.Node.LocalScale = BattleSpace.ArtScale * MathX.Lerp(0.5f, 1, m_strength);
        m_rays.Node.LocalRotation -= DEGREES_A_SECOND * Time.UnscaledDelta;
        if (m_caster.Exists())
            m_rays.Node.Position = m_caster.GetHitPosition().Position;
        else if (m_strength == 0)
            Node.SetActive(false);
    }

    private void Lay(string layer, int order)
    {
        (m_shade.SortingLayer, m_shade.SortingOrder) = (layer, order);
        (m_rays.SortingLayer, m_rays.SortingOrder) = (layer, order + 1);
    }
}
