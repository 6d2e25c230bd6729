using Solmira.Resort.Activities.Party;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>A party from its first crate to the next one's preparation, in the garden and on the map.</summary>
internal sealed class PartyPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("party", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.Levels.DebugPlayerLevelUp(11);
        game.BuildingOf("tea_house").ForceImmediateBuildingUpgrade(1);
        game.UnlockFeature(PartyRoomManager.KEY);
        game.RestoreTent();
        game.HearOut();
        game.OpenParty();
        Show("empty");
        game.FillBooth(0);
        game.StockCrates(game.Party.Requirements[0].Take(2).Append(game.Party.Requirements[0][0]));
        game.FillCrate(1, 0);
        Show("running");
        game.TapCrate(2, 2);
        Show("crate");
        game.Tap("Claim");
        Show("claim");

        game.Resolve<ScreenManager>().CloseAllScreens();
        game.LookAt(game.ViewOf(PartyRoomManager.KEY).SpriteRenderer!.Bounds.Center);
        Show("tent");
        game.OpenParty();
        game.Tap("Claim");
        game.Wait(0.6);
        game.Tap("Confirm");
        game.Wait(0.8);
        shoot("prizes");
        Show("festive");
        game.OpenParty();
        Show("preparation");

        void Show(string name)
        {
            game.Wait(2.5);
            shoot(name);
        }
    }
}
