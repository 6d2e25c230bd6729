using static Solmira.Common.UI.Feedback.FontStyleType;

namespace Solmira.Common.UI.Feedback;

/// <summary>What lies behind a text's letters, whatever their own colour and size: an outline, a shadow or nothing.</summary>
public sealed record FontMaterial(Color? Outline, float OutlineScale = 1)
{
    private const string DISPLAY = "Display SDF ";

    public static string PathOf(FontStyleType style) =>
        PathOf(
            style switch
            {
                Default => "Default",
                Blue or Brown or DarkBrown or Green or Purple or Red or Yellow or Gray or Pink =>
                    $"{DISPLAY}Outline{style}",
                White => DISPLAY + "OutlineBlack",
                EventGreen => DISPLAY + "OutlineYellow",
                Shadow => DISPLAY + "Shadow",
                _ => DISPLAY,
            }
        );

    /// <summary>Makes the materials known to <see cref="AssetService"/>.</summary>
    internal static void Register(AssetCatalogue catalogue)
    {
        (string Name, uint Color)[] outlines =
        [
            ("Blue", 0x1B3A8C),
            ("Brown", 0x77402F),
            ("DarkBrown", 0x552C33),
            ("Green", 0x2C6B1F),
            ("Purple", 0x55288C),
            ("Red", 0x8F1F2B),
            ("Black", 0x2B1B3D),
            ("Yellow", 0xB8740A),
            ("Gray", 0x57526E),
            ("Pink", 0xA82A68),
        ];
        foreach (var (name, color) in outlines)
            Add($"{DISPLAY}Outline{name}", new(Color.Hex(color)));
        Add(DISPLAY + "Shadow", new(Theme.Ink, OutlineScale: 0));
        Add(DISPLAY, new(Outline: null));
        Add("Default", new(Outline: null));

        void Add(string name, FontMaterial material) => catalogue.Add(AssetService.ROOT + PathOf(name), material);
    }

    private static string PathOf(string name) => $"Fonts/{name}.mat";
}
