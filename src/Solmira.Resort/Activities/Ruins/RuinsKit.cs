using Solmira.Common.UI.Raycasting;
using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.UI;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Activities.Ruins;

/// <summary>
/// The pieces of the dig's own world. Its camera frames the 1920x1080 design as a canvas does, so the screen's
/// furniture meets the scenery at every shape of window.
/// </summary>
internal static class RuinsKit
{
    public const string ART = "resort/places/ruins/";

    /// <summary>A block's picture is as wide as a column.</summary>
    public const float PIXELS_PER_UNIT = 130 / RuinsBlock.WIDTH;

    private const string LAYER = "Ruins";

    /// <summary>Far off the island, whose camera shows every layer.</summary>
    private static readonly Vector2 s_site = new(0, 200);

    public static Node CameraRig(out RuinsCamera holder)
    {
        var camera = new Camera
        {
            Fit = Canvas.DesignSize / PIXELS_PER_UNIT,
            Background = Theme.Ink,
            Layers = new HashSet<string> { LAYER, NodeLayers.TUTORIAL_WORLD },
        };
        holder = new RuinsCamera { m_ruinsCamera = camera };
        return new Node(nameof(RuinsCamera)) { LocalPosition = s_site }
            .With(camera, new FennickPhysics2DRaycaster(), holder)
            .Hidden();
    }

    public static Sprite Sprite(string name) => Art.Get(ART + name) with { PixelsPerUnit = PIXELS_PER_UNIT };

    /// <summary>A point of the design, counted from its top left corner, in units from its middle.</summary>
    public static Vector2 At(float x, float y) =>
        new Vector2(x - Canvas.DesignSize.X / 2, Canvas.DesignSize.Y / 2 - y) / PIXELS_PER_UNIT;

    /// <summary>Says why not on the grass, below the depth's figures and above what lies in the top row of blocks.</summary>
    public static void RefuseInRuins(this Announcer announcer, string key) =>
        announcer.RefuseAt(s_site + At(Canvas.DesignSize.X / 2, 162), key, fontSize: 42);

    public static Node Picture(string? name, int order, out SpriteRenderer renderer) =>
        new Node(name ?? "Picture").With(
            renderer = new SpriteRenderer { Sprite = name is null ? null : Sprite(name), SortingOrder = order }
        );

    public static Node Figure(string rig, int order, out Skeleton skeleton) =>
        new Node(rig).With(
            skeleton = new Skeleton
            {
                Rig = Rigs.Get($"resort/ruins/{rig}"),
                DefaultClip = "idle",
                PixelsPerUnit = PIXELS_PER_UNIT,
                SortingOrder = order,
            }
        );

    extension(Node node)
    {
        public Node Placed(Vector2 position)
        {
            node.LocalPosition = position;
            return node;
        }

        /// <summary>Hands a tree to the ruins' camera, and sorts it over the HUD and under the screens.</summary>
        public Node InRuins()
        {
            foreach (var part in node.Descendants().Prepend(node))
                part.Layer = LAYER;
            foreach (var visual in node.FindAll<Visual>(includeInactive: true))
                visual.SortingLayer = SortingLayers.SCREENS;
            return node;
        }
    }
}
