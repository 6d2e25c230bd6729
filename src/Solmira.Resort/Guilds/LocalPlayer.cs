using Corvane.SDK;

namespace Solmira.Resort.Guilds;

/// <summary>The player as the backend, and so their guild, knows them.</summary>
internal static class LocalPlayer
{
    public static string Id => CorvaneSDK.Player.Player?.PlayerId ?? "";

    /// <summary>Empty until one has been chosen.</summary>
    public static string Nickname => CorvaneSDK.Player.Player?.Nickname ?? "";
}
