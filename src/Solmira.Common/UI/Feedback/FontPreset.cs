using static Solmira.Common.UI.Feedback.FontStyleType;

namespace Solmira.Common.UI.Feedback;

/// <summary>What a <see cref="FontStyleType"/> looks like, and how a floating text of that style moves.</summary>
public sealed record FontPreset(TextStyle Style, FloatingMotion Motion)
{
    /// <summary>Makes the presets known to <see cref="AssetService"/>.</summary>
    internal static void Register(AssetCatalogue catalogue) =>
        catalogue.Map(
            AssetService.ROOT + "Fonts/Presets/Text{0}.prefab",
            name => Enum.TryParse<FontStyleType>(name, ignoreCase: true, out var style) ? Of(style) : null
        );

    private static FontPreset Of(FontStyleType style) =>
        style switch
        {
            Blue => Message(0xFFFFFF, 0x1B3A8C),
            LightBlue => Message(0xEAF8FF),
            Brown => new(Theme.Subheading with { Color = Theme.Ink }, FloatingMotion.Message),
            DarkBrown => Message(0xFFFFFF, 0x552C33),
            Green => Message(0xFFFFFF, 0x1F4D17),
            EventGreen => Message(0xFFFFFF, 0x2C6B1F),
            Purple => Message(0xD9AEFF),
            FennickUniversity or Workshop => new(Theme.Title, FloatingMotion.Message),
            Red => Message(0xFF9D8A),
            Yellow => Message(0xFFC629),
            Gray => Message(0xD9D4EC),
            Pink => Message(0xFFFFFF, 0xA82A68),
            Block => Number(0xE2F4FF, 0x5FB4FF, new(Rise: new(-20, 24), Seconds: 0.8f, StartScale: 1.4f, Scale: 0.5f)),
            Burn => Number(0xFFE08A, 0xFF7A1F, new(Rise: new(20, 24), Seconds: 0.9f, StartScale: 0.7f, Scale: 0.48f)),
            FireballSpell => Number(
                0xFFFFFF,
                0xFF8A2A,
                new(Rise: new(0, 36), Seconds: 1f, StartScale: 1.9f, Scale: 0.66f)
            ),
            Crit => Number(0xFFF1A0, 0xFFB019, new(Rise: new(6, 34), Seconds: 0.9f, StartScale: 2f, Scale: 0.66f)),
            Damage => Number(0xFFFFFF, 0xFFFFFF, new(Rise: new(0, 22), Seconds: 0.8f, StartScale: 1.4f, Scale: 0.5f)),
            Poison => Number(
                0xFFE6FF,
                0xE879FF,
                new(Rise: new(-20, 24), Seconds: 0.9f, StartScale: 0.7f, Scale: 0.48f)
            ),
            Heal => Number(0xE6FFB0, 0x6FD12F, new(Rise: new(0, 30), Seconds: 1f, StartScale: 0.5f, Scale: 0.6f)),
            _ => Message(0xFFFFFF),
        };

    private static FontPreset Message(uint color, uint outline = 0x2B1B3D) =>
        new(Lettering(outline) with { Color = Color.Hex(color) }, FloatingMotion.Message);

    private static FontPreset Number(uint top, uint bottom, FloatingMotion motion) =>
        new(Lettering(0x2B1B3D) with { Gradient = new(Color.Hex(top), Color.Hex(bottom)) }, motion);

    private static TextStyle Lettering(uint outline) =>
        new()
        {
            Size = 48,
            Weight = FontWeight.ExtraBold,
            Outline = Color.Hex(outline),
        };
}

/// <summary>A floating text pops to <paramref name="Scale"/>, drifts by <paramref name="Rise"/> and fades towards the end.</summary>
public sealed record FloatingMotion(Vector2 Rise, float Seconds, float StartScale, float Scale = 1)
{
    private const float SECONDS_TO_NOTICE = 1;
    private const float LETTERS_PER_SECOND = 14;

    public static FloatingMotion Message { get; } = new(new Vector2(0, 110), 2f, 0.7f);

    /// <summary>Of a sentence on a plate, which is to be read and hardly moves.</summary>
    public static FloatingMotion Notice { get; } = new(new Vector2(0, 16), 2.2f, 0.7f, Scale: 0.72f);

    /// <summary>A notice's for as long as it takes to read.</summary>
    public static FloatingMotion ToRead(string text) =>
        Notice with
        {
            Seconds = MathF.Max(Notice.Seconds, SECONDS_TO_NOTICE + text.Length / LETTERS_PER_SECOND),
        };
}

public static class FontAssets
{
    extension(AssetService assets)
    {
        public FontPreset? GetFontPreset(FontStyleType style)
        {
            var preset = assets.GetAsset<FontPreset>($"Fonts/Presets/Text{style}.prefab");
            if (preset is null)
                Log.Error($"Font Preset not found for style: {style}");
            return preset;
        }

        /// <summary>How a floating text of the style moves.</summary>
        public FloatingMotion? GetFloatingTextPreset(FontStyleType style) => assets.GetFontPreset(style)?.Motion;

        public FontMaterial? GetFontMaterial(FontStyleType style) =>
            assets.GetAsset<FontMaterial>(FontMaterial.PathOf(style));

        /// <summary>Gives a label the style's outline, and nothing else of it.</summary>
        public void ChangeFontMaterial(Label label, FontStyleType style)
        {
            if (assets.GetFontMaterial(style) is { } material)
                label.Style = label.Style with { Outline = material.Outline, OutlineScale = material.OutlineScale };
        }

        /// <summary>Gives a label the style's whole look, size included.</summary>
        public void ChangeFontStyleByPreset(Label label, FontStyleType style) =>
            label.Style = assets.GetFontPreset(style)?.Style ?? label.Style;

        /// <summary>Gives a label the style's lettering and colour, at the size that it has.</summary>
        public void ChangeFontByPreset(Label label, FontStyleType style) =>
            label.Style = (assets.GetFontPreset(style)?.Style ?? label.Style) with { Size = label.Style.Size };
    }
}
