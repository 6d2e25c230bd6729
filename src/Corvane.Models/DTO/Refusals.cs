namespace Corvane.Models.DTO;

/// <summary>Refuses a save because another device saved later, and sums up that save.</summary>
public sealed record DeviceMightBeOutdatedError(Player? Player, AttributeItem[]? Attributes)
{
    public ErrorCode ErrorCode { get; set; } = ErrorCode.OUTDATED_DEVICE;
}

/// <summary>Refuses a social link because another account owns it, and sums up that account.</summary>
public sealed record ConnectMediaDuplicatedSocialIdError(Player? Player, AttributeItem[]? Attributes)
{
    public ErrorCode ErrorCode { get; set; } = ErrorCode.DUPLICATE_SOCIAL_ID;
}
