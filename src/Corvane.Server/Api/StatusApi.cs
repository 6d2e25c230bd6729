namespace Corvane.Server.Api;

/// <summary>What anyone may ask: the version match, the time and whether the server is up.</summary>
internal static class StatusApi
{
    public static void Map(ApiRoutes api)
    {
        api.Open<GetMatch.Request>((call, _) => Match(call));
        api.Open<GetTime.Request>((call, _) => new GetTime.Response(call.Now));
        api.Open<HealthCheck.Request>((_, _) => new HealthCheck.Response());
        api.Open<HealthCheck.Request>((_, _) => new HealthCheck.Response(), HealthCheck.Request.PLAIN_END_POINT);
    }

    private static GetMatch.Response Match(Call call)
    {
        if (!int.TryParse(call.Http.RouteValues["buildNumber"] as string, out var build) || build < 0)
            throw Refusal.BadRequest("The build number must be a whole number.");

        var options = call.Options;
        return new(
            new ApiMatch
            {
                BuildNumber = build,
                Platform = call.Http.Headers["platform"],
                Version = options.ApiVersion,
                ContentEnvironment = options.ContentEnvironment,
                IsStaging = options.IsStaging,
                UpdateRequired = options.UpdateRequired,
                DebuggerBuild = options.DebuggerBuild,
            }
        );
    }
}
