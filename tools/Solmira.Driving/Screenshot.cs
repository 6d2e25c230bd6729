using SkiaSharp;

namespace Solmira.Driving;

/// <summary>Draws a game that has no window.</summary>
public static class Screenshot
{
    public static SKBitmap Take(Runtime runtime)
    {
        runtime.MakeCurrent();
        var bitmap = new SKBitmap((int)runtime.ScreenSize.X, (int)runtime.ScreenSize.Y);
        using var canvas = new SKCanvas(bitmap);
        runtime.Get<Renderer>().Draw(canvas);
        return bitmap;
    }

    /// <summary>Writes a PNG, and the folders on its way.</summary>
    public static void Save(Runtime runtime, string path)
    {
        using var bitmap = Take(runtime);
        using var pixels = bitmap.PeekPixels();
        using var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 3))!;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllBytes(path, png.Span);
    }
}
