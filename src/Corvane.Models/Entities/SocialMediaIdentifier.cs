/*
 * Ties a social account to a player and converts that link to the form sent over the wire.
 */
namespace Corvane.Models.Entities;

/// <summary>The link between a social account and a player.</summary>
public sealed class SocialMediaIdentifier(string id, SocialMediaPlatform platform, string playerId)
{
    public string Id { get; set; } = id;
    public SocialMediaPlatform Platform { get; set; } = platform;
    public DateTime CreationDate { get; set; } = DateTime.UtcNow;
    public string PlayerId { get; set; } = playerId;

    [JsonIgnore]
    public Player? Player { get; set; }

    /// <summary>
    /// The DTO gets the id, platform and player id; CreationDate and Player are left behind.
    /// </summary>
    public static explicit operator SocialMediaDTO(SocialMediaIdentifier link) =>
        new(link.Id, link.Platform, link.PlayerId);

    public void ChangePlayer(string value)
    {
        // Throws before the assignment, so a rejected value leaves the old owner in place.
        ArgumentException.ThrowIfNullOrWhiteSpace(value);
        PlayerId = value;
    }
}
