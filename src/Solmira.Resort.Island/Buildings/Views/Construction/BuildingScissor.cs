using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World.Balloons;
using Solmira.Resort.World.Effects;

namespace Solmira.Resort.Buildings.Views.Construction;

/// <summary>
/// The ribbon round a building that waits to be opened, and the scissors that cut it. A tap on either is one on the building.
/// </summary>
internal sealed class BuildingScissor : Component
{
    private const string CLIP_KEY = "activate";

    internal required Animator m_animator;
    internal required SortingGroup m_renderer;
    internal required Node m_ribbon;
    internal required Node m_particles;
    internal required Node m_rect;

    [Inject]
    private readonly BalloonZoomManager m_balloonZoomManager = null!;

    public bool IsAnimating { get; private set; }

    public static Node Template()
    {
        var whole = Art.Get(BuildingPictures.FOLDER + "ribbon_3x3");
        Node[] halves = [Half(whole, 0), Half(whole, 1)];
        var scissors = new AnimatedSprite { Sprite = Art.Get("resort/construction/scissors"), SortingOrder = 1 };
        var particles = BuildingEffects.Glitter();
        particles.LocalPosition = new Vector2(0, 2);
        var scissor = new BuildingScissor
        {
            m_animator = new Animator().Clip(CLIP_KEY, () => Cut(halves, scissors)),
            m_renderer = new SortingGroup { SortingLayer = SortingLayers.CLICKABLE },
            m_ribbon = new Node("Ribbon").Add([.. halves, particles]),
            m_particles = particles,
            m_rect = new Node("Scissors").With(scissors, new SpriteCollider(scissors)),
        };
        return new Node("Scissor")
            .With(scissor.m_animator, scissor.m_renderer, scissor)
            .Add(scissor.m_ribbon, scissor.m_rect);
    }

    public void Surround(BuildingView view)
    {
        m_ribbon.FittedTo(view.IsoTile.GetSize(view.IsFlipped));

        // An attraction has a balloon that says so already.
        m_rect.SetActive(view.Building is not { Model.Type: BuildingType.Attraction });
        m_rect.Position = view.HasTimerPositionOverride ? view.OverridenTimerPosition : view.CenterBuildingView();
    }

    public void SetParticlesState(bool isShown) => m_particles.SetActive(isShown);

    public void DoAnimation() => StartRoutine(Cutting());

    protected override void OnCreate() => Node.DoFade(1, 1, startAlpha: 0);

    protected override void OnEnable()
    {
        m_balloonZoomManager.AddBallon(m_rect);
        foreach (var part in Node.FindAll<SpriteRenderer>().Where(part => !Tween.IsTweening(part)))
            (part.Alpha, part.Node.LocalRotation) = (1, 0);
    }

    protected override void OnDisable()
    {
        m_balloonZoomManager.RemoveBallon(m_rect);
        (IsAnimating, m_renderer.SortingLayer) = (false, SortingLayers.CLICKABLE);
    }

    /// <summary>The left or right half of the ribbon, hinged at its outer end.</summary>
    private static Node Half(Sprite whole, int side)
    {
        var width = whole.Size.X / 2;
        var half = whole.Crop(side * width, 0, width, whole.Size.Y) with { Pivot = new Vector2(side, 0.5f) };
        var renderer = new SpriteRenderer { Sprite = half };
        return new Node("Half") { LocalPosition = whole.Bounds.At(half.Pivot) }.With(
            renderer,
            new SpriteCollider(renderer)
        );
    }

    private static Tween Cut(Node[] halves, SpriteRenderer scissors) =>
        Tween.Together(
            scissors.TweenAlpha(0, 0.25f),
            halves[0].TweenRotation(-22, 0.7f).Ease(Ease.OutQuad),
            halves[1].TweenRotation(22, 0.7f).Ease(Ease.OutQuad),
            halves[0].Get<Visual>().TweenAlpha(0, 0.7f).Ease(Ease.InQuad),
            halves[1].Get<Visual>().TweenAlpha(0, 0.7f).Ease(Ease.InQuad)
        );

    private IEnumerator<Wait> Cutting()
    {
        Node.FindAll<SpriteRenderer>().ForEach(part => part.KillTweens(complete: true));
        (IsAnimating, m_renderer.SortingLayer) = (true, SortingLayers.OVER_ALL);
        m_animator.Play(CLIP_KEY);
        yield return Wait.Seconds(m_animator.CurrentLength);
        Node.SetActive(false);
    }
}
