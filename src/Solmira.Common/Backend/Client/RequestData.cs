using System.Text;
using Corvane.Http;

namespace Corvane.SDK.Internal;

/// <summary>One entry of the request history; <paramref name="Time"/> is in seconds of game time.</summary>
public sealed record RequestData(
    float Time,
    string Url,
    string Method,
    Dictionary<string, List<string>> Headers,
    string Body
)
{
    /// <summary>The history gets uploaded and passed around, so the device's id is masked wherever it occurs.</summary>
    internal static RequestData Of(IWebRequest request) =>
        new(
            (float)Solmira.Engine.Time.Now,
            DeviceIdentity.Mask(request.Uri.AbsoluteUri),
            request.Method.ToString(),
            request
                .GetRequestHeaders()
                .ToDictionary(header => header.Key, header => header.Value.ConvertAll(DeviceIdentity.Mask)),
            DeviceIdentity.Mask(Encoding.UTF8.GetString(request.RawData))
        );
}
