using Corvane.Server.Content;
using Corvane.Server.Storage;

namespace Corvane.Server.Island;

/// <summary>A guild of the island's residents, which players can join.</summary>
/// <param name="Number">Makes the guild's id, so it never changes.</param>
/// <param name="Members">The residents' numbers; the first leads.</param>
/// <param name="Greetings">What the first members say to a newcomer, whose name stands for "{0}".</param>
internal sealed record ResidentGuild(
    int Number,
    string Name,
    string Description,
    int MinLevel,
    GuildAccessPolicy AccessPolicy,
    int[] Members,
    string[] Greetings
)
{
    public string Id => $"00000000-0000-0000-0001-{Number:D12}";
}

/// <summary>The guilds that are there before any player founds one.</summary>
internal sealed class ResidentGuilds(ContentFolder content, ServerOptions options)
{
    /// <summary>How long the leader of a private one takes to let a player in.</summary>
    public static TimeSpan AnswerDelay { get; } = TimeSpan.FromMinutes(1);

    /// <summary>Empty on a server without residents.</summary>
    public IReadOnlyList<ResidentGuild> All { get; } =
        options.HasResidents ? content.ReadList<ResidentGuild>("config/resident-guilds.json") : [];

    public ResidentGuild? Find(string guildId) => All.FirstOrDefault(guild => guild.Id == guildId);

    /// <summary>Brings them into line with the content, once the residents have their accounts.</summary>
    public void Settle(Tables tables)
    {
        foreach (var guild in All)
        {
            tables.Guilds.Put(
                new GuildRow
                {
                    Id = guild.Id,
                    Name = guild.Name,
                    Description = guild.Description,
                    LeaderId = Resident.IdOf(guild.Members[0]),
                    MinLevel = guild.MinLevel,
                    AccessPolicy = guild.AccessPolicy,
                }
            );
            foreach (var member in guild.Members)
                tables.Guilds.AddMember(guild.Id, Resident.IdOf(member));
        }
    }
}
