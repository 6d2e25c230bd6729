using SkiaSharp;

namespace Solmira.Engine.Drawing;

/// <summary>Makes sprites of PNG and JPEG files, which may come from anywhere.</summary>
public static class Photo
{
    /// <summary>A small file can claim any size, so this is checked before a pixel is made.</summary>
    public const int MAX_SIDE = 2048;

    /// <summary>Null for any other format, and for a file that is broken or too large.</summary>
    public static Sprite? Decode(string name, byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (
            codec
            is not {
                EncodedFormat: SKEncodedImageFormat.Png or SKEncodedImageFormat.Jpeg,
                Info: { Width: > 0 and <= MAX_SIDE, Height: > 0 and <= MAX_SIDE } size
            }
        )
            return null;

        using var pixels = new SKBitmap(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success)
            return null;

        var area = SKRect.Create(size.Width, size.Height);
        using var image = SKImage.FromBitmap(pixels);
        using var recorder = new SKPictureRecorder();
        recorder
            .BeginRecording(area)
            .DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        var picture = recorder.EndRecording();
        return Sprite.FromPicture(name, () => picture, area);
    }
}
