using Corvane.Models.DTO;
using Corvane.Models.Enums;

namespace Solmira.Resort.Guilds;

/// <summary>Something has happened between the player and a guild.</summary>
internal abstract record GuildSignal(string ID, string Name, int Size, string GuildType, int RequiredLevel)
{
    protected GuildSignal(Guild guild, int size)
        : this(guild.Id, guild.Name, size, TypeOf(guild.AccessPolicy), guild.MinLevel) { }

    protected GuildSignal(GuildDTO guild, int size)
        : this(guild.Id!, guild.Name, size, TypeOf(guild.AccessPolicy), guild.MinLevel) { }

    private static string TypeOf(GuildAccessPolicy policy) => policy.ToString().ToLowerInvariant();
}

internal sealed record OnJoinGuildSignal : GuildSignal
{
    public OnJoinGuildSignal(Guild guild)
        : base(guild, guild.MemberCount) { }

    public OnJoinGuildSignal(GuildDTO guild, int size)
        : base(guild, size) { }

    /// <summary>Whether the chat is to say so.</summary>
    public bool FireSignal { get; init; } = true;
}

internal sealed record OnCreateGuildSignal(Guild Guild) : GuildSignal(Guild, 1);

internal sealed record OnRequestToJoinGuildSignal(Guild Guild) : GuildSignal(Guild, Guild.MemberCount);

/// <summary>The player has left, or has expelled somebody.</summary>
internal sealed record OnLeaveGuildSignal(Guild Guild) : GuildSignal(Guild, Guild.MemberCount - 1);

/// <summary>The last member is about to leave.</summary>
internal sealed record OnDeleteGuildSignal(Guild Guild) : GuildSignal(Guild, 0);

/// <summary><see cref="IGuildManager.PlayerGuild"/> has been built anew.</summary>
internal sealed record OnFetchGuildSignal;

internal sealed record OnSetNotificationStateByTypeSignal(GuildScreenTabType GuildScreenTabType, bool State);

internal sealed record OnSearchGuildsDoneSignal(bool IsSuccess);

internal enum GuildScreenTabType
{
    CREATE,
    GUILD_INFO,
    SEARCH,
    CHAT,
}
