using Corvane.Models.Entities;
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>Asks what the backend knows about this build, and keeps the answer.</summary>
public sealed class ApiMatchController
{
    public ApiMatch? ApiVersion { get; set; }

    public void GetMatchByBuildNumber(
        long buildNumber,
        Action<GetMatch.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new GetMatch.Request(buildNumber),
            onSuccess.After(response => ApiVersion = response?.ApiMatch),
            onFailure
        );
}
