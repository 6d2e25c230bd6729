namespace Solmira.Lab.Gallery.Sections;

/// <summary>A contact sheet for each folder of content/art.</summary>
internal sealed class ArtPages : IGallerySection
{
    private const float SHEET_WIDTH = 1800;

    public IEnumerable<GalleryPage> Pages() =>
        Art
            .Keys.GroupBy(Path.GetDirectoryName)
            .Select(keys => new GalleryPage($"art/{keys.Key}", studio => Draw(keys, studio)));

    private static void Draw(IEnumerable<string> keys, Studio studio)
    {
        using var sheet = new ContactSheet();
        var sizes = new List<Vector2>();
        foreach (var key in keys)
        {
            sizes.Add(Art.Get(key).Size);
            sheet.Add(
                Path.GetFileName(key),
                new Node().With(new Image { Sprite = Art.Get(key), Mode = ImageMode.Fit })
            );
        }

        var usual = sizes.OrderBy(size => size.X * size.Y).ElementAt(sizes.Count / 2);
        var width = Math.Clamp(usual.X, 150, SHEET_WIDTH / 2);
        var height = width * Math.Clamp(usual.Y / usual.X, 0.5f, 1.5f);
        var columns = Math.Max((int)(SHEET_WIDTH / width), (int)Math.Sqrt(sizes.Count));
        sheet.Save(studio.PathFor(), columns, new Vector2(width, height));
    }
}
