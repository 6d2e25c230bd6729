using Solmira.Campaign.Battle.Units.Figure;
using Solmira.Campaign.Battle.Units.Hud;
using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.Battle.Units;

internal sealed partial class BattleUnit
{
    /// <summary>Marks a unit's node, and the node of its collider.</summary>
    public const string TAG = "BattleUnit";

    // In design pixels. The feet stand below the cell's middle, so that the body fills the cell.
    private const float FEET = -34;

    // The bars lie at the feet, inside the unit's own cell, so that those of neighbours never meet.
    private const float BAR_Y = -3;
    private static readonly Vector2 s_barSize = new(84, 20);

    private static readonly Vector2 s_giantBarSize = new(170, 28);

    // A giant stands at the front of its cell, so that less of it hides the row behind.
    private const float GIANT_STEP = -16;

    /// <summary>The marks on a boss stand about his body, and not in his face.</summary>
    private const float GIANT_MARKS_RADIUS = 112;

    /// <summary>The height of the face, as a share of the figure's.</summary>
    private const float FACE_SHARE = 0.66f;

    private const float GIANT_TOUCH_WIDTH = 200;
    private const float TOUCH_BELOW_FEET = 10;

    /// <summary>Where the pointer finds a small figure. A taller one is found up to its top.</summary>
    private static readonly Vector2 s_touchSize = new(96, 124);

    private static readonly Vector2 s_faceSize = new(76, 70);
    private static readonly Vector2 s_giantFaceSize = new(120, 130);

    /// <summary>Where a boss's numbers start: beside his face, and clear of whoever stands behind him.</summary>
    private static readonly Vector2 s_giantShoulder = new(74, 64);

    /// <summary>The body of every unit: the rig gives the figure, its height and its points.</summary>
    public static Node Template(Rig rig)
    {
        var scale = BattleSpace.FigureScale(rig);
        var top = rig.GetRestPoint("top").Y * scale;
        var isGiant = BattleSpace.IsGiant(rig);
        var barSize = isGiant ? s_giantBarSize : s_barSize;
        var (width, height) = (barSize.X, barSize.Y);
        var feet = new Vector2(0, isGiant ? GIANT_STEP : 0);
        var skeleton = new Skeleton { Rig = rig };
        var flinch = new UnitFlinch(skeleton, BattleSpace.ArtScale * scale);
        var echo = new Echo(skeleton) { Enabled = false };
        var (stars, icons, marks) = (new UnitStarsView(), new EffectIconManager(), new ArcilaMarkViewController());
        if (isGiant)
            marks.m_radius = GIANT_MARKS_RADIUS;

        var body = new Node("Body").Add(
            Point("View", feet, BattleSpace.ArtScale * scale)
                .With(skeleton, new SpineEventHandler(), new ClipSounds(), flinch, echo, new UnitShine(skeleton, echo)),
            new Node("Facing")
                .Add(
                    Point("Hit", rig.GetRestPoint("hit")).Out(out var hit),
                    Point("Launch", rig.GetRestPoint("launch")).Out(out var launch)
                )
                .Out(out var mirror),
            Point("Face", new Vector2(0, top * FACE_SHARE), BattleSpace.CanvasScale).Out(out var face),
            Point("FloatingText", isGiant ? s_giantShoulder : new Vector2(0, top)).Out(out var floatingText),
            Point("Hud", feet, BattleSpace.CanvasScale)
                .With(
                    new Canvas
                    {
                        Space = CanvasSpace.World,
                        SortingLayer = UnitSorting.TOP,
                        SortingOrder = isGiant ? UnitSorting.GIANT_BARS : UnitSorting.BARS,
                    }
                )
                .Add(
                    new Node("Marks").With(marks, UnderBars()).At(0, top * 0.45f),
                    GenericBar.EnergyTemplate(out var energy).At(0, BAR_Y - height / 2 - 3, new(width, 13)),
                    GenericBar
                        .HealthTemplate(out var health)
                        .At(0, BAR_Y, new(width, height))
                        .Add(
                            GenericBar.ShieldTemplate(out var shield).At(0, height / 2 + 2, new(width, 11)),
                            Invulnerability(width, height).Out(out var invulnerability),
                            new Node("Stars").With(stars).At(-width / 2 - 3, 0),
                            // Beside the bar, where they hide neither the body nor a neighbour's bar.
                            new Node("Icons")
                                .With(icons, UnderBars())
                                .At(width / 2 + 4, height / 2 + 15)
                        )
                )
        );

        face.Size = isGiant ? s_giantFaceSize : s_faceSize;

        var seen = new Node("Seen")
            .With(new UnitGlide(body))
            .Add(
                new Node("Aside")
                    .With(new UnitSidestep(mirror))
                    .Add(
                        Disc(feet, isGiant).Out(out SpriteRenderer disc),
                        body,
                        TouchArea(feet, top, isGiant).Out(out var touchArea)
                    )
            );

        var animation = new UnitAnimationController { m_skeleton = skeleton, m_mirror = mirror };
        var unit = new BattleUnit
        {
            m_battleUnitView = new BattleUnitView
            {
                m_skeletonAnimation = skeleton,
                m_unitAnimationController = animation,
                m_arcilaMarkViewController = marks,
                m_unitStarsView = stars,
                m_flinch = flinch,
                m_body = body,
                m_floatTextPositionTransform = floatingText,
                m_face = face,
            },
            m_battleEffectsController = new BattleEffectsController { m_effectIconManager = icons },
            m_projectileController = new ProjectileController
            {
                m_basicAttackLaunchPositions = [launch],
                m_specialSkillLaunchPositions = [launch],
                m_ultimateSkillLaunchPositions = [launch],
            },
            m_hitPosition = hit,
            m_healthbar = health,
            m_energyBar = energy,
            m_shieldBar = shield,
            m_invulnerabilityBar = invulnerability,
            m_disc = disc,
            m_touchArea = touchArea,
        };

        return new Node(rig.Key) { Tag = TAG }
            .Add(seen)
            .With(unit, unit.m_battleUnitView, animation, unit.m_battleEffectsController, unit.m_projectileController);
    }

    private static Canvas UnderBars() => new() { OverrideSorting = true, SortingLayer = UnitSorting.MARKS };

    private static Node Point(string name, Vector2 pixelsFromFeet, Vector2? scale = null) =>
        new(name)
        {
            LocalPosition = BattleSpace.Pixels(pixelsFromFeet.X, pixelsFromFeet.Y + FEET),
            LocalScale = scale ?? Vector2.One,
        };

    /// <summary>It tells the team, so it is as wide for a sprout as for a dwarf, and wider only for a boss.</summary>
    private static Node Disc(Vector2 feet, bool isGiant) =>
        Point("Disc", feet, BattleSpace.ArtScale * (isGiant ? 1.5f : 1))
            .With(new SpriteRenderer { SortingOrder = UnitSorting.DISC });

    private static Node TouchArea(Vector2 feet, float top, bool isGiant)
    {
        var size = Vector2.Max(s_touchSize, new(isGiant ? GIANT_TOUCH_WIDTH : 0, top + TOUCH_BELOW_FEET));
        var area = Point("Touch", feet + new Vector2(0, size.Y / 2 - TOUCH_BELOW_FEET));
        area.Tag = TAG;
        return area.With(
            new BoxCollider(BattleSpace.Pixels(size.X, size.Y)),
            new SortingGroup { SortingOrder = isGiant ? UnitSorting.GIANT_TOUCH : 0 }
        );
    }

    private static Node Invulnerability(float width, float height) =>
        new Node("Invulnerability")
            .With(new Image { Sprite = Art.Get("units/bar-invulnerable") })
            .At(0, 0, new(width + 4, height + 3))
            .Add(UnitPlacement.Symbol("status/invincible", 30).At(width / 2 + 8, 0));
}
