namespace Solmira.Resort.Buildings.Actors.Walking;

/// <summary>What a guest can be seen doing. Each is played by the rig's clip of the same name.</summary>
internal enum CharacterAnimations
{
    None,
    Idle,
    Walking,
    Sit,
    Clapping,
    Dancing_1,
    Dancing_2,
    Dancing_3,
    EnterPushUp,
    AirSquat,
    SitUps,
    Talking_1,
    Talking_2,
    Talking_3,
    LayDown,
    SittingOnGround,
    Cheering,
    SittingPose,
    Angry,
    SittingFloater,
    VolleyPosition,
    Meditation,
    PickJoint,
}

/// <summary>Poses a guest's rig and turns it one of four ways. Its node is at the feet, or at the hips of one who sits.</summary>
internal sealed class CharacterAnimator : Component
{
    public const string FRONT = "Front";
    public const string BACK = "Back";

    private const float FADE_SECONDS = 0.4f;

    /// <summary>A direction that leans less than this to one side keeps the side that is faced.</summary>
    private const float LEAST_LEAN = 0.05f;

    internal required Skeleton m_figure;
    internal required SpriteRenderer m_shadow;

    private CharacterAnimations? m_trigger;

    /// <summary>An animation that the rig lacks is ignored.</summary>
    public void Play(CharacterAnimations animation)
    {
        m_trigger = null;
        if (ClipOf(animation) is not { } clip)
            return;
        m_figure.Play(clip.Name, loop: true);
        var isSeated = animation is CharacterAnimations.Sit or CharacterAnimations.LayDown;
        var hips = isSeated ? m_figure.Rig!.GetRestPoint("seat").Y / m_figure.PixelsPerUnit : 0;
        m_figure.Node.LocalPosition = new Vector2(0, -hips);
        m_shadow.Alpha = isSeated ? 0 : 1;
    }

    /// <summary>Plays it at the end of this frame, unless it is reset before.</summary>
    public void SetTrigger(CharacterAnimations animation) => m_trigger = animation;

    public void ResetTrigger(CharacterAnimations animation)
    {
        if (m_trigger == animation)
            m_trigger = null;
    }

    public float LengthOf(CharacterAnimations animation) => ClipOf(animation)?.Duration ?? 0;

    public void Face(Vector2 direction)
    {
        var heading = direction.Normalized();
        if (MathF.Abs(heading.X) > LEAST_LEAN)
            m_figure.FlipX = heading.X < 0;
        if (MathF.Abs(heading.Y) > LEAST_LEAN)
            m_figure.Skin = heading.Y > 0 ? BACK : FRONT;
    }

    protected override void OnEnable() => m_figure.TweenAlpha(1, FADE_SECONDS).From(0);

    protected override void OnLateUpdate()
    {
        if (m_trigger is { } animation)
            Play(animation);
    }

    private RigClip? ClipOf(CharacterAnimations animation) => m_figure.Rig?.FindClip(animation.ToString());
}
