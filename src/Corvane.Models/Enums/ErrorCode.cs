namespace Corvane.Models.Enums;

/// <summary>
/// Why the backend refused. Travels in an error's message, as the bare name or inside a refusal record.
/// </summary>
public enum ErrorCode
{
    IS_LOCAL_PERCISTENCE_OUTDATED = 1001,
    PLAYER_NOT_EXISTS = 1002,
    INVALID_LOCAL_DEVICE_CACHE = 1003,
    DUPLICATE_DEVICE = 1004,
    DUPLICATE_SOCIAL_ID = 1005,
    OUTDATED_DEVICE = 1006,
    PLAYER_JOINED_EVENT = 1007,
    PLAYER_NOT_IN_GUILD = 1008,
    PLAYER_HAS_GUILD = 1009,
    CANNOT_REMOVE_THE_LEADER = 1010,
}
