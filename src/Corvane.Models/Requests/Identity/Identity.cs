namespace Corvane.Models.Requests.Identity;

/// <summary>Lists the operator roles. Nothing calls this yet.</summary>
public static class GetAllRoles
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "roles";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response(List<RoleResponse> Roles) : CorvaneResponse;
}

/// <summary>Deletes an operator role. Nothing calls this yet.</summary>
public static class DeleteRole
{
    public sealed record Request(int RoleId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "roles/{roleId}";
        protected override Route Route => Route.Delete(END_POINT, RoleId);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Lists the permissions. Nothing calls this yet.</summary>
public static class GetAllPermissions
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "permissions";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response(List<Permission> Permissions) : CorvaneResponse;
}

/// <summary>Deletes a permission. Nothing calls this yet.</summary>
public static class DeletePermission
{
    public sealed record Request(int PermissionId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "permissions/{permissionId}";
        protected override Route Route => Route.Delete(END_POINT, PermissionId);
    }

    public sealed record Response : CorvaneResponse;
}
