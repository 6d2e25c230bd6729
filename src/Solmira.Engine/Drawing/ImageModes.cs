namespace Solmira.Engine.Drawing;

/// <summary>How an <see cref="Image"/> lays its sprite over its rectangle.</summary>
public enum ImageMode
{
    /// <summary>Covers the rectangle exactly. A sprite with a <see cref="Slice"/> keeps its corners and rims.</summary>
    Stretch,

    /// <summary>As large as fits, in its own proportions.</summary>
    Fit,

    /// <summary>As small as covers the rectangle, in its own proportions; the rest is cut off.</summary>
    Cover,

    /// <summary>Repeats at its own size from the top left corner.</summary>
    Tile,
}

/// <summary>Which way <see cref="Image.FillAmount"/> uncovers an image. The radial ones start at the top.</summary>
public enum FillMethod
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
    Clockwise,
    Anticlockwise,
}
