/*
 * Describes the calls that read, register, remove and migrate a player's devices. Each static
 * class pairs a Request, which picks the verb and path, with the Response named in its base type.
 * Reading and removing share one path template and differ only in the verb, while registering and
 * migrating are PUTs to fixed paths.
 */
namespace Corvane.Models.Requests;

/// <summary>Reads one of the account's devices.</summary>
public static class GetDevice
{
    public sealed record Request(string DeviceId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "devices/{deviceId}";
        protected override Route Route => Route.Get(END_POINT, DeviceId);
    }

    public sealed record Response(PlayerDevice Device) : CorvaneResponse;
}

/// <summary>Registers this device to a player.</summary>
public static class UpdateDevice
{
    /// <summary>
    /// Names only the player; the device to register is not a member of this record.
    /// </summary>
    public sealed record Request(string PlayerId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "devices";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response(PlayerDevice Device) : CorvaneResponse;
}

/// <summary>Takes a device off the account.</summary>
public static class RemoveDevice
{
    public sealed record Request(string DeviceId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "devices/{deviceId}";
        protected override Route Route => Route.Delete(END_POINT, DeviceId);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Moves a device to the account that owns a social id.</summary>
public static class MigrateAccountWithSocialId
{
    /// <summary>
    /// None of these four values appears in the route, which has neither placeholders nor a query.
    /// </summary>
    public sealed record Request(string DeviceId, string SocialId, SocialMediaPlatform Platform, bool OverrideAccount)
        : CorvaneRequest<Response>
    {
        public const string END_POINT = "devices/migrate";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response(PlayerDevice Device) : CorvaneResponse;
}
