using Solmira.Resort.Economy.Features;
using Solmira.Resort.Guilds.Screens.Search;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Looks through the guilds until one lets it in.</summary>
internal sealed class JoinGuild(GameDriver game) : IChore
{
    public bool TryDo()
    {
        if (game.Guilds.PlayerGuildId != "" || !game.Resolve<FeatureManager>().IsFeatureUnlocked(FeatureKeys.GUILD))
            return false;
        game.OpenGuildHouse();
        for (var next = 0; game.Guilds.PlayerGuildId == ""; next++)
        {
            game.SearchGuilds("");
            game.TapInHouse(game.GuildHouse.Node.FindAll<GuildView>()[next]);
            if (game.Sees("Details/Join"))
                game.TapInHouse("Details/Join");
        }
        return true;
    }
}
