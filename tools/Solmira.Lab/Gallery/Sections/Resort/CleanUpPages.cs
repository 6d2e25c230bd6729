using Solmira.Resort.Economy.Features;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>A new resort's litter, and a tree from its panel to its drops.</summary>
internal sealed class CleanUpPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("clean-up", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.Wait(1);
        shoot("harbour");
        game.TapFixable(game.Fixable("litter"));
        shoot("free");

        game.UnlockFeature(FeatureKeys.FIXABLE);
        game.Give("axe", 1);
        game.TapFixable(game.Fixable("fallen_tree"));
        shoot("tree");
        game.Tap("Clean");
        game.Wait(0.35);
        shoot("effect");
        game.Wait(2);
        shoot("drops");
    }
}
