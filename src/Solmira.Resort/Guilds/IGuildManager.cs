using Corvane.Models.DTO;
using Corvane.Models.Enums;

namespace Solmira.Resort.Guilds;

/// <summary>The game's one way to the backend's guilds. It takes no price, and checks no level and no role.</summary>
internal interface IGuildManager
{
    /// <summary>Null until it has been loaded. During a visit it is the host's.</summary>
    Guild? PlayerGuild { get; }

    /// <summary>Empty without a guild.</summary>
    string PlayerGuildId { get; }
    DateTime JoinDate { get; }
    bool PlayerIsLeader { get; }
    bool IsFeatureUnlocked { get; }
    bool WasNewJoinRequest { get; set; }

    /// <summary>Whether <see cref="PlayerGuild"/> must be loaded again before it is shown.</summary>
    bool NeedUpdate { get; set; }

    /// <summary>Asks which guild the player is in, and brings the save into line with the answer.</summary>
    void PlayerIsMemberToGuild(Action<GuildDTO?>? onSuccess, Action? onError);

    /// <summary>Loads any guild with its people. It takes several requests, and each that fails calls <paramref name="onError"/>.</summary>
    void GetGuild(string guildId, Action<Guild>? onSuccess, Action? onError);

    void GetGuildsHub(
        Action<List<GuildHub>>? onSuccess,
        Action? onError,
        string filter,
        int levelFilter,
        int capacityFilter,
        int skip,
        int take
    );

    void CreateGuild(
        Action<string>? onSuccess,
        Action? onError,
        string name,
        string description,
        string visualIdentification,
        int minLevel,
        GuildAccessPolicy accessPolicy
    );

    void UpdateGuildName(Action? onSuccess, Action? onError, string id, string name);

    /// <summary>With <paramref name="fireSignal"/> the chat is told the description.</summary>
    void UpdateGuild(
        Action? onSuccess,
        Action? onError,
        string id,
        string description,
        string visualIdentification,
        int minLevel,
        GuildAccessPolicy accessPolicy,
        bool fireSignal
    );

    /// <summary>Joins a public guild, or asks to join a private one.</summary>
    void JoinGuild(Action? onSuccess, Action? onError, Guild guild);

    /// <summary>Leaves, or expels another. The chat is left after <paramref name="onSuccess"/>, which may so say farewell.</summary>
    void LeaveGuild(Action? onSuccess, Action? onError, string playerId);

    void TransferGuild(Action? onSuccess, Action? onError, string newLeaderPlayerId);

    void AcceptGuildJoinRequest(Action? onSuccess, Action? onError, Guild guild, string playerId);

    void DeclineGuildJoinRequest(Action? onError, Guild guild, string playerId);

    /// <summary>Forgets the guild on this device.</summary>
    void ResetPersistence();

    GuildMember? GetGuildMember(string playerId);

    /// <summary>Makes the visited player's guild <see cref="PlayerGuild"/>. One that is gone counts as none.</summary>
    void LoadFriendGuild(Action? onSuccess, Action? onError);
}
