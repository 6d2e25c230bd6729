using Corvane.Server.Api;
using Corvane.Server.Island;
using Corvane.Server.Storage;

namespace Corvane.Server.Regattas;

/// <summary>When races are held, who meets whom in them, and how each guild stands.</summary>
internal sealed class Fleet(RegattaContent content, ResidentGuilds residentGuilds)
{
    /// <summary>In how many steps a residents' guild reaches its score.</summary>
    private const int LEGS = 8;

    private static readonly TimeSpan s_firstNotice = TimeSpan.FromMinutes(1);

    /// <summary>The race whose pause is not over. Races that nobody asked for while they lasted are skipped.</summary>
    public RegattaRow? Current(Caller caller)
    {
        var (last, now) = (caller.Tables.Regattas.Last(), caller.Now.Ticks);
        if (now < last?.Cooldown)
            return last;
        if (content.Plan is not { } plan || (last is null && caller.Tables.Guilds.Of(caller.PlayerId) is null))
            return null;

        var length = TimeSpan.FromMinutes(plan.RaceMinutes).Ticks;
        var period = length + TimeSpan.FromMinutes(plan.PauseMinutes).Ticks;
        var start = last is null ? now + s_firstNotice.Ticks : now - (now - last.Cooldown) % period;
        var race = new RegattaRow
        {
            // A server that has lost its data begins by the clock, past the numbers by which games know earlier races.
            Id = (last?.Id ?? (int)(caller.Now - DateTime.UnixEpoch).TotalMinutes) + 1,
            DataKey = plan.DataKey,
            Starts = start,
            Ends = start + length,
            Cooldown = start + period,
        };
        caller.Tables.Regattas.Add(race);
        return race;
    }

    /// <summary>A guild has an entry before any is stored. Until the race ends, it has today's name and level.</summary>
    public static EntryRow EntryOf(Call call, RegattaRow race, string guildId)
    {
        var stored = call.Tables.Regattas.Entry(race.Id, guildId);
        if (call.Tables.Guilds.Find(guildId) is not { } guild)
            return stored ?? throw Refusal.NotFound("There is no such guild.");
        if (stored is not null && call.Now.Ticks >= race.Ends)
            return stored;
        return (stored ?? new() { RegattaId = race.Id, GuildId = guildId }) with
        {
            GuildName = guild.Name,
            AverageLevel = AverageLevel(call, guildId),
        };
    }

    /// <summary>Puts the guild into the first group that suits it, unless it has one, and names that group.</summary>
    public string Enter(Call call, EntryRow entry)
    {
        var plan = content.Plan;
        var groupId =
            entry.GroupId
            ?? call.Tables.Regattas.Groups(entry.RegattaId).FirstOrDefault(Suits)?.Key
            ?? Guid.NewGuid().ToString();
        call.Tables.Regattas.Put(entry with { GroupId = groupId });
        return groupId;

        bool Suits(IEnumerable<EntryRow> group) =>
            group.Count() < plan?.GroupSize
            && group.All(other => Math.Abs(other.AverageLevel - entry.AverageLevel) <= plan.LevelOffset);
    }

    public RegattaGroup Group(Call call, RegattaRow race, string groupId)
    {
        List<RegattaGuild> guilds = [.. call.Tables.Regattas.Groups(race.Id)[groupId].Select(e => Standing(call, e))];
        if (guilds is [])
            throw Refusal.NotFound("There is no such group.");
        var levels = guilds.ConvertAll(guild => (int)guild.AverageLevel);
        return new(groupId, [.. guilds, .. Rivals(call, race, guilds)], levels.Min(), levels.Max());
    }

    public static RegattaGuild Standing(Call call, EntryRow entry)
    {
        var tasks = call.Tables.Regattas.Tasks(entry.RegattaId, entry.GuildId);
        return new()
        {
            GuildId = entry.GuildId,
            GuildName = entry.GuildName,
            AvaliableMember = call.Tables.Guilds.Members(entry.GuildId),
            Tasks = [.. tasks.Where(task => task.IsOnBoard(call.Now)).Select(task => task.Id)],
            Score = tasks.Sum(task => task.PointsWon),
            GroupGuid = entry.GroupId,
            AverageLevel = entry.AverageLevel,
            IsJoinedGroup = entry.GroupId is not null,
        };
    }

    private static double AverageLevel(Call call, string guildId) =>
        call
            .Tables.Guilds.Members(guildId)
            .Select(id => Math.Max(1.0, call.Tables.Attributes.Find(id, "current_level", call.Now)?.Value ?? 0))
            .DefaultIfEmpty(1)
            .Average();

    /// <summary>
    /// The residents' guilds in the free places. They take turns, race by race, at being the strongest. One that players
    /// race for scores by their tasks alone, and a guild that was left over takes its part here.
    /// </summary>
    private IEnumerable<RegattaGuild> Rivals(Call call, RegattaRow race, List<RegattaGuild> entered)
    {
        if (content.Plan is not { } plan)
            return [];
        var progress = Math.Clamp((call.Now.Ticks - race.Starts) / (double)(race.Ends - race.Starts), 0, 1);
        var played = call.Tables.Regattas.Entries(race.Id).ConvertAll(entry => entry.GuildId);
        List<ResidentGuild> turns =
        [
            .. residentGuilds.All.OrderBy(guild => (guild.Number + race.Id) % residentGuilds.All.Count),
        ];
        var parts = Enumerable.Range(0, Math.Min(turns.Count, plan.RivalScores.Length)).ToArray();
        var vacant = played.SelectMany(id => parts.Where(part => turns[part].Id == id));
        return turns
            .Zip([.. parts, .. vacant], (guild, part) => (guild, part))
            .Where(rival => !played.Contains(rival.guild.Id))
            .OrderBy(rival => rival.part)
            .Take(plan.GroupSize - entered.Count)
            .Select(rival => Rival(rival.guild, plan.RivalScores[rival.part]));

        RegattaGuild Rival(ResidentGuild guild, int finalScore)
        {
            // Nobody has a point at the start, and they do not all score at one moment.
            var legs = Math.Min(LEGS, (int)(progress * LEGS + guild.Number % 4 / 4.0));
            return new()
            {
                GuildId = guild.Id,
                GuildName = guild.Name,
                Score = finalScore * legs / LEGS,
                GroupGuid = entered[0].GroupGuid,
                AverageLevel = AverageLevel(call, guild.Id),
                IsJoinedGroup = true,
            };
        }
    }
}
