namespace Corvane.Models.DTO;

/// <summary>A social account and, once the backend has looked it up, the player behind it.</summary>
public sealed record SocialMediaDTO
{
    public SocialMediaDTO() { }

    public SocialMediaDTO(string id, SocialMediaPlatform platform, string? playerId = null)
    {
        ArgumentException.ThrowIfNullOrWhiteSpace(id);
        (Id, Platform, PlayerId) = (id, platform, playerId);
    }

    public string Id { get; set; } = "";
    public SocialMediaPlatform Platform { get; set; }
    public string? PlayerId { get; set; }
}

/// <summary>The attributes of the player behind a social account.</summary>
public sealed record SocialMediaLeaderboardScoreDTO(
    string SocialId,
    SocialMediaPlatform SocialMediaPlatform,
    AttributeItem[] Attributes
);
