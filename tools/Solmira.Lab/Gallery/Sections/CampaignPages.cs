using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Heroes;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>The screens between two fights, at the campaign's start and far into it.</summary>
internal sealed class CampaignPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            GalleryPage.Tour("campaign/first", FirstStage),
            GalleryPage.Tour("campaign/late", LateCampaign),
            GalleryPage.Tour("campaign/heroes", Heroes),
            GalleryPage.Tour("campaign/new-heroes", NewHeroes),
            GalleryPage.Tour("campaign/done", FinishedCampaign),
        ];

    private static void FirstStage(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.Wait(1);
        shoot("map");
        ShootHeld(game, "Prize", shoot, "prize");
        ShootHeld(game, "StagePanel/Reward", shoot, "offered");
        game.Visit("Play");
        shoot("team");
        game.Visit("Start");
        game.DecideStage(isWon: false);
        shoot("defeat");
        game.Visit("Retry");
        game.DecideStage(isWon: true);
        shoot("victory");
        ShootHeld(game, "Tip", shoot, "tip");
        ShootHeld(game, "Reward", shoot, "reward");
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
        game.UnlockAll();
        game.GiveCoins(1250);
        game.Restart();
        game.Load();
        game.Wait(1);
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
        game.UnlockHeroes("fenna", "pemba", "marlo", "skulk", "arcila");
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

    private static void NewHeroes(GameDriver game, Action<string> shoot)
    {
        game.Load();
        foreach (var hero in game.Units.AllyUnitDatas)
        {
            var unlocks = game.Resolve<Container>().Create<UnlockEventScreenController>();
            unlocks.SetCharacter(hero.Key);
            game.Resolve<ScreenManager>().GetScreen<UnlockEventScreen>().Show(unlocks);
            game.Wait(2.5);
            shoot(hero.Key);
            game.Visit("UnlockEventScreen/Continue");
        }
    }

    private static void FinishedCampaign(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.ClearStages(game.Resolve<StageManager>().GetStages().Count);
        game.UnlockAll();
        var levels = game.Resolve<BattleUnitLevel>();
        levels.SaveCharacterLevel("glof", levels.UnitMaximumLevel("glof"));
        game.GiveCoins(12500);
        game.Restart();
        game.Load();
        game.Wait(1);
        shoot("map");
        game.Tap("Stage 7");
        game.Wait(0.15);
        shoot("leap");
        game.Visit("Heroes", "Hero glof");
        ShootHeld(game, "Stat health", shoot, "top-level");
        game.Visit("AllStats");
        shoot("top-stats");
        game.Visit("CharacterDetailScreen/Back", "RarityFilter", "Common", "ClassFilter", "Ranger");
        shoot("no-match");
        game.Visit("CharacterListScreen/Home", "Play");
        ShootHeld(game, "Enemy grunt", shoot, "enemy");
        game.Resolve<DeckService>().OverridePlayerDeck([], saveDeck: false);
        game.Tap(game.See().Find("Start")!.Point);
        game.Wait(0.4);
        shoot("empty-deck");
    }

    private static void ShootHeld(GameDriver game, string target, Action<string> shoot, string name)
    {
        game.Press(target);
        game.Wait(1);
        shoot(name);
        game.Release();
        game.Wait(0.5);
    }
}
