using Solmira.Engine.Drawing;

namespace Solmira.Engine.Animation;

/// <summary>
/// Shows a rig and plays its clips. On a node with a rectangle the figure is fitted into it; on any other it stands on
/// the node at its board size. Clips and their events run without a window: the pose is only worked out when it is drawn
/// or a point is asked for.
/// </summary>
public sealed class Skeleton : Visual, IAnimated
{
    /// <summary>A clip that each figure plays all the time beneath the others, from a moment of its own.</summary>
    private const string HABIT = "Blink";

    private static readonly Matrix3x2 s_flipY = Matrix3x2.CreateScale(1, -1);

    private Pose? m_pose;
    private int m_posedVersion;
    private RigClip? m_habit;
    private double m_habitTime;

    /// <summary>Setting it clears the tracks; listeners of <see cref="State"/> stay.</summary>
    public Rig? Rig
    {
        get;
        set
        {
            (field, m_pose, m_habit) = (value, null, value?.FindClip(HABIT));
            m_habitTime = m_habit is null ? 0 : m_habit.Duration * AnimationLoop.Stagger();
            State.ClearTracks();
            PlayDefaultClip();
        }
    }

    /// <summary>Looped from the moment that there is a rig which has it.</summary>
    public string? DefaultClip
    {
        get;
        init
        {
            field = value;
            PlayDefaultClip();
        }
    }

    public AnimationState State { get; } = new();

    /// <summary>Multiplies with the speeds of the state and of each entry.</summary>
    public float TimeScale { get; set; } = 1;

    public bool Unscaled { get; set; }

    /// <summary>While false, the figure is still shown but its clips stand still.</summary>
    public bool IsAnimating { get; set; } = true;

    /// <summary>Faces left.</summary>
    public bool FlipX { get; set; }

    public string? Skin { get; set; }

    /// <summary>Board pixels to a unit of the node's space.</summary>
    public float PixelsPerUnit { get; set; } = 100;

    public override Rect LocalBounds => Rig?.Frame.Transform(PictureToLocal(Rig)) ?? default;

    /// <summary>Replaces what a track plays.</summary>
    public TrackEntry Play(string clip, bool loop = false, int track = 0) => State.Set(track, GetClip(clip), loop);

    /// <inheritdoc cref="AnimationState.Enqueue"/>
    public TrackEntry Enqueue(string clip, bool loop = false, int track = 0, float delay = 0) =>
        State.Enqueue(track, GetClip(clip), loop, delay);

    /// <summary>Where a named point or a bone is now, in the world.</summary>
    public Vector2 GetPoint(string name)
    {
        var rig = Rig ?? throw new InvalidOperationException("The skeleton has no rig.");
        var (bone, position) = rig.FindPoint(name);
        return Node.ToWorld(Vector2.Transform(position, PoseOf(rig)[bone].Matrix * PictureToLocal(rig)));
    }

    /// <summary>What the clips do to a bone now, apart from what it inherits.</summary>
    public BoneMotion GetMotion(string bone)
    {
        var rig = Rig ?? throw new InvalidOperationException("The skeleton has no rig.");
        return PoseOf(rig).MotionOf(rig.FindPoint(bone).Bone);
    }

    public void Advance(float seconds)
    {
        if (!IsAnimating)
            return;
        State.Advance((double)seconds * TimeScale);
        if (m_habit is not null)
            m_habitTime = (m_habitTime + seconds) % m_habit.Duration;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        AnimationLoop.Players.Add(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        AnimationLoop.Players.Remove(this);
    }

    protected internal override void Draw(Painter painter)
    {
        if (Rig is not { } rig)
            return;

        var pose = PoseOf(rig);
        var toLocal = PictureToLocal(rig);
        foreach (var part in rig.Parts)
        {
            var (matrix, alpha) = pose[part.Bone];
            if (alpha > 0 && part.IsIn(Skin))
                painter.Draw(part.Sprite, s_flipY * matrix * toLocal, Color.White.WithAlpha(alpha));
        }
    }

    private RigClip GetClip(string name) =>
        Rig?.FindClip(name) ?? throw new ArgumentException($"The rig \"{Rig}\" has no clip \"{name}\".", nameof(name));

    private void PlayDefaultClip()
    {
        if (DefaultClip is not null && Rig?.FindClip(DefaultClip) is { } clip)
            State.Set(0, clip, loop: true);
    }

    private Pose PoseOf(Rig rig)
    {
        if (m_pose is null || m_posedVersion != State.Version)
            State.ApplyTo(m_pose ??= new Pose(rig.Bones), m_habit, (float)m_habitTime);
        m_posedVersion = State.Version;
        return m_pose;
    }

    private Matrix3x2 PictureToLocal(Rig rig)
    {
        var (box, frame) = (Node.Rect, rig.Frame);
        var (anchor, scale, place) = box.IsEmpty
            ? (rig.Feet, rig.Scale / PixelsPerUnit, Vector2.Zero)
            : (
                frame.At(new(0.5f, 1)),
                MathF.Min(box.Width / frame.Width, box.Height / frame.Height),
                box.At(new(0.5f, 0))
            );
        return Matrix3x2.CreateTranslation(-anchor)
            * Matrix3x2.CreateScale(FlipX ? -scale : scale, -scale)
            * Matrix3x2.CreateTranslation(place);
    }
}
