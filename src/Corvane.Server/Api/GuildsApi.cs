/*
 * Serves the guild requests. Map ties each request type to a handler, and the handlers read and
 * write guilds, members and join requests through caller.Tables.Guilds. Changing a guild's data
 * needs its leader, which RequireLed and RequireLeader check, and a failed check ends the request
 * with a thrown Refusal. The conditions for becoming a member sit in Obstacle, shared by Join, by
 * a leader's Accept and by the delayed answer of guilds that a resident leads. That delayed answer
 * has no timer behind it: FindMembership gives it when a membership is looked up.
 */
using Corvane.Server.Content;
using Corvane.Server.Island;
using Corvane.Server.Storage;

namespace Corvane.Server.Api;

/// <summary>Finding, founding, running and joining guilds.</summary>
internal sealed class GuildsApi(ContentFolder content)
{
    private const int MAX_NAME_LENGTH = 64;
    private const int MAX_TEXT_LENGTH = 256;
    /// <summary>
    /// A larger Take is cut down to this rather than refused.
    /// </summary>
    private const int MAX_PAGE = 100;
    private const string CAPACITY_SETTING = "members_max_quantity";
    private const int DEFAULT_CAPACITY = 50;

    public void Map(ApiRoutes api)
    {
        api.Map<ListGuildsHub.Request>(Search);
        api.Map<GetGuildInfo.Request>(Read);
        api.Map<PlayerIsMemberTo.Request>(FindMembership);
        api.Map<CreateGuild.Request>(Found);
        api.Map<UpdateGuild.Request>(Edit);
        api.Map<UpdateGuildName.Request>(Rename);
        api.Map<TransferGuild.Request>(HandOver);
        api.Map<DeleteGuild.Request>(Dissolve);
        api.Map<JoinGuild.Request>(Join);
        api.Map<LeaveGuild.Request>(Remove);
        api.Map<GetGuildJoinRequests.Request>(ListRequests);
        api.Map<AcceptGuildJoinRequest.Request>(Accept);
        api.Map<DeclineGuildJoinRequest.Request>(Decline);
    }

    /// <summary>
    /// A missing or blank filter finds all guilds, since each name contains the empty string. The
    /// second value of the answer counts all matches, not those on the page: with 250 matches, Skip
    /// 200 and Take 500, the page holds 50 guilds and the count is 250.
    /// </summary>
    private static ListGuildsHub.Response Search(Caller caller, ListGuildsHub.Request request)
    {
        var guilds = caller.Tables.Guilds;
        var filter = request.Filter?.Trim() ?? "";
        var found = guilds.All().FindAll(guild => guild.Name.Contains(filter, StringComparison.OrdinalIgnoreCase));
        // The query runs only when the answer is built, so members are counted just for the guilds
        // on the page.
        var page =
            from guild in found.Skip(request.Skip).Take(Math.Min(request.Take, MAX_PAGE))
            select new GuildHubDTO(
                guild.Id,
                guild.Name,
                guild.VisualIdentification,
                guild.MinLevel,
                guild.AccessPolicy,
                guilds.Members(guild.Id).Count
            );
        return new([.. page], found.Count);
    }

    private static GetGuildInfo.Response Read(Caller caller, GetGuildInfo.Request request)
    {
        var guild = Require(caller, caller.FromPath("guildId", request.GuildId));
        return new(
            guild.Id,
            guild.Name,
            guild.Description,
            guild.VisualIdentification,
            guild.LeaderId,
            guild.MinLevel,
            guild.AccessPolicy,
            caller.Tables.Guilds.Members(guild.Id)
        );
    }

    /// <summary>
    /// This lookup can also write. Residents' answers that are due are given first, so a membership
    /// that comes from them already shows in this response. A player without a guild gets null and
    /// zero, not a 404.
    /// </summary>
    private PlayerIsMemberTo.Response FindMembership(Caller caller, PlayerIsMemberTo.Request request)
    {
        var playerId = caller.FromPath("playerId", request.PlayerId);
        LetResidentsAnswer(caller, playerId);
        return caller.Tables.Guilds.Of(playerId) is { } guild
            ? new(guild.ToDTO(), caller.Tables.Guilds.Members(guild.Id).Count)
            : new(null, 0);
    }

    private static CreateGuild.Response Found(Caller caller, CreateGuild.Request request)
    {
        var (guilds, wish) = (caller.Tables.Guilds, request.Guild);
        var guild = new GuildRow
        {
            Id = Guid.NewGuid().ToString(),
            Name = NameOf(wish.Name),
            Description = TextOf(wish.Description),
            VisualIdentification = TextOf(wish.VisualIdentification),
            LeaderId = caller.PlayerId,
            MinLevel = LevelOf(wish.MinLevel),
            AccessPolicy = wish.AccessPolicy,
        };
        if (guilds.Of(caller.PlayerId) is { } own)
        {
            // A repeated request gets the id of the guild that the first one made. The new row has
            // a fresh id, so the stored id is copied over it before the two are compared by value.
            // The same wish matches; one with MinLevel 6 instead of 5 does not and is a conflict,
            // as is a guild edited since.
            var isResent = own == guild with { Id = own.Id };
            return isResent ? new(own.Id) : throw Conflict(ErrorCode.PLAYER_HAS_GUILD);
        }
        guilds.Put(guild);
        guilds.AddMember(guild.Id, caller.PlayerId);
        return new(guild.Id);
    }

    /// <summary>
    /// The two texts are replaced even when the request leaves them out, which empties them, while
    /// a missing level or access policy keeps its old value. The name is left alone, as Rename
    /// handles it.
    /// </summary>
    private static UpdateGuild.Response Edit(Caller caller, UpdateGuild.Request request)
    {
        var guild = RequireLed(caller, request.Id);
        guild = guild with
        {
            Description = TextOf(request.Description),
            VisualIdentification = TextOf(request.VisualIdentification),
            MinLevel = LevelOf(request.MinLevel ?? guild.MinLevel),
            AccessPolicy = request.AccessPolicy ?? guild.AccessPolicy,
        };
        caller.Tables.Guilds.Put(guild);
        return new(guild.ToDTO());
    }

    private static UpdateGuildName.Response Rename(Caller caller, UpdateGuildName.Request request)
    {
        var guild = RequireLed(caller, caller.FromPath("guildId", request.GuildId)) with
        {
            Name = NameOf(request.Name),
        };
        caller.Tables.Guilds.Put(guild);
        return new(guild.ToDTO());
    }

    private static TransferGuild.Response HandOver(Caller caller, TransferGuild.Request request)
    {
        var guild = Require(caller, caller.FromPath("guildId", request.GuildId));
        var heir = caller.FromPath("newLeaderId", request.PlayerId);
        // This has to come before the leader check, because whoever handed the guild over no
        // longer leads it. After A hands over to B, the row has leader B and former leader A, so
        // A's repeated request gets the guild again. If A now names C instead, RequireLeader
        // refuses.
        if (guild.FormerLeaderId == caller.PlayerId && guild.LeaderId == heir)
            return new(guild.ToDTO());

        RequireLeader(caller, guild);
        if (!caller.Tables.Guilds.IsMember(guild.Id, heir))
            throw Conflict(ErrorCode.PLAYER_NOT_IN_GUILD);
        // Only the latest handover is remembered, so only that one can be repeated.
        guild = guild with { LeaderId = heir, FormerLeaderId = caller.PlayerId };
        caller.Tables.Guilds.Put(guild);
        return new(guild.ToDTO());
    }

    /// <summary>
    /// A guild that is already gone counts as success, so a repeated request ends like the first.
    /// Leadership can be checked only while the row exists.
    /// </summary>
    private static DeleteGuild.Response Dissolve(Caller caller, DeleteGuild.Request request)
    {
        if (caller.Tables.Guilds.Find(caller.FromPath("guildId", request.Id)) is { } guild)
        {
            RequireLeader(caller, guild);
            caller.Tables.Guilds.Delete(guild.Id);
        }
        return new();
    }

    private JoinGuild.Response Join(Caller caller, JoinGuild.Request request)
    {
        var guilds = caller.Tables.Guilds;
        var guild = Require(caller, caller.FromPath("guildId", request.GuildId));
        // A repeated join must be caught before Obstacle, which would take the player's own
        // membership as a reason to refuse.
        if (guilds.IsMember(guild.Id, caller.PlayerId))
            return new(guild.Id);
        if (Obstacle(caller, guild, caller.PlayerId) is { } refusal)
            throw refusal;

        // Under any policy but PUBLIC, the player only leaves a request. Its creation ticks are
        // what LetResidentsAnswer later measures the delay from. The answer is the same guild id
        // either way, so it does not tell whether the player is a member yet.
        if (guild.AccessPolicy == GuildAccessPolicy.PUBLIC)
            guilds.AddMember(guild.Id, caller.PlayerId);
        else
            guilds.AddRequest(new(guild.Id, caller.PlayerId, caller.Now.Ticks));
        return new(guild.Id);
    }

    /// <summary>
    /// Covers both leaving and expelling: players may remove themselves, and the leader may remove
    /// others.
    /// </summary>
    private static LeaveGuild.Response Remove(Caller caller, LeaveGuild.Request request)
    {
        var guilds = caller.Tables.Guilds;
        var playerId = caller.FromPath("playerId", request.PlayerId);
        if (guilds.Find(caller.FromPath("guildId", request.GuildId)) is not { } guild)
            return new();
        if (playerId != caller.PlayerId)
            RequireLeader(caller, guild);

        var members = guilds.Members(guild.Id);
        // A leader may go only as the last member; with two members left, the guild must be handed
        // over first.
        if (playerId == guild.LeaderId && members.Count > 1)
            throw Conflict(ErrorCode.CANNOT_REMOVE_THE_LEADER);
        // Removing somebody who is not a member changes nothing and still succeeds, which covers a
        // repeated request.
        if (members.Contains(playerId))
            guilds.RemoveMember(guild, playerId);
        return new();
    }

    private static GetGuildJoinRequests.Response ListRequests(Caller caller, GetGuildJoinRequests.Request request)
    {
        var guild = RequireLed(caller, caller.FromPath("guildId", request.GuildId));
        // Created is a bare tick count, so the date has to be marked as UTC here.
        return new(
            caller
                .Tables.Guilds.RequestsTo(guild.Id)
                .ConvertAll(waiting => new GuildJoinRequest(
                    waiting.PlayerId,
                    caller.RequirePlayer(waiting.PlayerId).Nickname,
                    new DateTime(waiting.Created, DateTimeKind.Utc)
                ))
        );
    }

    private AcceptGuildJoinRequest.Response Accept(Caller caller, AcceptGuildJoinRequest.Request request)
    {
        var guilds = caller.Tables.Guilds;
        var guild = RequireLed(caller, caller.FromPath("guildId", request.GuildId));
        var playerId = caller.FromPath("requestPlayerId", request.PlayerId);
        // An acceptance that is sent again succeeds here, before Obstacle can object to the
        // membership it created.
        if (guilds.IsMember(guild.Id, playerId))
            return new(true);
        // Checked again although Join did so, because since then the player may have entered
        // another guild or this one may have filled up.
        if (Obstacle(caller, guild, playerId) is { } refusal)
            throw refusal;
        // The removal doubles as proof that the player asked, so a leader cannot add someone who
        // did not.
        if (!guilds.RemoveRequest(guild.Id, playerId))
            throw Refusal.NotFound("That player has not asked to join.");
        guilds.AddMember(guild.Id, playerId);
        return new(true);
    }

    private static DeclineGuildJoinRequest.Response Decline(Caller caller, DeclineGuildJoinRequest.Request request)
    {
        var guild = RequireLed(caller, caller.FromPath("guildId", request.GuildId));
        // The result is ignored, so declining a request that is already gone succeeds too.
        caller.Tables.Guilds.RemoveRequest(guild.Id, caller.FromPath("requestPlayerId", request.PlayerId));
        return new();
    }

    /// <summary>A resident's answer is given when somebody first looks for it.</summary>
    private void LetResidentsAnswer(Call call, string playerId)
    {
        var guilds = call.Tables.Guilds;
        // The latest creation time whose wait is over; a request made at exactly this tick is due.
        var due = (call.Now - ResidentGuilds.AnswerDelay).Ticks;
        foreach (var request in guilds.RequestsOf(playerId).Where(request => request.Created <= due))
        {
            var guild = Require(call, request.GuildId);
            // Guilds led by real players are left to their leaders. Obstacle is asked anew for
            // each request, so once one guild has taken the player, the remaining ones are passed
            // over.
            if (Resident.Is(guild.LeaderId) && Obstacle(call, guild, playerId) is null)
                guilds.AddMember(guild.Id, playerId);
        }
    }

    /// <summary>Why the player cannot become a member, if there is a reason.</summary>
    private Refusal? Obstacle(Call call, GuildRow guild, string playerId)
    {
        // The first reason found is returned, not thrown, so that Join and Accept can throw it
        // while LetResidentsAnswer merely skips the guild.
        if (call.Tables.Guilds.Of(playerId) is not null)
            return Conflict(ErrorCode.PLAYER_HAS_GUILD);
        // A player without a stored level counts as level 1: Max(1, 0) is 1, which passes a
        // MinLevel of 1 and fails one of 2.
        if (Math.Max(1, call.Tables.Attributes.Find(playerId, "current_level", call.Now)?.Value ?? 0) < guild.MinLevel)
            return Refusal.Conflict($"The guild takes players from level {guild.MinLevel}.");
        // At a capacity of 50, a guild with 49 members takes one more, and one with 50 takes none.
        return call.Tables.Guilds.Members(guild.Id).Count >= Capacity(call.Options)
            ? Refusal.Conflict("The guild is full.")
            : null;
    }

    /// <summary>
    /// The server's own options win over the content folder's settings. A value that is not a whole
    /// number leads straight to DEFAULT_CAPACITY, so a malformed option does not fall back to the
    /// content folder.
    /// </summary>
    private int Capacity(ServerOptions options)
    {
        if (!options.RemoteSettings.TryGetValue(CAPACITY_SETTING, out var setting))
            setting = content.RemoteSettings().GetValueOrDefault(CAPACITY_SETTING);
        return int.TryParse(setting, out var capacity) ? capacity : DEFAULT_CAPACITY;
    }

    private static GuildRow Require(Call call, string guildId) =>
        call.Tables.Guilds.Find(guildId) ?? throw Refusal.NotFound("There is no such guild.");

    /// <summary>
    /// A missing guild is reported as 404 before leadership is judged, which gives 403.
    /// </summary>
    private static GuildRow RequireLed(Caller caller, string guildId) =>
        RequireLeader(caller, Require(caller, guildId));

    private static GuildRow RequireLeader(Caller caller, GuildRow guild) =>
        guild.LeaderId == caller.PlayerId ? guild : throw Refusal.Forbidden("Only the guild's leader may do that.");

    /// <summary>
    /// The enum member's name is the text that goes out, so renaming a member changes the answer.
    /// </summary>
    private static Refusal Conflict(ErrorCode code) => Refusal.Conflict(code.ToString());

    private static string NameOf(string? name) => RequestBody.Name(name, "A guild's name", MAX_NAME_LENGTH);

    /// <summary>
    /// Blank text is stored as the empty string and skips RequestBody.Name.
    /// </summary>
    private static string TextOf(string? text) =>
        string.IsNullOrWhiteSpace(text) ? "" : RequestBody.Name(text, "A guild's text", MAX_TEXT_LENGTH);

    /// <summary>
    /// Zero is allowed and bars nobody, since Obstacle counts each player as at least level 1.
    /// </summary>
    private static int LevelOf(int level) => level >= 0 ? level : throw Refusal.BadRequest("The level is negative.");
}
