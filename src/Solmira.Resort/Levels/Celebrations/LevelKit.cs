using Solmira.Resort.UI;

namespace Solmira.Resort.Levels.Celebrations;

/// <summary>The pieces that the level screens share. What stands in a place is pinned from the picture's centre.</summary>
internal static class LevelKit
{
    /// <summary>What stands on a bar of experience.</summary>
    public static string WriteXp(this PlayerManager player) =>
        WriteXp(player.CurrentXp, player.GetLevelTotalXp(player.CurrentLevel));

    public static string WriteXp(int xp, int total) => $"{xp:N0}/{total:N0} XP";

    public static Node Prop(string name) => Kit.Picture($"resort/places/levels/{name}");

    /// <summary>A level's number on a gilded plate in a wreath.</summary>
    public static Node Medal(out Label level, float width) =>
        Kit.Stack(
                Prop("medal").Fill(),
                Kit.Text(Theme.Huge with { Size = width * 0.27f }, out level).Pinned(Anchor.Center, 0, width * 0.02f)
            )
            .Named("Medal")
            .Sized(width, width * 0.86f);

    /// <summary>The row for a screen's cells: centred while they fit, and smaller or scrolled when they do not.</summary>
    public static Node Cells(out ScrollView view, float width, float margin) =>
        Kit.Scroll(
                Axis.Horizontal,
                out view,
                Kit.Row().Named("Cells").Gap(12).Padded(margin, 14),
                thumbColor: Theme.Reward.Base
            )
            .With(new RowFit(view, width))
            .Wide(width / RowFit.LARGEST)
            .Scaled(RowFit.LARGEST);

    /// <summary>A stage on which two residents cheer a prize, with the table of cells and the button that takes them.</summary>
    /// <param name="place">The stage's picture, and whatever else stands behind the table.</param>
    /// <param name="title">A <c>Kit.Title</c>.</param>
    /// <param name="prize">It shines above the table.</param>
    /// <param name="table">The table's picture.</param>
    /// <param name="guest">The resident who has come to cheer with Cappy.</param>
    /// <param name="cells">The row on the table.</param>
    /// <param name="ok">The only way out.</param>
    /// <param name="onOpened">Ends the "Show" clip; there is none for hiding.</param>
    public static Node Celebration(
        Node place,
        Node title,
        Node prize,
        string table,
        string guest,
        out ScrollView cells,
        out Button ok,
        Action? onOpened = null
    )
    {
        var row = Cells(out cells, 1040, margin: 36);
        cells.Node.With(new RowTour(cells));
        var stage = Kit.Stack(
            place,
            Prop("sunburst").Spinning(30).Pinned(Anchor.Center, 0, 190),
            prize.Pinned(Anchor.Center, 0, 200).Entering(1),
            title.Pinned(Anchor.Top, 0, -76),
            Prop(table).Pinned(Anchor.Center, 0, -310),
            Cheering("cappy", facesLeft: false).Pinned(Anchor.Center, -690, -200),
            Cheering(guest, facesLeft: true).Pinned(Anchor.Center, 690, -200),
            row.Pinned(Anchor.Center, 0, -170),
            Prop("post").Pinned(Anchor.Center, -520, -140),
            Prop("post").Pinned(Anchor.Center, 520, -140),
            Kit.MainButton(ButtonStyle.Primary, "button.ok", out ok)
                .Named("Ok")
                .Pinned(Anchor.Bottom, 0, 68)
                .With(new ReadOnKeys())
        );
        var screen = Kit.Screen(ResortKit.Dusk(), stage, Confetti.Template());
        return screen.With(
            new FillsWindow(),
            new Animator { Unscaled = true }.Clip(ScreenClips.SHOW, () => Opening(screen, stage, onOpened))
        );
    }

    private static Tween Opening(Node screen, Node stage, Action? onOpened) =>
        Tween.Sequence(
            Tween.Together(
                screen.GetOrAdd<CanvasGroup>().TweenAlpha(1, 0.14f).From(0),
                stage.TweenScale(1, 0.3f).From(0.8f).Ease(Ease.OutBack)
            ),
            Tween.Call(() =>
            {
                foreach (var host in stage.FindAll<HostFigure>())
                    host.Cheer();
                onOpened?.Invoke();
            })
        );

    private static Node Cheering(string resident, bool facesLeft) => ResortKit.Host(resident, out _, 370, facesLeft);
}
