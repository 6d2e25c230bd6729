namespace Corvane.Models.Entities;

/// <summary>
/// Something an operator may do; its name is one of <see cref="CorvanePermissions"/>. Nothing calls this yet.
/// </summary>
public sealed record Permission(int Id, string Name)
{
    [JsonIgnore]
    public List<RolePermission> RolePermissions { get; set; } = [];
}

/// <summary>A named set of permissions. Nothing calls this yet.</summary>
public sealed class Role
{
    public int Id { get; set; }
    public string Name { get; set; } = "";

    [JsonIgnore]
    public List<RolePermission>? RolePermissions { get; set; }

    [JsonIgnore]
    public List<User>? Users { get; set; }

    public RoleResponse ToResponseItem() => new(Id, Name, RolePermissions);
}

/// <summary>Grants a permission to a role. Nothing calls this yet.</summary>
public sealed class RolePermission
{
    public int RoleId { get; set; }
    public int PermissionId { get; set; }

    [JsonIgnore]
    public Role? Role { get; set; }

    [JsonIgnore]
    public Permission? Permission { get; set; }
}

/// <summary>What the backend answers about a role. Nothing calls this yet.</summary>
[method: JsonConstructor]
public sealed class RoleResponse(int id, string name, List<Permission>? permissions)
{
    public RoleResponse(int id, string name, List<RolePermission>? rolePermissions)
        : this(id, name, rolePermissions?.Select(link => link.Permission).OfType<Permission>().ToList()) { }

    public int Id { get; } = id;
    public string Name { get; } = name;
    public List<Permission> Permissions { get; } = [.. permissions ?? []];
}

/// <summary>An operator's account. No form of the password is ever written as JSON. Nothing calls this yet.</summary>
public sealed class User
{
    public int Id { get; set; }
    public string? Email { get; set; }
    public string? FirstName { get; set; }
    public string? LastName { get; set; }

    [JsonIgnore]
    public string? Password { get; set; }

    [JsonIgnore]
    public byte[]? PasswordHash { get; set; }

    [JsonIgnore]
    public byte[]? PasswordSalt { get; set; }
    public bool Deleted { get; set; }
    public string? Token { get; set; }
    public int RoleId { get; set; }
    public Role? Role { get; set; }

    public UserResponse ToResponseItem() => new(this);
}

/// <summary>What the backend answers about an operator. Nothing calls this yet.</summary>
public sealed class UserResponse(User user)
{
    public int Id { get; } = user.Id;
    public string? Email { get; } = user.Email;
    public string? FirstName { get; } = user.FirstName;
    public string? LastName { get; } = user.LastName;
    public bool Deleted { get; } = user.Deleted;
    public string? Token { get; } = user.Token;
    public RoleResponse? Role { get; } = user.Role?.ToResponseItem();
    public int RoleId { get; } = user.RoleId;
}
