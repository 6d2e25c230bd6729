using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.UI;

/// <summary>The pieces that the resort's screens share.</summary>
internal static partial class ResortKit
{
    private const float DESIGN_HEIGHT = 1080;

    private static readonly Color s_dusk = Color.Hex(0x2E2468, 0.8f);

    /// <summary>Dims and shields the island.</summary>
    public static Node Dusk() => Kit.Scrim().Tinted(s_dusk);

    /// <summary>A screen that is a place: it stands over the dimmed island, with its ribbon and its close button.</summary>
    /// <param name="title">A <c>Kit.Title</c>.</param>
    /// <param name="place">The room or stall, centred; it springs open.</param>
    /// <param name="more">What is anchored to the window, such as the help button.</param>
    public static Node Place(Node title, Node place, params ReadOnlySpan<Node> more) =>
        Kit.Screen([
                Dusk(),
                place,
                // The ribbon stays on the roof in a window that is taller than the design.
                Kit.Stack(title.Anchored(Anchor.Top, 0, 16)).Tall(DESIGN_HEIGHT).With(new RibbonCurtain()),
                .. more,
                Kit.CloseButton(out _).Pinned(Anchor.TopRight, -70, -64).With(new UIScreenCloseButton()),
            ])
            .With(new FillsWindow())
            .Popping(place);

    /// <summary>A small dialog over the dimmed island, which a click beside it closes.</summary>
    public static Node Popup(params ReadOnlySpan<Node> children)
    {
        var dialog = Kit.Dialog([.. children, Kit.CloseButton(out _).With(new UIScreenCloseButton())]);
        return Kit.Screen(Kit.Scrim(out _).Tinted(s_dusk).With(new UIScreenCloseButton()), dialog).Popping(dialog);
    }

    /// <summary>Says on a portrait that it is new.</summary>
    public static Node NewTag() =>
        Kit.Stack(Kit.Text(Theme.Small with { Size = 22 }, "word.new"))
            .Named("New")
            .On("kit/badge")
            .Padded(14, 0)
            .Tall(40);
}

/// <summary>Marks the root of a screen that takes the whole window, and so the HUD's room.</summary>
internal sealed class FillsWindow : Component;
