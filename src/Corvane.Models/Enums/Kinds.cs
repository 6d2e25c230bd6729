namespace Corvane.Models.Enums;

/// <summary>Where a social account lives.</summary>
public enum SocialMediaPlatform
{
    FACEBOOK = 1,
    APPLE_SIGN_IN = 2,
    APPLE_GAME_CENTER = 3,
    GOOGLE_PLAY_GAMES = 4,
}

/// <summary>The store's kind of product.</summary>
public enum PurchaseType
{
    CONSUMABLE,
    NON_CONSUMABLE,
    AUTO_RENEWED_SUBSCRIPTION,
    NON_RENEWING_SUBSCRIPTION,
}

/// <summary>What a copy of a save was taken for.</summary>
public enum SnapshotType
{
    MANUAL,
    RESET,
    MIGRATION,
}

/// <summary>Whether anyone may join a guild, or has to ask.</summary>
public enum GuildAccessPolicy
{
    PUBLIC,
    PRIVATE,
}
