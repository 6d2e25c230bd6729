using Solmira.Resort.Economy.Levels;
using Solmira.Resort.World.Balloons;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Effects;

namespace Solmira.Resort.World.Neighborhoods.Unlocking;

/// <summary>Celebrates new land.</summary>
internal sealed class NeighborhoodEffectsManager
{
    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject]
    private readonly Grid m_grid = null!;

    [Inject]
    private readonly LevelScreenHold m_levelScreenHold = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    public void ShowUnlockedParticleAtNeighborhood(int id)
    {
        if (m_neighborhoodManager.GetNeighborhoodById(id) is not { } land)
            return;
        var cells = land.Cells.Aggregate(default(CellBounds), (bounds, cell) => bounds.Including(cell));
        var effect = NeighborhoodParticleHandler.Template(
            m_grid.LocalRectOf(cells).Size,
            m_neighborhoodService.GetNeighborhoodName(land)
        );
        effect.LocalPosition = m_neighborhoodService.GetNeighborhoodCenter(id);
        m_cameraManager.MoveCamera(effect.LocalPosition);
        m_grid.Node.Spawn<NeighborhoodParticleHandler>(effect).ShowUnlockedParticles();
        m_levelScreenHold.HoldFor(NeighborhoodParticleHandler.BANNER_SECONDS);
    }
}

/// <summary>The mist bursts, butterflies and petals rise from the land, fireworks go up, and its name springs out.</summary>
internal sealed class NeighborhoodParticleHandler : Component
{
    /// <summary>Until the name has gone again.</summary>
    public const float BANNER_SECONDS = 4.1f;

    private const float SECONDS = 7;
    private const int ROCKETS = 9;

    internal required ParticleEmitter m_unlockedParticleButterfly;
    internal required ParticleEmitter m_unlockedParticleSmoke;
    internal required Node m_banner;

    /// <param name="size">Of the land, in units.</param>
    public static Node Template(Vector2 size, string name)
    {
        var area = size * 70;
        var smoke = new ParticleEmitter
        {
            Sprites = [Art.Get("resort/land/cloud")],
            Burst = 36,
            Area = area,
            Size = (260, 460),
            Speed = (80, 260),
            Direction = (20, 160),
            Lifetime = (0.7f, 1.5f),
            EndScale = 1.6f,
            FadeOut = 0.7f,
        };
        var butterflies = new ParticleEmitter
        {
            Sprites =
            [
                .. ((string[])["pink", "gold", "blue"]).Select(color => Art.Get($"resort/land/butterfly-{color}")),
            ],
            Burst = 24,
            Rate = 22,
            Duration = 2.5f,
            Area = area,
            Size = (60, 100),
            Speed = (140, 320),
            Direction = (45, 135),
            Rotation = (-30, 30),
            Spin = (-25, 25),
            Lifetime = (2.5f, 4),
        };
        var banner = Kit.Column(
                Kit.Title(out _, ButtonStyle.Reward).Saying(name),
                Kit.Text(Theme.Number, "neighborhoods.opened")
            )
            .Gap(0);

        // The banner itself grows and shrinks, so that only the sheet round it has the size to keep in view.
        var sheet = Kit.Stack(banner);
        return new Node("NeighborhoodUnlocked")
            .Add(
                Effect(smoke, 0).Hidden(),
                Effect(butterflies, 1).Hidden(),
                new Node("Fireworks").With(new Fireworks(size, ROCKETS)),
                Balloon.Holding(out _, sheet, order: 1, hidesOthers: true).With(new StaysInView(sheet))
            )
            .With(
                new NeighborhoodParticleHandler
                {
                    m_unlockedParticleButterfly = butterflies,
                    m_unlockedParticleSmoke = smoke,
                    m_banner = banner,
                }
            );
    }

    public void ShowUnlockedParticles()
    {
        m_unlockedParticleButterfly.Node.SetActive(true);
        m_unlockedParticleSmoke.Node.SetActive(true);
        m_banner.LocalScale = Vector2.Zero;
        Tween
            .Sequence(
                Tween.Wait(0.5f),
                m_banner.TweenScale(1, 0.5f).Ease(Ease.OutBack),
                Tween.Wait(2.8f),
                m_banner.TweenScale(0, 0.3f).Ease(Ease.InBack)
            )
            .OnComplete(() => m_banner.Parent!.SetActive(false))
            .For(this);
        Tween.After(SECONDS, Node.Destroy).For(this);
    }

    private static Node Effect(ParticleEmitter emitter, int order)
    {
        (emitter.SortingLayer, emitter.SortingOrder) = (SortingLayers.CLICKABLE, order - 10);
        return new Node("Effect").With(emitter);
    }
}
