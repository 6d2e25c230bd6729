using Solmira.Game.Tests.Common.Startup;

namespace Solmira.Game.Tests.Resort.Guilds;

/// <summary>A backend and the real games of its players, on one clock.</summary>
internal sealed class GuildWorld : IDisposable
{
    private readonly SharedTime m_time = new();
    private readonly List<GameDriver> m_games = [];

    public GuildWorld()
    {
        Server = new OwnServer(m_time);
        Server.Running.Options.HasEvents = false;
    }

    public OwnServer Server { get; }

    /// <summary>Stands in the guild house, without a guild.</summary>
    public GameDriver Player(string nickname)
    {
        var game = new GameDriver(Server.Launch);
        m_games.Add(game);
        m_time.Include(game);
        game.Load();
        game.EnterResort();
        game.ReachGuilds(nickname);
        game.OpenGuildHouse();
        return game;
    }

    /// <summary>Ada has founded the Seagulls and Bert has joined; both look at the chat.</summary>
    public (GameDriver Ada, GameDriver Bert) Seagulls()
    {
        var (ada, bert) = (Player("Ada"), Player("Bert"));
        ada.FoundGuild("Seagulls", "Chips <b>first</b>");
        bert.JoinGuild("Seagulls");
        ada.UntilDelivered(() => ada.ChatLines is [_]);
        bert.UntilConfirmed();
        return (ada, bert);
    }

    public void Sleep(TimeSpan time) => m_time.Sleep(time);

    public void Dispose()
    {
        m_games.ForEach(game => game.Dispose());
        Server.Dispose();
    }
}
