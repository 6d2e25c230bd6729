namespace Solmira.Resort.Production.Rooms;

/// <summary>The small things that the factories' and the workshops' screens do alike.</summary>
internal static class RoomKit
{
    /// <summary>The blue button that offers an advert, beside the time that it saves. It starts hidden.</summary>
    public static Node AdButton(out Button button, out Label text) =>
        Kit.Button(ButtonStyle.Secondary, out button, Kit.Icon("resort/icons/film", 48), Kit.Caption(out text))
            .Named("WatchAd")
            .Gap(4)
            .Padded(new Edges(14, 4, 18, 22))
            .AtLeast(140, 104)
            .Hidden();
}
