using Corvane.Models.Requests.Regattas;
using static Corvane.SDK.Internal.CorvaneHttp;

/// <summary>The races between guilds.</summary>
public sealed class RegattaController
{
    public void GetRegattaById(
        int regattaId,
        Action<GetRegattaById.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetRegattaById.Request(regattaId), onSuccess, onFailure);

    public void GetLastRegatta(Action<GetLastRegatta.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new GetLastRegatta.Request(), onSuccess, onFailure);
}
