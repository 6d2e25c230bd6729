namespace Corvane.Models.Requests;

/// <summary>Asks what the backend knows about a build.</summary>
public static class GetMatch
{
    public sealed record Request([property: JsonIgnore] long BuildNumber) : CorvaneRequest<Response>
    {
        public const string END_POINT = "apimatch/{buildNumber}";
        protected override Route Route => Route.Get(END_POINT, BuildNumber);
    }

    public sealed record Response([property: JsonProperty("m_apiMatch")] ApiMatch? ApiMatch) : CorvaneResponse;
}

/// <summary>Reads the backend's clock, in UTC.</summary>
public static class GetTime
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "time";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_time")] DateTime Time) : CorvaneResponse;
}

/// <summary>Succeeds while the backend is up.</summary>
public static class HealthCheck
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "health";

        /// <summary>The same for those who ask without a client.</summary>
        public const string PLAIN_END_POINT = "healthcheck";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}
