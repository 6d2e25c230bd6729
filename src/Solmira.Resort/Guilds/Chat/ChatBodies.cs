using Newtonsoft.Json;

namespace Solmira.Resort.Guilds.Chat;

/// <summary>What a player has typed. The members of an unreadable body are null.</summary>
internal sealed class ChatUserMessage(string content)
{
    private readonly UserMessageData? m_data = ChatJson.Read<UserMessageData>(content, "");

    public string? Nickname => m_data?.Nickname;
    public string? Message => m_data?.Message;

    public static string GetUserMessageDataJson(string nickname, string message) =>
        ChatJson.Write(new UserMessageData(nickname, message));

    private sealed record UserMessageData(
        [property: JsonProperty("nickname")] string? Nickname,
        [property: JsonProperty("message")] string? Message
    );
}

/// <summary>News of the guild, which each reader's game puts into words. The members of an unreadable body are null.</summary>
internal sealed class ChatSystemMessage(string content)
{
    private readonly SystemMessageData? m_data = ChatJson.Read<SystemMessageData>(
        content,
        "[ChatSystemMessage][GetSystemMessageData] "
    );

    /// <summary>Whom the line is about.</summary>
    public string? PlayerId => m_data?.PlayerId;
    public string?[]? Args => m_data?.Args;
    public string? MessageType => m_data?.MessageType;

    /// <summary>Empty when the arguments are all there is to say.</summary>
    public string? LocalizationKey => m_data?.LocalizationKey;

    public static string GetSystemMessageDataJson(
        string playerId,
        string[] args,
        string messageType,
        string localizationKey
    ) => ChatJson.Write(new SystemMessageData(playerId, args, messageType, localizationKey));

    private sealed record SystemMessageData(
        [property: JsonProperty("playerId")] string? PlayerId,
        [property: JsonProperty("args")] string?[]? Args,
        [property: JsonProperty("messageType")] string? MessageType,
        [property: JsonProperty("localizationKey")] string? LocalizationKey
    );
}

/// <summary>Bodies come from other players, so unlike a save they have no say in which types are made.</summary>
file static class ChatJson
{
    private static readonly JsonSerializerSettings s_plain = new()
    {
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
        DateParseHandling = DateParseHandling.None,
    };

    public static string Write(object body) => JsonConvert.SerializeObject(body, s_plain);

    public static T? Read<T>(string? content, string logPrefix)
        where T : class
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(content ?? "", s_plain);
        }
        catch (JsonException exception)
        {
            Log.Error(logPrefix + exception.Message);
            return null;
        }
    }
}
