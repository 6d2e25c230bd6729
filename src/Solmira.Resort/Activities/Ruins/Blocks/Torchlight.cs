namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>Follows the dig to its far end, and lets what lies hidden a little beyond glint.</summary>
internal sealed class Torchlight : Component
{
    private const int REACH = 3;
    private const float SPEED = 2.5f;

    [Inject]
    private readonly RuinsGridService m_gridService = null!;

    public static Node Template(int order) =>
        new Node(nameof(Torchlight))
            .With(new Torchlight())
            .Add(RuinsKit.Picture("light", order, out _).Pulsing(1.05f, 0.45f));

    protected override void OnUpdate()
    {
        var end = m_gridService
            .Blocks.Where(block => block is { IsEmpty: true, IsInteractable: true })
            .MaxBy(block => block.ColumnIndex);
        if (end is null)
            return;
        Node.Position = Vector2.Lerp(Node.Position, end.Node.Position, MathF.Min(1, SPEED * Time.Delta));
        foreach (var block in m_gridService.Blocks)
            block.Glimmer(block.ColumnIndex <= end.ColumnIndex + REACH);
    }
}
