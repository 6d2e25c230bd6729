namespace Solmira.Common.Services.Analytics;

/// <summary>The player's answer to the request for advertising tracking.</summary>
public sealed record OnIDFAResponse(string Response);

/// <summary>Stands for the request for advertising tracking. A desktop has none, so it is settled at once.</summary>
public sealed class IDFARequester : Component
{
    public bool IdfaResolved { get; private set; }

    protected override void OnStart()
    {
        Node.SetActive(false);
        IdfaResolved = true;
    }
}
