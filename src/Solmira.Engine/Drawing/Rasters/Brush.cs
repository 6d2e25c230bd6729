using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>How quads are filled. Without a texture, they have only their corners' colours.</summary>
/// <param name="IsPage">Whether the texture is a page of the atlas.</param>
/// <param name="IsOpaque">Whether they replace what lies behind them, without blending.</param>
/// <param name="IsExact">Whether each texel falls on one pixel.</param>
internal readonly record struct Brush(
    Texture? Texture,
    bool IsPage,
    SKColorFilter? Filter,
    bool IsOpaque = false,
    bool IsExact = false
);
