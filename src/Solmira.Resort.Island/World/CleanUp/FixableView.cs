using Solmira.Resort.World.Pointing;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.CleanUp;

/// <summary>Something on the map that waits to be cleared away: a fallen tree, a broken bench, litter.</summary>
internal sealed class FixableView : Component, IPointerClickReceiver
{
    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    [Inject]
    private readonly IFixableCreator m_fixableCreator = null!;

    public required FixableType FixableType { get; init; }
    public required SpriteRenderer SpriteRenderer { get; init; }

    /// <summary>The origin of its tile.</summary>
    [Inject]
    public Int2 Position { get; private set; }

    /// <summary>Null for a type that the table lacks.</summary>
    public FixableBehaviour? Behaviour { get; private set; }

    public static Node Template(string name, FixableType type, Sprite picture)
    {
        var renderer = new SpriteRenderer { Sprite = picture };
        return new Node(name).With(
            renderer,
            new SpriteCollider(renderer),
            new FixableView { FixableType = type, SpriteRenderer = renderer }
        );
    }

    public void Init(FixableBehaviour behaviour) => Behaviour = behaviour;

    public void OnPointerClick(PointerEvent eventData) => Behaviour?.OnViewClicked();

    public void SetVisibility(bool show) => SpriteRenderer.Enabled = show;

    public void SetColor(Color color, Look? look) => (SpriteRenderer.Color, SpriteRenderer.Look) = (color, look);

    protected override void OnCreate()
    {
        if (Node.FindInParents<Tilemap>() == m_buildingsTilemap)
            m_fixableCreator.InsertFixableView(this);
    }

    protected override void OnDestroy() => m_fixableCreator.RemoveFixableView(this);
}
