using SkiaSharp;

namespace Solmira.Engine.Tests.Drawing;

public sealed class PhotoTests
{
    [Theory]
    [InlineData(SKEncodedImageFormat.Png, 300, true)]
    [InlineData(SKEncodedImageFormat.Jpeg, 300, true)]
    [InlineData(SKEncodedImageFormat.Webp, 300, false)]
    [InlineData(SKEncodedImageFormat.Png, Photo.MAX_SIDE + 1, false)]
    public void OnlyWholePicturesOfTheTwoFormatsAndAModestSizeAreDecoded(
        SKEncodedImageFormat format,
        int width,
        bool isShown
    )
    {
        using var bitmap = new SKBitmap(width, 200);
        bitmap.Erase(SKColors.Teal);
        var file = bitmap.Encode(format, 90).ToArray();

        Assert.Equal(isShown ? new Vector2(width, 200) : null, Photo.Decode("whole", file)?.Size);
        Assert.Null(Photo.Decode("cut", file[..(file.Length / 2)]));
        Assert.Null(Photo.Decode("empty", []));
    }
}
