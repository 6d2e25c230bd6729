using Solmira.Common.Core.Audio;
using Solmira.Resort.Activities.Ruins.Blocks;

namespace Solmira.Resort.Activities.Ruins.Tools;

/// <summary>The tool at work over a block, and the pools of blasts, trails and debris.</summary>
internal sealed class RuinsAnimationController : Component
{
    public const string PICKAXE_ANIMATION_NAME = "Pickaxe";
    public const string DYNAMITE_ANIMATION_NAME = "Dinamyte";
    public const string TNT_ANIMATION_NAME = "TNT";
    public const string DESTROY_BLOCK_TOOL_SKELETON_EVENT_KEY = "destroy_block";
    public const string DYNAMITE_PARTICLE_NAME = "RuinsDinamyteExplosion";
    public const string TNT_PARTICLE_NAME = "RuinsTNTExplosion";
    public const string DYNAMITE_TRAIL_PARTICLE_NAME = "RuinsDinamyteLine";
    public const string TILE_DESTROY_PARTICLE_NAME = "RuinsTilesDestruction";
    public const float MOVABLE_PARTICLE_DURATION = 0.45f;

    // Above the block's own order. A tool and its blast are larger than a cell, so they clear the next line too.
    private const int SORTING_PARTICLES_OFFSET = 19;
    private const int SORTING_ORDER_TOOLS = 20;
    private const int SORTING_ORDER_TOOLS_SPARKLES_PARTICLES = 21;
    private const int OVER_ALL_SORTING_OFFSET = 60;
    private const float TOOL_SKELETON_OFFSET_POSITION = 0.05f;
    private const float PARTICLE_OFFSET_POSITION = 0.25f;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly Container m_container = null!;

    private readonly List<(string Name, RuinsSfxParticle Particle)> m_pool = [];
    private RuinsBlock m_block = null!;
    private AudioEvent? m_hitSound;
    private float m_lastVerticalPosAbove;
    private float m_lastVerticalPosBelow;

    /// <summary>The tool strikes.</summary>
    public event Action? AnimationToolEvent;

    public event Action? AnimationToolOnCompleteEvent;

    public required Skeleton SkeletonTools { get; init; }
    public required ParticleEmitter PickaxeSparkle { get; init; }
    public required ParticleEmitter DynamiteSparkle { get; init; }
    public required ParticleEmitter TNTSparkle { get; init; }

    public static Node Template() =>
        new Node("RuinsTools")
            .Add(
                RuinsKit.Figure("tools", 0, out var tools).Hidden(),
                Sparks(Vector2.Zero, 9, 0, out var pickaxe),
                Sparks(new Vector2(0.5f, 0.6f), 0, 45, out var dynamite),
                Sparks(new Vector2(0.45f, 0.6f), 0, 45, out var tnt)
            )
            .With(
                new RuinsAnimationController
                {
                    SkeletonTools = tools,
                    PickaxeSparkle = pickaxe,
                    DynamiteSparkle = dynamite,
                    TNTSparkle = tnt,
                }
            )
            .InRuins();

    public void SetVariables(
        RuinsBlock block,
        AudioEvent hitSound,
        float lastVerticalPosAbove,
        float lastVerticalPosBelow
    ) =>
        (m_block, m_hitSound, m_lastVerticalPosAbove, m_lastVerticalPosBelow) = (
            block,
            hitSound,
            lastVerticalPosAbove,
            lastVerticalPosBelow
        );

    public void SetSortingOfToolAnimation()
    {
        SkeletonTools.SortingOrder = m_block.SortingOrder + SORTING_ORDER_TOOLS;
        foreach (var sparkle in Node.FindAll<ParticleEmitter>())
            sparkle.SortingOrder = m_block.SortingOrder + SORTING_ORDER_TOOLS_SPARKLES_PARTICLES;
    }

    public void PlayToolAnimation(DamageType damageType)
    {
        if (damageType == DamageType.SingleBlock)
            SetToolAnimation(PICKAXE_ANIMATION_NAME);
        else if (damageType == DamageType.Vertical)
            LightFuse(DYNAMITE_ANIMATION_NAME, DynamiteSparkle, DYNAMITE_PARTICLE_NAME);
        else if (damageType == DamageType.Area)
            LightFuse(TNT_ANIMATION_NAME, TNTSparkle, TNT_PARTICLE_NAME);
    }

    public void PlayTileExplosiveAnimation(RuinsBlock ruinsBlock) =>
        GetParticle(ruinsBlock, TNT_PARTICLE_NAME, SORTING_PARTICLES_OFFSET, PARTICLE_OFFSET_POSITION).Play();

    public void PlayTileAnimation(RuinsBlock ruinsBlock)
    {
        var particle = GetParticle(ruinsBlock, TILE_DESTROY_PARTICLE_NAME, OVER_ALL_SORTING_OFFSET);
        particle.SetDebris(ruinsBlock.BlockData.Type, ruinsBlock.IsEmpty);
        particle.Play();
    }

    protected override void OnCreate()
    {
        SkeletonTools.State.EventRaised += OnSkeletonEvent;
        SkeletonTools.State.Completed += OnSkeletonComplete;
    }

    // The grid may slide under a burning fuse.
    protected override void OnLateUpdate()
    {
        if (SkeletonTools.Node.IsActiveSelf)
            FollowBlock();
    }

    private static Node Sparks(Vector2 position, int burst, float rate, out ParticleEmitter sparks) =>
        new Node("Sparks")
            .Placed(position)
            .With(
                sparks = new ParticleEmitter
                {
                    Sprites = [RuinsKit.Sprite("spark")],
                    PlayOnEnable = false,
                    Burst = burst,
                    Rate = rate,
                    Duration = 0.55f,
                    Lifetime = (0.18f, 0.35f),
                    Speed = burst > 0 ? (500, 950) : (150, 380),
                    Size = (30, 58),
                    Drag = 4,
                    EndScale = 0.3f,
                }
            );

    private void FollowBlock() => Node.Position = m_block.Node.Position + new Vector2(0, TOOL_SKELETON_OFFSET_POSITION);

    private RigClip SetToolAnimation(string animationName)
    {
        FollowBlock();
        SkeletonTools.Node.SetActive(true);
        return SkeletonTools.Play(animationName).Clip;
    }

    private void LightFuse(string animationName, ParticleEmitter sparkle, string blast)
    {
        var strike = SetToolAnimation(animationName)
            .Events.First(raised => raised.Name == DESTROY_BLOCK_TOOL_SKELETON_EVENT_KEY);
        sparkle.Play();
        GetParticle(m_block, blast, SORTING_PARTICLES_OFFSET, PARTICLE_OFFSET_POSITION).Play(strike.Time);
    }

    private void OnSkeletonEvent(TrackEntry entry, ClipEvent raised)
    {
        if (raised.Name != DESTROY_BLOCK_TOOL_SKELETON_EVENT_KEY)
            return;
        m_audioManager.PostEvent(m_hitSound, Node);
        AnimationToolEvent?.Invoke();
        if (entry.Clip.Name == PICKAXE_ANIMATION_NAME)
            PickaxeSparkle.Play();
        else
            m_block.Node.FindInParents<RuinsGridView>()?.Jolt(0.3f);
    }

    private void OnSkeletonComplete(TrackEntry entry)
    {
        AnimationToolOnCompleteEvent?.Invoke();
        SkeletonTools.Node.SetActive(false);
        if (entry.Clip.Name != DYNAMITE_ANIMATION_NAME)
            return;
        RunTrail(m_lastVerticalPosAbove);
        RunTrail(m_lastVerticalPosBelow);
    }

    private void RunTrail(float height)
    {
        var rise = height - m_block.Node.Position.Y;
        if (height == 0 || MathF.Abs(rise) < RuinsBlock.HEIGHT / 2)
            return;
        var trail = GetParticle(m_block, DYNAMITE_TRAIL_PARTICLE_NAME, OVER_ALL_SORTING_OFFSET);
        trail.Node.LocalRotation = rise > 0 ? 0 : 180;
        trail.Play();
        trail.Node.TweenPositionY(height, MOVABLE_PARTICLE_DURATION).OnComplete(trail.Stop);
    }

    /// <summary>An idle effect of that name, or a new one, placed on a block or a little below it.</summary>
    private RuinsSfxParticle GetParticle(RuinsBlock block, string name, int renderOrder, float below = 0)
    {
        var particle = m_pool.Find(pooled => pooled.Name == name && !pooled.Particle.IsPlaying).Particle;
        if (particle is null)
            m_pool.Add(
                (
                    name,
                    particle = m_container.Instantiate<RuinsSfxParticle>(
                        m_assetService.GetRuinsParticle(name)(),
                        block.Node.Parent
                    )
                )
            );
        particle.Node.SetParent(block.Node.Parent);
        particle.Place(block.Node.Position - new Vector2(0, below), block.SortingOrder + renderOrder);
        return particle;
    }
}
