using Solmira.Common.UI.Raycasting;
using Solmira.Resort.UI.Tabs;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.UI;

internal static partial class ResortKit
{
    /// <summary>The player's gems and coins, in the top left corner. Give it to <see cref="Place"/>.</summary>
    public static Node Purses() =>
        Kit.Row(Purse(ItemID.Soft_Currency, "coin"), Purse(ItemID.Hard_Currency, "gem"))
            .Named("Purses")
            .Anchored(Anchor.TopLeft, Theme.MARGIN, 18);

    /// <summary>A resident, such as "cappy", in a square. Residents face right.</summary>
    public static Node Host(
        string resident,
        out HostFigure host,
        float size = 420,
        bool facesLeft = false,
        string? costume = null
    )
    {
        var skeleton = new Skeleton
        {
            Rig = Rigs.Get($"resort/{resident}"),
            Unscaled = true,
            FlipX = facesLeft,
            Skin = costume,
        };
        return new Node("Host").Sized(size).With(skeleton, host = new HostFigure { Skeleton = skeleton });
    }

    /// <summary>Hides a host's bubble, or a machine's own hint, while a lesson speaks.</summary>
    public static Node SilentInLessons(this Node bubble) => bubble.With(new CanvasGroup(), new SilentWhileLocked());

    /// <summary>A clock on a blue bar that fills as the time runs out: <c>countdown.Run(end, total)</c>.</summary>
    public static Node Countdown(out Countdown countdown, float width = 240) =>
        Kit.Stack(
                Kit.Bar(ButtonStyle.Secondary, out var bar, 46, Kit.Text(Theme.Small with { Size = 26 }, out var text))
                    .Padded(new Edges(Left: 30, Right: 8)),
                Kit.Icon("clock", 62).Pinned(Anchor.Left, 28, 2)
            )
            .Named("Countdown")
            .Padded(new Edges(Left: 28))
            .Sized(width, 46)
            .With(countdown = new Countdown { m_text = text, m_bar = bar });

    /// <summary>A clock beside the time, without a bar.</summary>
    public static Node Clock(out Countdown countdown, TextStyle? style = null) =>
        Kit.Row(Kit.Icon("clock", (style ?? Theme.Caption).Size * 1.5f), Kit.Text(style ?? Theme.Caption, out var text))
            .Named("Clock")
            .Gap(6)
            .With(countdown = new Countdown { m_text = text });

    /// <summary>The row in which a <see cref="TabbedScreen{T}"/> makes its tabs. Stand it on a beam or a rail.</summary>
    public static Node TabRow() =>
        Kit.Row().Named("Tabs").Gap(8).Aligned(Align.End).Tall(100).With(new TabsContainer());

    /// <summary>Where a <see cref="TabbedScreen{T}"/> makes a panel for each tab.</summary>
    public static Node TabPanels() => new Node("TabPanels").Fill().With(new TabContentContainer());

    private static Node Purse(ItemID currency, string icon) =>
        Kit.Counter(icon, out var picture, out var amount).With(new HUDIndependentView(currency, picture, amount));
}
