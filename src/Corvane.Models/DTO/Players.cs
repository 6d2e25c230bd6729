namespace Corvane.Models.DTO;

/// <summary>Another player's public data.</summary>
public sealed record PlayerDTO : Player
{
    public PlayerDTO() { }

    public PlayerDTO(Player player)
        : base(player) { }

    public List<AttributeItem> Attributes { get; set; } = [];
    public Guild? Guild { get; set; }
}

/// <summary>The name under which a player is shown.</summary>
public sealed record PlayerNicknameDTO(string PlayerId, string? Nickname);

/// <summary>A row of the operators' player list. Nothing calls this yet.</summary>
public sealed record PlayerListingDTO(
    string PlayerId,
    string? Nickname,
    DateTime CreationDate,
    bool IsHacker,
    string? Language,
    double TotalSpent,
    List<string> Devices
);

/// <summary>A row of the operators' list of accounts to delete. Nothing calls this yet.</summary>
public sealed record PlayerDeleteRequestListingDTO(string PlayerId, DateTime PlayerCreationDate, DateTime CreationDate);
