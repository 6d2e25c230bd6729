using System.Text.RegularExpressions;
using Corvane.Server.Api;
using Corvane.Server.Island;
using Corvane.Server.Storage;
using Newtonsoft.Json;

namespace Corvane.Server.Chat;

/// <summary>In a guild of the residents', somebody returns a greeting after a while.</summary>
internal static partial class Greetings
{
    /// <summary>One answer will do for this long.</summary>
    private static readonly TimeSpan s_rest = TimeSpan.FromHours(1);

    /// <summary>Stores the answer with the time at which it is to be read.</summary>
    /// <returns>Null if nobody answers.</returns>
    public static ChatLine? Answer(Caller caller, ChatLine line, ResidentGuilds guilds)
    {
        if (
            line.Type != "user"
            || !Greeting.IsMatch(line.Content)
            || guilds.All.FirstOrDefault(one => one.Id == line.GuildId) is not { Greetings: [_, ..] words } guild
            || caller.Tables.Chat.Since(guild.Id, caller.Now - s_rest).Any(said => Resident.Is(said.Sender))
        )
            return null;
        var sender = caller.RequirePlayer(Resident.IdOf(Random.Shared.GetItems(guild.Members, 1)[0]));
        var answer = new ChatLine
        {
            Id = Guid.NewGuid().ToString(),
            GuildId = guild.Id,
            Sender = sender.Id,
            Type = "user",
            Content = JsonConvert.SerializeObject(
                new { nickname = sender.Nickname, message = Random.Shared.GetItems(words, 1)[0] }
            ),
            Sent = caller.Now.AddSeconds(Random.Shared.Next(15, 60)).Ticks,
        };
        caller.Tables.Chat.Add(answer);
        return answer;
    }

    /// <summary>At the beginning of what a player has typed.</summary>
    [GeneratedRegex(
        @"""message""\s*:\s*""\W*(hello|hullo|hallo|hi|hiya|hey|howdy|ahoy|good (morning|day|afternoon|evening))\b",
        RegexOptions.IgnoreCase
    )]
    private static partial Regex Greeting { get; }
}
