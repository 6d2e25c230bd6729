/*
 * Sends a single request without arguments and leaves the reading of its outcome to the caller's
 * callbacks.
 */
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>Whether the backend is up.</summary>
public sealed class HealthCheckController
{
    public void HealthCheck(Action<HealthCheck.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new HealthCheck.Request(), onSuccess, onFailure);
}
