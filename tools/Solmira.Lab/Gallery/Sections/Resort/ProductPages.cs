namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Products as they are announced outside their producers.</summary>
internal sealed class ProductPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("products", Announcements)];

    private static void Announcements(GameDriver game, Action<string> shoot)
    {
        game.GainLevel();
        game.Wait(3);
        shoot("unlocked");
        game.Tap("OK");
        game.Wait(1);
        game.ShowUpgradeScreen("tea_house", isUpgradeMode: false);
        shoot("of-a-ruin");
    }
}
