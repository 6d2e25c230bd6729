/*
 * Turns a screenplay into nodes that a director skeleton moves. Template makes the director and
 * has Cast create a role for each member; each late update then copies the director's motion onto
 * the role's node, and OnCue passes clip events on to the figures' own skeletons. CinematicScaler
 * reads CurrentShot to aim the camera. A screenplay measures with y down and the nodes with y up,
 * so positions pass through s_flipY.
 */
using Solmira.Common.Core.Animation;

namespace Solmira.Common.Story.Cinematics;

/// <summary>
/// Puts a screenplay's cast on nodes of their names, which follow the bones of the skeleton that plays its clips. The
/// event "MEMBER.CLIP.loop" or "MEMBER.CLIP.once" has a figure play a clip of its own rig.
/// </summary>
internal sealed class CinematicStage : Component
{
    public const string LOOP = "loop";
    public const string ONCE = "once";

    private const float SHADOW_SIZE = 1.7f;

    private static readonly Vector2 s_flipY = new(1, -1);

    private readonly Skeleton m_director;
    /// <summary>
    /// The order counts: a parent must be cast before its children, and CurrentShot takes the first
    /// role that fits.
    /// </summary>
    private readonly OrderedDictionary<string, Role> m_roles = [];

    private CinematicStage(Skeleton director) => m_director = director;

    /// <summary>None while the scene leaves the camera alone.</summary>
    public Shot? CurrentShot
    {
        get
        {
            // Only a visible role with a subject makes a shot. Its backdrop is taken to be the
            // size of the frame, whatever the size of its picture.
            foreach (var (name, role) in m_roles)
                if (role.Subject is { } subject && m_director.GetMotion(name) is { Alpha: > 0 } motion)
                    return new Shot(Place(Rect.Around(Vector2.Zero, Screenplay.Frame), motion), Place(subject, motion));
            return null;
        }
    }

    public static Node Template(Screenplay screenplay, out Skeleton director, out CinematicStage stage)
    {
        director = new Skeleton { Rig = screenplay.ToRig(), Unscaled = true };
        stage = new CinematicStage(director);
        var root = new Node("Stage").With(director, stage);
        // The roles must exist before the first late update, which walks over them and not over
        // the screenplay.
        foreach (var (name, member) in screenplay.Cast)
            stage.Cast(name, member, root);
        return root.Pinned(Anchor.Center);
    }

    protected override void OnCreate() => m_director.State.EventRaised += OnCue;

    protected override void OnLateUpdate()
    {
        foreach (var (name, role) in m_roles)
        {
            var (offset, turn, scale, alpha) = m_director.GetMotion(name);
            // A role with alpha 0 is switched off entirely, along with the roles below it.
            role.Node.SetActive(alpha > 0);
            role.Group.Alpha = alpha;
            // A rest of (0, 200) and an offset of (10, -30) give the position (10, -170).
            role.Node.LocalPosition = (role.Rest + offset) * s_flipY;
            // Flipping y reverses the sense of a turn, hence the minus sign.
            role.Node.LocalRotation = -turn;
            role.Node.LocalScale = scale;

            // A figure that rises leaves its shadow on the ground.
            role.Shadow?.LocalPosition = new Vector2(0, offset.Y / scale.Y);
        }
    }

    /// <summary>
    /// Scales about the role's place and then shifts, without adding its rest. For the whole frame,
    /// a scale of 2 and an offset of (100, 50) move the minimum from (-1280, -720) to (-2460,
    /// -1490), and the size becomes 5120 by 2880.
    /// </summary>
    private static Rect Place(Rect part, in BoneMotion motion) =>
        new(part.Min * motion.Scale + motion.Offset * s_flipY, part.Size * motion.Scale);

    private static Node Picture(string art, float size) =>
        new Node("Picture") { Size = Art.Get(art).Size * size }.With(new Image { Sprite = Art.Get(art) });

    private void Cast(string name, CastMember member, Node root)
    {
        // Throws if the parent has not been cast yet.
        var parent = member.Parent is null ? null : m_roles[member.Parent];
        // Without a parent, positions count from the frame's middle, (1280, 720), because the root
        // is pinned at the centre. A member at (1480, 920) then rests at (200, 200), and one
        // without a position rests at zero on its origin.
        var origin = parent?.Place ?? Screenplay.Frame / 2;
        var place = member.At is null ? origin : new Vector2(member.At);
        // The subject is stored relative to the role's place, with y up. Around (1280, 720), a
        // left and top of (280, 0) become (-1000, 720).
        var role = m_roles[name] = new Role(new Node(name).Hidden(), place, place - origin)
        {
            Subject = member.Shows is [var left, var top, var right, var bottom]
                ? Rect.Between(
                    (new Vector2(left, top) - place) * s_flipY,
                    (new Vector2(right, bottom) - place) * s_flipY
                )
                : null,
        };
        (parent?.Node ?? root).Add(role.Node.With(role.Group));

        var tint = Color.Parse(member.Tint);
        if (member.Picture is not null)
            role.Node.Add(Picture(member.Picture, member.Size).Tinted(tint));
        // Pictures, groups and anchors are complete here; the rest is for figures, which alone can
        // answer cues.
        if (member.Rig is null)
            return;

        var rig = Rigs.Get(member.Rig);
        role.Shadow = Picture("board/shadow", member.Size * SHADOW_SIZE);
        // A larger size means fewer pixels per unit and so a larger figure: doubling the size
        // halves the value.
        role.Figure = new Skeleton
        {
            Rig = rig,
            DefaultClip = UnitClips.IDLE,
            PixelsPerUnit = rig.Scale / member.Size,
            FlipX = member.FacesLeft,
            Color = tint,
            Unscaled = true,
        };
        // The shadow is added first, so that it lies behind the figure.
        role.Node.Add(role.Shadow, new Node("Figure").With(role.Figure));
    }

    private void OnCue(TrackEntry entry, ClipEvent cue)
    {
        // The event "hero.wave.once" passes if the role "hero" has a figure. Events with other
        // than three parts, another last word or an unknown name are left to other listeners. Case
        // matters here, unlike in ActScreenCinematic.
        if (
            cue.Name.Split('.') is not [var name, var clip, (LOOP or ONCE) and var manner]
            || m_roles.GetValueOrDefault(name)?.Figure is not { } figure
        )
            return;
        figure.Play(clip, loop: manner == LOOP);
        // Queued behind the single clip, so that the figure returns to idling instead of stopping
        // at its end.
        if (manner == ONCE)
            figure.Enqueue(UnitClips.IDLE, loop: true);
    }

    /// <summary>A member of the cast on the stage: its place is in the frame, its rest from its parent.</summary>
    private sealed record Role(Node Node, Vector2 Place, Vector2 Rest)
    {
        public CanvasGroup Group { get; } = new();

        /// <summary>What the camera keeps in the picture, from the role's place.</summary>
        public Rect? Subject { get; init; }

        public Skeleton? Figure { get; set; }
        /// <summary>
        /// Lies inside the scaled node, so OnLateUpdate divides by the scale to cancel a rise. An
        /// offset of -60 lifts the node by 60; at a scale of 2 the shadow moves to -30, which
        /// counts as -60.
        /// </summary>
        public Node? Shadow { get; set; }
    }
}
