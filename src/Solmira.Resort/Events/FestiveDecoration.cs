using Solmira.Resort.Events.Modules;

namespace Solmira.Resort.Events;

/// <summary>The balloon that hangs off the beach while products pay tokens.</summary>
internal static class FestiveDecoration
{
    public const string NAME = "FestiveBalloon";

    private static readonly Int2 s_cell = new(-38, 5);

    public static Node Template(Grid grid)
    {
        // In the air, like the gulls, so it need not be sorted among the buildings.
        var picture = new AnimatedSprite
        {
            Sprite = Art.Get("resort/events/festive-balloon"),
            SortingLayer = SortingLayers.TILEMAP_EDITOR,
            SortingOrder = -2000,
        };
        var balloon = new Node(NAME).With(picture).Hidden();
        balloon.LocalPosition = grid.CellToLocal(s_cell);
        return new Node("Festivities")
            .Add(balloon)
            .With(
                new ActivatorEventModuleWatcher
                {
                    m_typeToWatch = typeof(CollectProductsEventModule),
                    m_target = balloon,
                }
            );
    }
}
