using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Quests.GoTo;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The dig with each tool at work, a slide, and the professor's tent.</summary>
internal sealed class RuinsPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("ruins", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.RestoreTemple();
        game.OpenRuins();
        Show("entrance", 4);
        game.Press("Tray/dynamite/Tool");
        Show("tooltip", 0.5);
        game.Release();

        game.UseTool("pickaxe", 1, 1);
        game.AimTool("pickaxe", 1, 1);
        game.Release();
        Show("refusal", 0.5);
        game.UseTool("pickaxe", 3, 1);
        game.AimTool("pickaxe", 2, 2);
        game.Release();
        Show("swing", 0.2);
        Show("debris", 0.16);
        game.Wait(1);
        game.AimTool("dynamite", 2, 2);
        Show("aim", 0.1);
        game.Release();
        Show("trails", 0.85);
        game.Wait(1);
        game.UseTool("tnt", 2, 2);
        game.AimTool("tnt", 2, 4);
        game.Release();
        Show("blast", 0.9);
        Show("slide", 0.8);
        Show("finds", 3);
        Hint("bronze_tablet");
        Show("hint", 1);
        game.CollectFind(2, 3);
        while (game.Dig.RuinsProgress < 2)
            game.DigOn();
        Show("deeper", 1);
        game.Give("pickaxe", 40);
        while (!game.Resolve<RuinsFloodFillService>().IsWaitingForFind)
            game.DigOn();
        Show("waiting", 1);

        foreach (var tablet in (string[])["silver_tablet", "gold_tablet", "emerald_tablet"])
            game.Give(tablet, 2);
        game.Tap("Bag");
        Show("storage", 1);
        game.Key(Key.Escape);
        game.Tap("Tray/tnt/More");
        Show("packs", 1);
        game.Key(Key.Escape);
        game.Tap("HowTo");
        Show("help", 1);

        void Hint(string item) =>
            game.Resolve<ScreenManager>()
                .GetScreen<DialogScreen>()
                .Show(
                    game.Resolve<DialogScreenController.Factory>()
                        .Create(new($"quest.dialog_help.dig.{item}", HintPlaces.Dig, true, null, AnchorPoint.Center))
                );

        void Show(string name, double after)
        {
            game.Wait(after);
            shoot(name);
        }
    }
}
