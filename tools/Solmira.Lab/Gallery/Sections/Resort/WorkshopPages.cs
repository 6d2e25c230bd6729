namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The halls of the mill and the college, with machines in every state.</summary>
internal sealed class WorkshopPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("workshop", Play)];

    private static void Play(GameDriver game, Action<string> shoot)
    {
        game.ConnectAds();
        game.Levels.DebugPlayerLevelUp(13);
        game.BuildProducers("oil_press", "fennick_university");
        game.Resolve<ScreenManager>().CloseAllScreens();
        game.Wait(1);
        foreach (var item in new[] { "mint", "lavender", "mint_tea" })
            game.Give(item, 10);
        game.Give("hard_currency", 200);
        game.Give("lavender_oil", 4);
        game.Give("speed_up_product_coupom", 2);
        game.OpenHall("oil_press");
        shoot("mill");
        game.Press(game.PacketOf("mint_oil").m_itemView.Icon);
        game.Wait(0.6);
        shoot("tooltip");
        game.MoveTo(game.Machines[0].m_machineState);
        shoot("drag");
        game.Release();
        game.BuyMachine();
        game.BuyMachine();
        game.FeedMachines("lavender_oil", 1);
        game.LetWork(200);
        game.FeedMachines("mint_oil", 2);
        game.Wait(2.2);
        shoot("mill-working");
        Help("mill-help");

        game.Tap("Next");
        game.Wait(1);
        shoot("college");
        game.BuyMachine();
        game.BuyMachine();
        game.FeedMachines("blueprint_1", 0);
        game.FeedMachines("blueprint_2", 1);
        game.LetWork(2200);
        game.Wait(2);
        shoot("college-working");
        game.CollectMachines(0);
        shoot("college-collected");
        Help("college-help");

        void Help(string name)
        {
            game.Tap("HowTo");
            game.Wait(1.5);
            shoot(name);
            game.Key(Key.Escape);
            game.Wait(1);
        }
    }
}
