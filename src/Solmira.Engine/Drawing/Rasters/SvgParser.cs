using SkiaSharp;
using Solmira.Engine.Drawing.Text;
using Svg.Skia;
using Svg.Skia.TypefaceProviders;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>Turns SVG text into a picture. Any text in the drawing is set in the game's typeface.</summary>
internal static class SvgParser
{
    public static SKPicture Parse(string text)
    {
        // Not disposed, as that would take the picture with it; the rest of it is managed.
        var svg = new SKSvg();
        svg.Settings.TypefaceProviders = [new GameTypefaces()];
        return svg.FromSvg(text) ?? throw new FormatException("The drawing is empty.");
    }

    private sealed class GameTypefaces : ITypefaceProvider
    {
        public SKTypeface FromFamilyName(
            string family,
            SKFontStyleWeight weight,
            SKFontStyleWidth width,
            SKFontStyleSlant slant
        ) => Typeface.Of(weight >= SKFontStyleWeight.Bold ? FontWeight.ExtraBold : FontWeight.SemiBold).Face;
    }
}
