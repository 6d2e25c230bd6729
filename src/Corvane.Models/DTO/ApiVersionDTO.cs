namespace Corvane.Models.DTO;

/// <summary>The API version of a platform. Nothing calls this yet.</summary>
public sealed record ApiVersionDTO(string Platform, int Version);
