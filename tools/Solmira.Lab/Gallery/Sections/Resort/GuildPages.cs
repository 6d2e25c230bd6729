using Solmira.Resort.Guilds;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The guild house, from the search among the residents' guilds to leading one with a second player.</summary>
internal sealed class GuildPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("guild", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.ReachGuilds("Ada");
        shoot("hud");
        game.OpenGuildHouse();
        shoot("create");
        game.OpenGuildTab(GuildScreenTabType.SEARCH);
        shoot("search");
        game.SearchGuilds("");
        shoot("results");
        game.LookAtGuild("Salty");
        game.TapInHouse("Captain Kelp");
        shoot("other");
        game.TapInHouse("0,0");
        game.JoinGuild("Driftwood");
        game.UntilDelivered(() => game.Chat.Messages.Count == 4);
        game.OpenGuildTab(GuildScreenTabType.CHAT);
        game.Wait(1);
        shoot("welcome");
        game.LeaveGuild();
        game.OpenGuildTab(GuildScreenTabType.CREATE);
        game.FoundGuild("The Sandcastle Crew", "Built by the tide, rebuilt by teatime. Bring your own bucket.");
        shoot("silence");
        Company(game, shoot);
    }

    private static void Company(GameDriver game, Action<string> shoot)
    {
        using var guest = GameDriver.InResort(new() { Server = new Uri(game.Server.Address) });
        guest.ReachGuilds("Bertie");
        guest.OpenGuildHouse();
        guest.JoinGuild("Sandcastle");
        game.UntilDelivered(() => game.Chat.Messages.Count == 1);
        game.SayInChat("Welcome aboard!");
        game.UntilConfirmed();
        game.CloseGuildHouse();
        guest.SayInChat("Thank you. Does anybody have some lemons to spare? Mine all went to the seagulls");
        game.UntilDelivered(() => game.Chat.Messages.Count == 3);
        game.OpenGuildHouse();
        game.SayInChat("Plenty");
        game.UntilConfirmed();
        game.Wait(1);
        shoot("chat");
        game.Tap("Write");
        shoot("writing");
        game.OpenGuildTab(GuildScreenTabType.GUILD_INFO);
        shoot("members");
        game.TapInHouse("Edit");
        game.Tap("Policy/arrow-right");
        shoot("edit");
        game.TapInHouse("Save");
        guest.LeaveGuild();
        guest.JoinGuild("Sandcastle");
        game.OpenGuildTab(GuildScreenTabType.GUILD_INFO);
        shoot("request");
    }
}
