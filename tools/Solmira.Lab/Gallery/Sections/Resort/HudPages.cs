namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The city's HUD and the screens that belong to no feature.</summary>
internal sealed class HudPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("hud", Hud)];

    private static void Hud(GameDriver game, Action<string> shoot)
    {
        game.GainXp(12);
        game.GainAppeal(-20);
        game.Give("soft_currency", 11880);
        game.Wait(1.5);
        shoot("home");
        game.Tap("Settings");
        game.Wait(1);
        shoot("settings");
    }
}
