using Solmira.Resort.Guilds.Regattas;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>A race from the club's preview to the prize-giving, in one of the residents' guilds.</summary>
internal sealed class RegattaPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("regatta", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.ReachGuilds("Ada");
        game.OpenGuildHouse();
        game.JoinGuild("Driftwood");
        game.CloseGuildHouse();
        game.OpenLagoon();
        game.OpenClub();
        shoot("preview");
        game.Key(Key.Escape);
        game.RestoreClub();
        game.LookAtBuilding(RegattaDriving.CLUB);
        shoot("club");
        game.OpenClub();
        shoot("waiting");
        game.CloseClub();
        game.Sleep(TimeSpan.FromHours(1));
        game.OpenClub();
        shoot("invitation");
        game.TapInHouse("Invitation/Join");
        shoot("board");
        Race(game, shoot);
        game.RestartInResort(away: TimeSpan.FromHours(6));
        game.ClearTheView();
        game.LookAtBuilding(RegattaDriving.CLUB);
        shoot("balloon");
        game.OpenClub();
        game.Wait(1);
        shoot("prizes");
    }

    private static void Race(GameDriver game, Action<string> shoot)
    {
        for (var task = 0; task < 5; task++)
        {
            game.Sleep(TimeSpan.FromMinutes(45));
            game.StartRegattaTask();
            game.FinishRegattaTask();
        }
        shoot("completed");
        game.StartRegattaTask();
        game.Wait(2);
        shoot("under-way");
        game.DiscardRegattaTask();
        game.OpenRegattaTab(RegattaScreenTabType.RACE);
        game.Wait(1);
        shoot("race");
        game.OpenRegattaTab(RegattaScreenTabType.STATISTICS);
        shoot("statistics");
    }
}
