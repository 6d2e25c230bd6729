/*
 * Holds a colour as four floats, reads it from hex text or a packed integer, and mixes, multiplies
 * and writes it back out. Parse relies on TryParse, which takes the four text lengths through one
 * path. Channels are not clamped when a colour is made or combined, so they can leave the range 0
 * to 1; only ToString and ToBytes clamp, as they squeeze a channel into a byte.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Solmira.Engine.Maths;

/// <summary>A colour with channels from 0 to 1 and straight alpha.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>The colour written as 0xRRGGBB.</summary>
    public static Color Hex(uint rgb, float alpha = 1) =>
        new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, alpha);

    /// <summary>Reads #RGB, #RGBA, #RRGGBB or #RRGGBBAA; the "#" is optional.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        var digits = text.StartsWith('#') ? text[1..] : text;
        if (
            digits.Length is not (3 or 4 or 6 or 8)
            || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, null, out var value)
        )
            return false;

        var bits = digits.Length <= 4 ? 4 : 8;
        var full = (1u << bits) - 1;
        // With 3 or 6 digits the alpha is missing, so a full one is appended: F80 becomes F80F,
        // which reads as 1, 8/15, 0 and 1.
        if (digits.Length is 3 or 6)
            value = value << bits | full;
        color = new Color(Channel(3), Channel(2), Channel(1), Channel(0));
        return true;

        float Channel(int place) => (value >> (place * bits) & full) / (float)full;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is not a colour.");

    /// <summary>
    /// Does not clamp t, unlike MathX.Lerp: a t of 1.5 overshoots the far end.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) =>
        new(
            float.Lerp(from.R, to.R, t),
            float.Lerp(from.G, to.G, t),
            float.Lerp(from.B, to.B, t),
            float.Lerp(from.A, to.A, t)
        );

    public static Color operator *(Color a, Color b) => Unsafe.BitCast<Vector4, Color>(a.Channels * b.Channels);

    /// <summary>
    /// The bit cast relies on four floats in the order R, G, B, A.
    /// </summary>
    private Vector4 Channels => Unsafe.BitCast<Color, Vector4>(this);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>The colour as #RRGGBBAA, which rich text understands.</summary>
    public override string ToString() => $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    /// <summary>The colour written as 0xAARRGGBB.</summary>
    internal uint ToBytes()
    {
        // The conversion below cuts off fractions, so adding 0.5 rounds to nearest: 0.5 gives
        // 127.5, then 128.
        var rounded = Vector4.Clamp(Channels, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        var bytes = Vector128.ConvertToInt32Native(rounded.AsVector128());
        return (uint)(bytes[3] << 24 | bytes[0] << 16 | bytes[1] << 8 | bytes[2]);
    }

    private static int Byte(float channel) => MathX.RoundToInt(MathX.Clamp01(channel) * 255);
}
