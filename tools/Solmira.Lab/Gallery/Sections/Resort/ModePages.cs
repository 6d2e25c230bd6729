namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The way from the resort to the campaign.</summary>
internal sealed class ModePages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            ResortPage.Tour(
                "battle",
                (game, shoot) =>
                {
                    game.Tap("Battle");
                    game.Wait(1);
                    shoot("entry");
                }
            ),
        ];
}
