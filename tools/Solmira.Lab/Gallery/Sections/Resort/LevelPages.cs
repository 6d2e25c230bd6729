namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The player's level and the resort's rank.</summary>
internal sealed class LevelPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("levels", Levels), ResortPage.Tour("ranks", Ranks)];

    private static void Levels(GameDriver game, Action<string> shoot)
    {
        game.GainXp(12);
        game.OpenMilestone();
        game.Wait(1);
        shoot("milestone");
        game.Tap("Close");
        game.GainLevel();
        game.Wait(1.8);
        shoot("level-up");
        game.Tap("Ok");
        game.Wait(1);
        game.GainXp(game.Levels.XpLeftToLevelUp + game.Levels.GetLevelTotalXp(3) + game.Levels.GetLevelTotalXp(4));
        game.Wait(6);
        shoot("level-up-later");
        game.Tap("Ok");
        game.Wait(1);
        game.Levels.DebugPlayerLevelUp(25);
        game.GainLevel();
        game.Wait(1.8);
        shoot("level-up-top");
    }

    private static void Ranks(GameDriver game, Action<string> shoot)
    {
        game.Ranks.DebugSetResortLevel(3);
        game.Ranks.AddXpToLevelUp();
        game.Wait(1.2);
        shoot("rank-up");
        game.Wait(4);
        shoot("rank-up-swapped");
        game.Tap("Ok");
        game.GainAppeal(150);
        game.OpenRanks();
        shoot("hall");
        game.Tap("Close");
        game.Wait(1);
        game.Ranks.DebugSetResortLevel(9);
        game.OpenRanks();
        shoot("hall-top");
    }
}
