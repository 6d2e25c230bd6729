namespace Corvane.Models.Requests;

/// <summary>
/// Links a social account; one that another player owns is refused with a
/// <see cref="ConnectMediaDuplicatedSocialIdError"/>.
/// </summary>
public static class ConnectMedia
{
    public sealed record Request(string Id, SocialMediaPlatform Platform) : CorvaneRequest<Response>
    {
        public const string END_POINT = "social-medias/connect";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Unlinks a social account.</summary>
public static class DisconnectSocialMedia
{
    public sealed record Request(string Id, SocialMediaPlatform Platform) : CorvaneRequest<Response>
    {
        public const string END_POINT = "social-medias/disconnect";
        protected override Route Route => Route.Delete(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Moves a social account to a player.</summary>
public static class MigrateSocialMedia
{
    public sealed record Request(string Id, SocialMediaPlatform Platform, string PlayerId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "social-medias/migrate";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Lists the player's linked accounts.</summary>
public static class GetPlayerSocialMedias
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "social-medias/players";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response(List<SocialMediaDTO> Medias) : CorvaneResponse;
}

/// <summary>Finds the players behind social accounts.</summary>
public static class GetPlayerIds
{
    public sealed record Request(SocialMediaDTO[] Identifiers) : CorvaneRequest<Response>
    {
        public const string END_POINT = "social-medias";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response(List<SocialMediaDTO> Identifiers) : CorvaneResponse;
}
