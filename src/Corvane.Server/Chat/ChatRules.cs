using Corvane.Server.Api;
using Corvane.Server.Island;
using Corvane.Server.Storage;
using Newtonsoft.Json;
using Pellisk.SignalR.Chat;

namespace Corvane.Server.Chat;

/// <summary>Who may read and write what in a guild's channel.</summary>
internal static class ChatRules
{
    private const string CHANNEL_PREFIX = "channel_";
    private const int MAX_CONTENT_LENGTH = 2048;

    private static readonly JsonSerializerSettings s_plain = new()
    {
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
    };

    public static GuildRow RequireMember(Caller caller, string? channel) =>
        caller.Tables.Guilds.Of(caller.PlayerId) is { } guild && channel == CHANNEL_PREFIX + guild.Id
            ? guild
            : throw NotInGuild();

    /// <summary>Whoever has come back is spared the line of their own leaving, which would put them out again.</summary>
    public static ChatMessage[] Fetch(Caller caller, string? channel, DateTime since) =>
        [
            .. caller
                .Tables.Chat.Since(RequireMember(caller, channel).Id, since)
                .Where(line => line.LeaverId != caller.PlayerId)
                .Select(ToMessage),
        ];

    /// <summary>Stores the line unless it is stored already, and answers it with the players who may receive it.</summary>
    /// <returns>The line comes with whatever the residents say to it.</returns>
    public static (List<ChatMessage> Messages, List<string> Readers) Post(
        Caller caller,
        ChatMessage? message,
        ResidentGuilds residents
    )
    {
        if (message is not { Content.Length: <= MAX_CONTENT_LENGTH, Type: "user" or "system", Channel: not null })
            throw Refusal.BadRequest("That is not a line of the chat.");
        if (message.Sender != caller.PlayerId)
            throw Refusal.Forbidden("That belongs to another player.");
        var guild = message.Channel.StartsWith(CHANNEL_PREFIX, StringComparison.Ordinal)
            ? caller.Tables.Guilds.Find(message.Channel[CHANNEL_PREFIX.Length..])
            : null;

        var line = new ChatLine
        {
            Id = message.Id.ToString(),
            GuildId = (guild ?? throw NotInGuild()).Id,
            Sender = caller.PlayerId,
            Type = message.Type,
            Content = message.Content,
            Sent = caller.Now.Ticks,
        };
        var news = message.Type == "system" ? ReadNews(message.Content) : null;
        if (news is { MessageType: "leave" })
            line = line with { LeaverId = RequireDeparture(caller, guild, news, line.Id) };
        else
            RequireMember(caller, message.Channel);

        List<ChatLine> greetings = [];
        var stored = caller.Tables.Chat.Find(line.Id);
        if (stored is null)
        {
            if (news is not null && !MayTell(caller, guild, news))
                throw Refusal.Forbidden("That is not the sender's news to tell.");
            caller.Tables.Chat.Add(stored = line);
            if (news is { MessageType: "join" })
                greetings = Greet(caller, residents.Find(guild.Id), news.PlayerId);
        }
        else if (stored != line with { Sent = stored.Sent })
            throw Refusal.Conflict("Another line has that id.");

        var members = caller.Tables.Guilds.Members(guild.Id);
        return (
            [ToMessage(stored), .. greetings.Select(ToMessage)],
            stored.LeaverId is { } leaver ? [.. members, leaver] : members
        );
    }

    private static List<ChatLine> Greet(Caller caller, ResidentGuild? guild, string? newcomerId)
    {
        if (guild is null || newcomerId is null)
            return [];
        var newcomer = NicknameOf(newcomerId);
        var lines = guild
            .Greetings.Zip(guild.Members.Select(Resident.IdOf))
            .Select(said => new ChatLine
            {
                Id = Guid.NewGuid().ToString(),
                GuildId = guild.Id,
                Sender = said.Second,
                Type = "user",
                Content = JsonConvert.SerializeObject(
                    new
                    {
                        nickname = NicknameOf(said.Second),
                        message = said.First.Replace("{0}", newcomer, StringComparison.Ordinal),
                    },
                    s_plain
                ),
                Sent = caller.Now.Ticks,
            })
            .ToList();
        lines.ForEach(caller.Tables.Chat.Add);
        return lines;

        string NicknameOf(string playerId) => caller.RequirePlayer(playerId).Nickname;
    }

    private static string? RequireDeparture(Caller caller, GuildRow guild, News news, string lineId) =>
        MayTell(caller, guild, news) && caller.Tables.Guilds.TryAnnounceDeparture(guild.Id, news.PlayerId, lineId)
            ? news.PlayerId
            : throw Refusal.Forbidden("That player has not just gone.");

    private static bool MayTell(Caller caller, GuildRow guild, News news) =>
        news.MessageType == "transfer"
            ? caller.PlayerId == guild.FormerLeaderId && news.PlayerId == guild.LeaderId
            : caller.PlayerId == news.PlayerId || caller.PlayerId == guild.LeaderId;

    // Read as the game reads it, so that no spelling means one thing here and another there.
    private static News ReadNews(string content)
    {
        try
        {
            return JsonConvert.DeserializeObject<News>(content, s_plain) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            throw Refusal.BadRequest("That is not the body of a system line.");
        }
    }

    private static ChatMessage ToMessage(ChatLine line) =>
        new(
            Guid.Parse(line.Id),
            CHANNEL_PREFIX + line.GuildId,
            line.Sender,
            line.Content,
            new DateTime(line.Sent, DateTimeKind.Utc),
            line.Type
        );

    private static Refusal NotInGuild() => Refusal.Forbidden(nameof(ErrorCode.PLAYER_NOT_IN_GUILD));

    private sealed record News(string? PlayerId, string? MessageType);
}
