using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Levels.Celebrations;

/// <summary>Where the player is handed a parcel of rewards.</summary>
internal sealed record PostOffice(Label Description, Node Parcel, ScrollView Scroll, RewardList Rewards, Button Ok)
{
    private const string ART = "resort/places/notices/";

    /// <param name="title">A <c>Kit.Title</c>.</param>
    /// <param name="office">The pieces that a screen fills.</param>
    /// <param name="more">What else stands in the room, pinned from its centre.</param>
    public static Node Template(Node title, out PostOffice office, params ReadOnlySpan<Node> more)
    {
        var cells = LevelKit.Cells(out var scroll, 760, margin: 20);
        var rewards = scroll.Content.AddComponent(new RewardList(() => ResortKit.Reward(out _, 150)));
        var parcel = Kit.Stack(Kit.Picture(ART + "parcel"), cells.Pinned(Anchor.Center, 0, 12));
        var speech = Speech(Kit.Body(out var description));
        var room = Room([
            parcel.Pinned(Anchor.Center, 220, -66),
            speech,
            Kit.MainButton(ButtonStyle.Primary, "button.ok", out var ok)
                .Named("Ok")
                .Pinned(Anchor.Bottom, 220, 106)
                .With(new ReadOnKeys()),
            .. more,
        ]);
        office = new(description, parcel, scroll, rewards, ok);
        return ResortKit.Place(title, room);
    }

    /// <summary>What the keeper says.</summary>
    public static Node Speech(Node words) =>
        Kit.Bubble(words, Kit.BubbleArrow().OnEdge(Anchor.Left, -18)).Wide(860).Pinned(Anchor.Center, 220, 188);

    /// <summary>The room with its keeper behind the counter.</summary>
    public static Node Room(params ReadOnlySpan<Node> things) =>
        Kit.Stack([
            Kit.Picture(ART + "post-office"),
            ResortKit.Host("starling", out _, 540).Pinned(Anchor.Center, -462, -22),
            Kit.Picture(ART + "counter").Anchored(Anchor.Bottom),
            .. things,
        ]);
}
