using Corvane.Models;

namespace Corvane.SDK;

/// <summary>The backend's base address in each environment, without a closing slash. Start-up picks one.</summary>
/// <param name="StoreEndPoint">Where the debug tools upload logs.</param>
/// <param name="SpreadsheetHost">Where the word lists come from.</param>
/// <param name="ProbeAddress">
/// What is asked, after a request got no answer, to learn whether the device is online.
/// </param>
public sealed record CorvaneSDKSettings(
    string DevEndPoint,
    string LiveEndPoint,
    string StagingEndPoint,
    string StoreEndPoint,
    string SpreadsheetHost,
    Uri ProbeAddress
)
{
    /// <summary>One server for everything.</summary>
    public static CorvaneSDKSettings For(Uri server)
    {
        var address = server.AbsoluteUri.TrimEnd('/');
        return new(
            address,
            address,
            address,
            address + HostPaths.STORE,
            address,
            new Uri($"{address}/{Models.Requests.HealthCheck.Request.END_POINT}")
        );
    }
}
