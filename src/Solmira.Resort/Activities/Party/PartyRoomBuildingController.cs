using Solmira.Resort.Loading;
using Solmira.Resort.UI.Quality;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Activities.Party;

/// <summary>Shows the party on the tent: a light and a stack of boxes for each booth, or bunting during the preparation.</summary>
internal sealed class PartyRoomBuildingController : Component, IOnLoadComplete, IOnFriendLoadComplete
{
    // In the pixels of the tent's picture, from its pivot.
    private static readonly Vector2[] s_hooks = [new(-132, 254), new(0, 236), new(132, 254)];
    private static readonly Vector2[] s_stacks = [new(-138, 80), new(0, 16), new(138, 80)];
    private static readonly Vector2[] s_boxes = [new(-23, 8), new(23, 8), new(0, 30)];

    internal required Booth[] m_booths;
    internal required Node m_festiveLook;

    [Inject]
    private readonly IPartyRoomManager m_partyRoomManager = null!;

    /// <summary>Lies over the restored tent.</summary>
    public static Node Template()
    {
        Booth[] booths =
        [
            .. s_hooks.Select(
                (hook, lane) =>
                    new Booth(
                        Prop("map-lantern-red", hook, 2, scale: 1.7f),
                        [
                            .. s_boxes.Select(
                                (box, index) => Prop($"map-box-{lane + 1}", s_stacks[lane] + box, index + 1)
                            ),
                        ]
                    )
            ),
        ];
        var festive = new Node("Festive").Add(Prop("map-bunting", Vector2.Zero, 1), Glints());
        return new Node("Party")
            .Add([festive, .. booths.SelectMany(booth => booth.Boxes.Prepend(booth.Light))])
            .With(new PartyRoomBuildingController { m_booths = booths, m_festiveLook = festive });
    }

    public void OnLoadComplete() => Refresh();

    protected override void OnCreate()
    {
        Listen<OnStartPartyRoomSignal>(Refresh);
        Listen<OnCompleteDealPartyRoomSignal>(Refresh);
        Listen<OnCompletePartyRoomSignal>(Refresh);
        Refresh();
    }

    private static Node Prop(string picture, Vector2 pixels, int order, float scale = 1) =>
        new Node(picture) { LocalPosition = pixels / 100, LocalScale = new(scale) }.With(
            new SpriteRenderer { Sprite = Art.Get(PartyAssets.FOLDER + picture) },
            new SortingOrderOffset(order)
        );

    private static Node Glints() =>
        new Node("Glints") { LocalPosition = new(0, 4) }.With(
            new ParticleEmitter
            {
                Sprites = [Art.Get("effects/glint"), Art.Get("effects/star")],
                Loop = true,
                Rate = 5,
                Area = new Vector2(420, 260),
                Speed = (20, 60),
                Size = (26, 46),
                StartColor = Theme.Reward.Light,
            },
            new ParticleQualityController(),
            new SortingOrderOffset(3)
        );

    private void Refresh()
    {
        var party = m_partyRoomManager.CurrentPartyRoom;
        var isFestive = party is { PartyStarted: true };
        m_festiveLook.SetActive(isFestive);
        foreach (var (lane, booth) in m_booths.Index())
        {
            var isOpen = party is { Started: true } && lane < party.TotalLanes;
            var done = isOpen ? party!.RequirementsCompletedByIndex(lane) : 0;
            var light =
                isFestive || (isOpen && party!.IsGroupCompleted(lane)) ? "green"
                : done > 0 ? "yellow"
                : "red";
            booth.Light.Get<SpriteRenderer>().Sprite = Art.Get($"{PartyAssets.FOLDER}map-lantern-{light}");
            foreach (var (index, box) in booth.Boxes.Index())
                box.SetActive(index < done);
        }
    }

    internal sealed record Booth(Node Light, Node[] Boxes);
}
