/*
 * Builds the chat's system lines as OnSendMessageSignal values. The methods choose a kind, a text
 * key and arguments, and Line packs these with a player id into JSON that becomes the content.
 * Firing the result sends it through ChatManager, while the description greeting is composed and
 * added there without being sent.
 */
namespace Solmira.Resort.Guilds.Chat;

/// <summary>The system lines of the chat, ready to be fired.</summary>
internal static class GuildNews
{
    public const string SYSTEM_MESSAGE = "system";
    public const string USER_MESSAGE = "user";

    public const string JOIN_MESSAGE = "join";
    public const string LEAVE_MESSAGE = "leave";
    public const string TRANSFER_MESSAGE = "transfer";
    public const string DESCRIPTION_MESSAGE = "description";
    public const string UPDATE_GUILD_NAME_MESSAGE = "updateGuildName";
    public const string UPDATE_GUILD_DESCRIPTION_MESSAGE = "updateGuildDescription";

    public static OnSendMessageSignal Joined(string playerId, string nickname) =>
        Line(playerId, JOIN_MESSAGE, "screen.guild.chat.join", nickname);

    public static OnSendMessageSignal Left(string playerId, string nickname) =>
        Line(playerId, LEAVE_MESSAGE, "screen.guild.chat.leave", nickname);

    /// <summary>
    /// The line is filed under the new leader's id, while the arguments name the local player first
    /// and the heir second.
    /// </summary>
    public static OnSendMessageSignal HandedOver(GuildMember heir) =>
        Line(heir.PlayerId, TRANSFER_MESSAGE, "screen.guild.chat.transfer", LocalPlayer.Nickname, heir.Nickname);

    public static OnSendMessageSignal Renamed(string name) =>
        Line(LocalPlayer.Id, UPDATE_GUILD_NAME_MESSAGE, "screen.guild.chat.update_guild_name", name);

    public static OnSendMessageSignal Redescribed(string description) =>
        Line(
            LocalPlayer.Id,
            UPDATE_GUILD_DESCRIPTION_MESSAGE,
            "screen.guild.chat.update_guild_description",
            description
        );

    /// <summary>Greets a new member, on their own device only.</summary>
    public static OnSendMessageSignal Description(string description) =>
        Line(LocalPlayer.Id, DESCRIPTION_MESSAGE, "", description);

    /// <summary>
    /// The signal's type is SYSTEM_MESSAGE whatever the kind, which is how ChatManager recognises
    /// guild news; the kind itself travels inside the JSON.
    /// </summary>
    private static OnSendMessageSignal Line(string playerId, string kind, string key, params string[] args) =>
        new(ChatSystemMessage.GetSystemMessageDataJson(playerId, args, kind, key), SYSTEM_MESSAGE);
}
