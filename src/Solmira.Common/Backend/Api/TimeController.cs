using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>The backend's clock.</summary>
public sealed class TimeController
{
    public void GetTime(Action<GetTime.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new GetTime.Request(), onSuccess, onFailure);
}
