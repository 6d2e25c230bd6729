using Solmira.Resort.UI;

namespace Solmira.Resort.Hud.Battle;

internal sealed partial class AutoChessScreen
{
    public static Node Template() =>
        ResortKit
            .Popup(
                Kit.Title("screen.auto_chess.title"),
                Kit.Row(
                        Kit.Framed(Kit.Picture("stages/stage_fp_01").Sized(480, 300)),
                        Kit.Column(
                                Count("swords", out var matches),
                                Count("trophy", out var wins),
                                Count("skull", out var loses)
                            )
                            .Gap(Theme.SMALL_GAP)
                            .Wide(480)
                    )
                    .Gap(32),
                Kit.Body("screen.auto_chess.hint"),
                Kit.MainButton(ButtonStyle.Primary, "map.play", out var play).Named("Play")
            )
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

    private static Node Count(string icon, out Label text) =>
        Kit.Entry(Kit.Icon(icon, 60), Kit.Heading(out text)).Justified(Align.Start);
}
