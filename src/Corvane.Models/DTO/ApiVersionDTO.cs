namespace Corvane.Models.DTO;

/// <summary>The API version of a platform.</summary>
public sealed record ApiVersionDTO(string Platform, int Version);
