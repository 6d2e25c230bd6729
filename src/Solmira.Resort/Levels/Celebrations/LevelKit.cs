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

    /// <summary>The place for a screen's cells, which are all in sight if there is room for a second row.</summary>
    /// <inheritdoc cref="CellRows"/>
    public static Node Cells(
        out ScrollView view,
        float width,
        float margin,
        Action<bool>? makeRoom = null,
        float largest = 0.8f
    ) =>
        Kit.Scroll(
                Axis.Horizontal,
                out view,
                Kit.Grid(1).Named("Cells").Padded(margin, 14),
                thumbColor: Theme.Reward.Base
            )
            .With(new CellRows(view, width, largest, makeRoom))
            .Wide(width / largest)
            .Scaled(largest);

    /// <summary>A stage on which two residents cheer a prize, with the table of cells and the button that takes them.</summary>
    /// <param name="place">The stage's picture, and whatever else stands behind the table.</param>
    /// <param name="title">A <c>Kit.Title</c>.</param>
    /// <param name="prize">It shines above the table.</param>
    /// <param name="tablePicture">The table's picture.</param>
    /// <param name="guest">The resident who has come to cheer with Cappy.</param>
    /// <param name="cells">The row on the table.</param>
    /// <param name="ok">The only way out.</param>
    /// <param name="onOpened">Ends the "Show" clip; there is none for hiding.</param>
    public static Node Celebration(
        Node place,
        Node title,
        Node prize,
        string tablePicture,
        string guest,
        out ScrollView cells,
        out Button ok,
        Action? onOpened = null
    )
    {
        var shrunk = prize.Scaled(1).Entering(1);
        Node table = null!;
        table = Cells(out cells, 1040, margin: 36, MakeRoom, largest: 1);
        var stage = Kit.Stack(
            place,
            Prop("sunburst").Spinning(30).Pinned(Anchor.Center, 0, 190),
            shrunk.Pinned(Anchor.Center, 0, 200),
            title.Pinned(Anchor.Top, 0, -76),
            Prop(tablePicture).Pinned(Anchor.Center, 0, -310),
            Cheering("cappy", facesLeft: false).Pinned(Anchor.Center, -690, -200),
            Cheering(guest, facesLeft: true).Pinned(Anchor.Center, 690, -200),
            table.Pinned(Anchor.Center, 0, -170),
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

        void MakeRoom(bool forTwoRows)
        {
            shrunk.Get<ScaledLayout>().Scale = forTwoRows ? 0.56f : 1;
            shrunk.AnchoredPosition = new Vector2(0, forTwoRows ? 294 : 200);
            table.AnchoredPosition = new Vector2(0, forTwoRows ? -98 : -170);
        }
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
