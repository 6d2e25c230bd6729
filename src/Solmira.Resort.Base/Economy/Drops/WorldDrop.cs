using Solmira.Common.UI.Feedback;
using Solmira.Resort.UI.Quality;

namespace Solmira.Resort.Economy.Drops;

/// <summary>Something that lies on the map until it is tapped.</summary>
internal interface IWorldDrop
{
    float PositionX { get; }
    float PositionY { get; }
}

/// <summary>What both kinds of drop share. Only the picture moves: the save knows a drop by the place of its root.</summary>
internal abstract class WorldDrop : Component, IWorldDrop, IPointerClickHandler
{
    public const string CONTAINER = "itemDropContainer";

    protected const string BLINK = "blink";

    private const string FALL = "fall";
    private const string BOB = "bob";

    [Inject]
    protected readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private readonly SpriteRenderer m_spriteRenderer = new() { SortingOrder = 2 };
    private readonly BoxCollider m_collider = new(Vector2.One);

    public float PositionX => Node.Position.X;
    public float PositionY => Node.Position.Y;

    protected Animator Animator { get; } = new() { DefaultState = FALL };

    /// <summary>Somewhere below a point: up to the radius to either side, and from one unit to the radius down.</summary>
    public static Vector2 PositionRandom(Vector2 center, float radius) =>
        center + new Vector2(radius * MathF.Sin(Rng.Value * MathF.Tau), -Rng.Range(1, radius));

    public abstract void OnPointerClick(PointerEvent pointer);

    /// <summary>Builds the drop's tree around it.</summary>
    public Node Template()
    {
        var picture = new Node("Picture").With(m_spriteRenderer);
        var glow = new Node("Glow") { LocalScale = new(0.85f) }.With(
            new SpriteRenderer
            {
                Sprite = Art.Get("effects/rays"),
                Color = Theme.Reward.Light,
                SortingOrder = 1,
            }
        );
        var glints = new Node("Glints").With(
            new ParticleEmitter
            {
                Sprites = [Art.Get("effects/glint")],
                SortingOrder = 3,
                Loop = true,
                Rate = 2.5f,
                Area = new(130),
                Speed = (0, 20),
                Size = (26, 44),
            },
            new ParticleQualityController()
        );
        Animator
            .Clip(FALL, () => Lift(picture, 1.2f, 0, 0.6f).Ease(Ease.OutBounce), then: BOB)
            .Clip(BOB, () => Lift(picture, 0, 0.12f, 0.9f).ToAndFro())
            .Clip(BLINK, () => m_spriteRenderer.TweenAlpha(0.25f, 0.4f).From(1).ToAndFro());
        return new Node(GetType().Name)
            .With(new SortingGroup { SortingLayer = SortingLayers.CLICKABLE }, m_collider, Animator, this)
            .Add(glow, picture, glints);
    }

    protected void ShowItem(IItem item)
    {
        m_spriteRenderer.Sprite = m_assetService.GetItemSprite(item);
        m_collider.Size = m_spriteRenderer.Size;
    }

    protected void Say(string text) => m_floatingTexts.Create(new(text));

    protected void SayStorageIsFull() => m_floatingTexts.Refuse(new(m_i18N.Get("floating_text.storage_full")));

    private static Tween Lift(Node picture, float from, float to, float seconds) =>
        picture.TweenLocalPosition(new(0, to), seconds).From(new Vector2(0, from));
}
