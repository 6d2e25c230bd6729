using Solmira.Common.Core.Audio;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.Events;

/// <summary>The balloon that hangs off the beach while products pay tokens. A tap makes it bounce, like a decoration.</summary>
internal sealed class FestiveDecoration : Component, IPointerClickReceiver
{
    public const string NAME = "FestiveBalloon";

    private static readonly AudioEvent s_clickSound = new("play_decoration_click");
    private static readonly Int2 s_cell = new(-38, 5);

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    public static Node Template(Grid grid)
    {
        // In the air, like the gulls, so it need not be sorted among the buildings.
        var picture = new AnimatedSprite
        {
            Sprite = Art.Get("resort/events/festive-balloon"),
            SortingLayer = SortingLayers.TILEMAP_EDITOR,
            SortingOrder = -2000,
        };
        var balloon = new Node(NAME).With(picture, new SpriteCollider(picture), new FestiveDecoration()).Hidden();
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

    public void OnPointerClick(PointerEvent eventData)
    {
        Node.KillTweens(complete: true);
        Node.PunchScale(new Vector2(0.05f, -0.08f), 0.5f, vibrato: 4);
        m_audioManager.PostEvent(s_clickSound);
    }
}
