namespace Corvane.Models.Requests.Roles;

/// <summary>Creates an operator role. Nothing calls this yet.</summary>
public static class CreateRole
{
    public sealed record Request(RoleDTO Role) : CorvaneRequest<Response>
    {
        public const string END_POINT = "roles";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response(RoleResponse Role) : CorvaneResponse;
}

/// <summary>Changes an operator role. Nothing calls this yet.</summary>
public static class UpdateRole
{
    public sealed record Request(RoleDTO Role) : CorvaneRequest<Response>
    {
        public const string END_POINT = "roles";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response(string RoleId) : CorvaneResponse;
}

/// <summary>Creates a permission. Nothing calls this yet.</summary>
public static class CreatePermission
{
    public sealed record Request(Permission Permission) : CorvaneRequest<Response>
    {
        public const string END_POINT = "permissions";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response(Permission Permission) : CorvaneResponse;
}
