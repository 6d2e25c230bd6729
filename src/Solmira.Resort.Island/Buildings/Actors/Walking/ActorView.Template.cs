using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Buildings.Actors.Walking;

internal sealed partial class ActorView
{
    /// <summary>The keys of the guests' rigs.</summary>
    public static IReadOnlyList<string> Looks { get; } =
    [
        "resort/guest_sunhat",
        "resort/guest_redhead",
        "resort/guest_sailor",
        "resort/guest_puffs",
        "resort/guest_fox",
        "resort/guest_cat",
        "resort/guest_panda",
        "resort/guest_frog",
        "resort/guest_rabbit",
        "resort/guest_penguin",
        "resort/guest_granny",
        "resort/guest_surfer",
    ];

    /// <summary>A guest has no collider, so a tap goes through to the building behind.</summary>
    public static Node Template(string look)
    {
        var figure = new Skeleton { Rig = Rigs.Get(look), Skin = CharacterAnimator.FRONT };
        var shadow = new SpriteRenderer { Sprite = Art.Get("resort/guests/shadow") };
        var view = new ActorView
        {
            m_renderer = figure,
            m_animator = new CharacterAnimator { m_figure = figure, m_shadow = shadow },
            m_moveAgent = new MoveAgent { Speed = Rng.Range(0.85f, 1.1f) },
            m_sortAgent = new SortAgent(),
            m_characterInteractionHandler = new CharacterInteractionHandler(),
        };
        return new Node(Path.GetFileName(look))
            .With(view, view.m_animator, view.m_moveAgent, view.m_sortAgent, view.m_characterInteractionHandler)
            .Add(new Node("Shadow").With(shadow, new Sortable(0)), new Node("Figure").With(figure, new Sortable(1)));
    }
}
