/*
 * Loads a guild in steps and publishes it when its parts are in. GetGuild turns the basic answer
 * into a Guild, adds the join requests if the player leads it, and then asks for attributes and
 * nicknames side by side. The Guild is filled in place by these answers, and the last one hands it
 * to the caller. If it is the player's own, it also replaces PlayerGuild and OnFetchGuildSignal is
 * fired. LoadFriendGuild takes a shorter way and stores the basic answer alone.
 */
using Corvane.Models.DTO;
using Corvane.Models.Entities;
using Corvane.Models.Requests;
using Corvane.Runtime;
using Corvane.SDK;
using Solmira.Resort.Economy.Avatars;

namespace Solmira.Resort.Guilds;

// A guild comes in pieces: itself, the requests to it, and its people's names and levels.
internal sealed partial class GuildManager
{
    private const string CURRENT_LEVEL = "current_level";
    private const string AVATAR_ID = "avatar_id";
    private const string CURRENT_RESORT_LEVEL = "current_resort_level";

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    [Inject]
    private readonly IFriendMode m_friendModeManager = null!;

    public void GetGuild(string guildId, Action<Guild>? onSuccess, Action? onError) =>
        Backend.GetInfo(
            guildId,
            answer =>
            {
                // If friend mode has begun by the time of the answer, the load ends here and
                // neither callback is called.
                if (m_friendModeManager.IsFriendMode)
                    return;
                var guild = ToGuild(answer);
                // Requests come before people, because FetchPeople asks for the attributes of
                // whoever is in the list by then, applicants included.
                if (PlayerIsLeader && guild.Id == PlayerGuildId)
                    FetchJoinRequests(guild, () => FetchPeople(guild, onSuccess, onError), onError);
                else
                    FetchPeople(guild, onSuccess, onError);
            },
            Failing(onError)
        );

    public void LoadFriendGuild(Action? onSuccess, Action? onError) =>
        Backend.GetInfo(
            PlayerGuildId,
            answer =>
            {
                PlayerGuild = ToGuild(answer);
                onSuccess?.Invoke();
            },
            error =>
            {
                // A validation error counts as success here, with PlayerGuild left as it was.
                if (error.CorvaneErrorCode == CorvaneErrorCode.VALIDATION_ERROR)
                    onSuccess?.Invoke();
                else
                    Failing(onError)(error);
            }
        );

    /// <summary>
    /// Members begin with an empty nickname and level 0, to be filled by FetchPeople; only their
    /// ids and the leader are known from this answer.
    /// </summary>
    private static Guild ToGuild(GetGuildInfo.Response info) =>
        new(
            info.Id,
            info.Name,
            info.Description ?? "",
            info.VisualIdentification ?? "",
            info.LeaderId,
            info.MinLevel,
            info.AccessPolicy,
            info.Members.ConvertAll(id => new GuildMember(id, "", 0, id == info.LeaderId, isRequest: false))
        );

    private void FetchJoinRequests(Guild guild, Action onSuccess, Action? onError) =>
        Backend.GetGuildJoinRequests(
            answer =>
            {
                NoteJoinRequests(guild, answer.JoinRequests);
                onSuccess();
            },
            Failing(onError),
            guild.Id
        );

    private void NoteJoinRequests(Guild guild, List<GuildJoinRequest> requests)
    {
        var ids = requests.ConvertAll(request => request.PlayerId);
        // Compared before the saved ids are overwritten below. With a and b saved, an answer of b
        // and c is new because of c, while an answer of a alone is not.
        WasNewJoinRequest = ids.Except(m_persistence.PlayersIdJoinRequests).Any();
        guild.AddMembersRequest(
            requests.Select(request => new GuildMember(request.PlayerId, request.Nickname ?? "", 0, false, true))
        );
        m_persistence.SetPlayerIdJoinRequest(ids);
        if (WasNewJoinRequest)
            m_signalBus.Fire(new OnSetNotificationStateByTypeSignal(GuildScreenTabType.GUILD_INFO, true));
    }

    private void FetchPeople(Guild guild, Action<Guild>? onSuccess, Action? onError)
    {
        // Two requests run at once and may answer in either order. If one fails, the count does
        // not reach zero: onError is called, and the guild is neither stored nor passed on.
        var awaited = 2;
        CorvaneSDK.AttributesController.GetManyAttributesByPlayers(
            answer =>
            {
                // Find gives null for a player who is not in the list, and Apply then changes
                // nothing.
                foreach (var attribute in answer.Attributes)
                    Apply(attribute, guild.Find(attribute.PlayerId ?? ""));
                CountAnswer();
            },
            Failing(onError),
            guild.GuildMembers.Select(entry => entry.PlayerId),
            [CURRENT_LEVEL, AVATAR_ID, CURRENT_RESORT_LEVEL]
        );
        // Leaves applicants out, since their nicknames came with the join requests.
        CorvaneSDK.Player.GetPlayersNickname(
            guild.GuildMembers.Where(entry => !entry.IsRequest).Select(entry => entry.PlayerId),
            answer =>
            {
                foreach (var (playerId, nickname) in answer.PlayersNicknameDto)
                    guild.Find(playerId)?.Nickname = nickname ?? "";
                CountAnswer();
            },
            Failing(onError)
        );

        void CountAnswer()
        {
            if (--awaited > 0)
                return;
            // Checked when the answers are in, so a guild the player has left meanwhile is not
            // stored. Someone else's guild goes to onSuccess only.
            if (guild.Id == PlayerGuildId)
            {
                PlayerGuild = guild;
                m_signalBus.Fire<OnFetchGuildSignal>();
                NeedUpdate = false;
            }
            onSuccess?.Invoke(guild);
        }
    }

    private void Apply(AttributeItem attribute, GuildMember? member)
    {
        var value = (int)attribute.Value;
        switch (attribute.Name)
        {
            case CURRENT_LEVEL:
                member?.PlayerLevel = value;
                break;
            // An id without a known avatar does not match this case, and AvatarKey keeps its
            // value.
            case AVATAR_ID when m_avatarManager.GetProfileDataById(value) is { } avatar:
                member?.AvatarKey = avatar.Key;
                break;
            case CURRENT_RESORT_LEVEL:
                member?.ResortLevel = value;
                break;
        }
    }
}
