namespace Corvane.Models.DTO;

/// <summary>
/// An operator's sign-in. Not a record, whose text form would show the password. Nothing calls this yet.
/// </summary>
public sealed class AuthDTO
{
    public string? Email { get; set; }
    public string? Password { get; set; }
}

/// <summary>A role to create or change. Nothing calls this yet.</summary>
public sealed record RoleDTO(int Id, string Name, List<int> PermissionIds);
