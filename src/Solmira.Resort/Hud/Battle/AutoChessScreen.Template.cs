using Solmira.Resort.UI;

namespace Solmira.Resort.Hud.Battle;

internal sealed partial class AutoChessScreen
{
    private const string ART = "resort/places/battle/";

    public static Node Template()
    {
        var record = Kit.Stack(
            Kit.Picture(ART + "record"),
            Kit.Column(Count("swords", out var matches), Count("trophy", out var wins), Count("skull", out var loses))
                .Gap(14)
                .Wide(396)
                .Anchored(Anchor.Top, 0, 90)
        );
        var ship = Kit.Stack(Kit.Picture(ART + "longship"), Kit.Icon("swords", 136).Pinned(Anchor.Top, 0, -232));
        var landing = Kit.Stack(
            Kit.Picture(ART + "landing").Solid(),
            Kit.Stack(ship.Drifting(0, 7, 2.4f)).Anchored(Anchor.TopLeft, 876, 166),
            record.Anchored(Anchor.TopLeft, 120, 186),
            ResortKit.Host("finn", out _, 440).Pinned(Anchor.BottomLeft, 690, 268),
            Kit.Bubble(Kit.Body("screen.auto_chess.hint"), Kit.BubbleArrow().Pinned(Anchor.BottomLeft, 70, -8))
                .Wide(330)
                .Pinned(Anchor.TopLeft, 800, -322),
            Kit.MainButton(ButtonStyle.Primary, "map.play", out var play).Named("Play").Pinned(Anchor.Bottom, 310, 116)
        );
        return ResortKit
            .Place(Kit.Title("screen.auto_chess.title"), landing)
            .With(
                new AutoChessScreen
                {
                    m_playButton = play,
                    m_matchesText = matches,
                    m_winsText = wins,
                    m_losesText = loses,
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node Count(string icon, out Label text) =>
        Kit.Entry(Kit.Icon(icon, 60), Kit.Text(Theme.Heading with { Size = 28 }, out text)).Justified(Align.Start);
}
