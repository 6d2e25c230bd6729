namespace Solmira.Lab.Gallery;

/// <summary>The screens between two fights, at the campaign's start and far into it.</summary>
internal sealed class CampaignPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            GalleryPage.Tour("campaign/first", FirstStage),
            GalleryPage.Tour("campaign/late", LateCampaign),
            GalleryPage.Tour("campaign/heroes", Heroes),
        ];

    private static void FirstStage(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.Wait(1);
        shoot("map");
        game.Visit("Play");
        shoot("team");
        game.Visit("Start");
        game.DecideStage(isWon: false);
        shoot("defeat");
        game.Visit("Retry");
        game.DecideStage(isWon: true);
        shoot("victory");
        game.Visit("FinishBattleScreen/Home");
        shoot("suspense");
        game.Wait(3);
        shoot("reveal");
        game.Visit("Continue");
        game.Tap("Stage 4");
        game.Wait(0.3);
        shoot("locked");
    }

    private static void LateCampaign(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.ClearStages(9);
        game.UnlockHeroes("fenna", "pemba", "marlo", "skulk", "arcila");
        game.UnlockSpells("fireball", "heal", "bolt");
        game.GiveCoins(1250);
        game.Restart();
        game.Load();
        game.Visit("Events");
        shoot("map");
        game.Visit("Play", "Hero pemba");
        shoot("team");
        game.Visit("Replace", "CharacterListScreen/Hero arcila");
        shoot("choose");
        game.Visit("Select", "Spell slot 1");
        shoot("spell");
    }

    private static void Heroes(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.UnlockHeroes("fenna", "pemba", "skulk", "arcila");
        game.GiveCoins(250);
        game.Visit("Heroes");
        shoot("list");
        game.Visit("ClassFilter");
        shoot("filter");
        game.Visit("Ranger", "Hero arcila");
        shoot("detail");
        game.Visit("InfoTab");
        shoot("story");
        game.Visit("AllStats");
        shoot("stats");
        game.Tap("Upgrade");
        game.Wait(0.6);
        shoot("upgrade");
        game.Wait(2);
        shoot("level-up");
    }
}
