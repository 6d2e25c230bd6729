using Solmira.Resort.Levels;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The first visit, the HUD's list of quests and their screen.</summary>
internal sealed class QuestPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            GalleryPage.Tour("resort/quests-first", FirstVisit),
            ResortPage.Tour("quests", ManyQuests),
            ResortPage.Tour("quests-late", LateQuests),
        ];

    private static void LateQuests(GameDriver game, Action<string> shoot)
    {
        game.Resolve<PlayerManager>().DebugPlayerLevelUp(15);
        foreach (var key in (string[])["reopening", "dearer_tea", "wedding", "hammock"])
        {
            game.StartQuests(key);
            game.HearOut();
            game.OpenQuest(key);
            shoot(key);
            game.Tap("Ok");
        }
    }

    private static void FirstVisit(GameDriver game, Action<string> shoot)
    {
        game.HearsOfQuests = true;
        game.Load();
        game.EnterResort();
        Shoot("welcome");
        game.HearOut();
        Shoot("entry");
        game.OpenQuest("first_mint");
        Shoot("screen");
        game.Tap("Ok");
        game.StartJobs("mint");
        game.Give("mint", 2);
        game.Wait(0.5);
        Shoot("gift");
        game.OpenQuest("first_mint");
        Shoot("ready");
        game.Tap("Claim");
        Shoot("thanks");

        void Shoot(string name)
        {
            game.Wait(1);
            shoot(name);
        }
    }

    private static void ManyQuests(GameDriver game, Action<string> shoot)
    {
        game.StartQuests("heatwave", "flowers", "orchard", "wagon", "front_desk", "lemonade_round!");
        game.Wait(1);
        shoot("timed");
        foreach (var key in (string[])["flowers", "wagon", "orchard"])
        {
            game.OpenQuest(key);
            shoot(key);
        }
        game.Tap("Ok");
        game.Give("lemon", 4);
        game.Wait(1);
        shoot("list");
        game.Sleep(TimeSpan.FromHours(1));
        game.OpenQuest("heatwave");
        shoot("expired");
    }
}
