namespace Corvane.Models.Requests;

/// <summary>Reads one operator role. Nothing calls this yet.</summary>
public static class GetRole
{
    public sealed record Request(int RoleId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "roles/{roleId}";
        protected override Route Route => Route.Get(END_POINT, RoleId);
    }

    public sealed record Response(RoleResponse Role) : CorvaneResponse;
}
