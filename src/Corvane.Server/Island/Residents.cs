using Corvane.Server.Content;
using Corvane.Server.Storage;

namespace Corvane.Server.Island;

/// <summary>A character of the game who has an account, but no device by which anybody could sign in to it.</summary>
/// <param name="Number">Makes the account's id, so it never changes.</param>
/// <param name="Resort">The save that visitors see, by its name in config/resorts.</param>
internal sealed record Resident(int Number, string Nickname, int Level, int ResortLevel, int AvatarId, string? Resort)
{
    /// <summary>A player's id is a random GUID, which never has this version.</summary>
    private const string ID_PREFIX = "00000000-0000-0000-0000-";

    public string Id => IdOf(Number);

    public static string IdOf(int number) => $"{ID_PREFIX}{number:D12}";

    public static bool Is(string? playerId) => playerId?.StartsWith(ID_PREFIX, StringComparison.Ordinal) ?? false;
}

/// <summary>The cast that keeps a lone player company: the same people in contests, among friends and in guilds.</summary>
internal sealed class Residents(ContentFolder content, ServerOptions options)
{
    private const string LIKES_AMOUNT = "likes_amount";

    /// <summary>What their profiles count, for each unit of the square of their level.</summary>
    private static readonly (string Name, double Rate)[] s_counters =
    [
        ("deals_made_tp", 1.3),
        ("cargo_ship_sent", 0.2),
        ("products_produced", 7.1),
        ("quests_completed", 0.15),
        (LIKES_AMOUNT, 0.4),
    ];

    /// <summary>Empty on a server that leaves them out.</summary>
    public IReadOnlyList<Resident> All { get; } =
        options.HasResidents ? content.ReadList<Resident>("config/residents.json") : [];

    /// <param name="more">Sets people of the same level apart.</param>
    public static IEnumerable<(string Name, int Amount)> Counters(int level, int more) =>
        s_counters.Select(counter => (counter.Name, (int)(counter.Rate * (level * level + more))));

    public Resident? Find(string? playerId) => All.FirstOrDefault(resident => resident.Id == playerId);

    public string? AvatarKeyOf(Resident resident) =>
        Array.Find(content.ReadList<Avatar>("data/profileavatar.json"), avatar => avatar.Id == resident.AvatarId)?.Key;

    /// <summary>Brings their accounts into line with the content.</summary>
    public void Settle(Tables tables)
    {
        var now = options.Clock.GetUtcNow().UtcDateTime;
        foreach (var resident in All)
        {
            tables.Players.Settle(resident.Id, resident.Nickname, now);
            tables.Social.Link(ResidentSocialIds.Of(resident.Number), SocialMediaPlatform.FACEBOOK, resident.Id);
            tables.Attributes.Set(resident.Id, "current_level", resident.Level);
            tables.Attributes.Set(resident.Id, "current_resort_level", resident.ResortLevel);
            tables.Attributes.Set(resident.Id, "avatar_id", resident.AvatarId);

            foreach (var (name, amount) in Counters(resident.Level, resident.Number))
            {
                // Players add to the likes, which only begin here.
                var given = name == LIKES_AMOUNT ? tables.Attributes.Find(resident.Id, name, now)?.Value ?? 0 : 0;
                if (given < amount)
                    tables.Attributes.Set(resident.Id, name, amount + given);
            }
        }
    }

    private sealed record Avatar(int Id, string Key);
}
