/*
 * Keeps two sets of settings: the active one, which Values serves, and a fetched one that waits in
 * memory. Fetch downloads, Take parses the answer into the waiting set, and Activate makes that
 * set the active one and stores it for the next run. New values therefore show only once Activate
 * follows a successful Fetch.
 */
using System.Net;
using Corvane.Http;
using Corvane.Models;
using Newtonsoft.Json;
using Solmira.Engine.Storage;

namespace Solmira.Common.Platform.RemoteConfig;

/// <summary>Takes the remote settings from the game's own server, and keeps them outside the player's preferences.</summary>
public sealed class HostedRemoteConfig(GameOptions options) : IRemoteConfig
{
    private const string STORE_KEY = "remote_config";

    private Fetched m_active = ReadStored();
    private Fetched? m_fetched;

    public IReadOnlyDictionary<string, string> Values => m_active.Values;

    public void CheckDependencies(Action<DependencyStatus> onChecked) => onChecked(DependencyStatus.Available);

    /// <summary>
    /// The age is that of the active set, so values fetched but not activated do not stop another
    /// download. Duration drops the sign: a clock set back two hours gives an age of two hours, not
    /// a negative one that would pass as fresh. With an expiry of one hour, 59 minutes ends at once
    /// and 60 minutes downloads.
    /// </summary>
    public void Fetch(TimeSpan cacheExpiry, Action<Exception?> onFinished)
    {
        // What another build fetched may lack settings that this one needs.
        if (m_active.Version == BuildInfo.Version && (Time.DeviceUtcNow - m_active.At).Duration() < cacheExpiry)
        {
            onFinished(null);
            return;
        }
        var address = new Uri(options.AddressOf(HostPaths.REMOTE_SETTINGS));
        var request = Defaults.WebRequestFactory.Create(new(address, HttpMethod.Get, null, Defaults.Timeout));
        WebRequestRunner.SendWebRequest(request, answered => onFinished(Take(answered)));
    }

    public void Activate()
    {
        // After a fetch that was skipped or failed there may be nothing waiting, and the active
        // set stays.
        if (m_fetched is null)
            return;
        (m_active, m_fetched) = (m_fetched, null);
        Preferences.Current.SetString(STORE_KEY, JsonConvert.SerializeObject(m_active));
    }

    private static Fetched ReadStored()
    {
        Fetched? stored = null;
        Log.Guard(() => stored = JsonConvert.DeserializeObject<Fetched>(Preferences.Current.GetString(STORE_KEY)));
        // Stored JSON may lack Values, which would then be null, so it is treated like an absent
        // store.
        return stored is { Values: not null } ? stored : new Fetched(default, [], "");
    }

    private Exception? Take(IWebRequest request)
    {
        using var finished = request;
        if (request.ResponseCode != (long)HttpStatusCode.OK)
            return new HttpRequestException($"Status {request.ResponseCode}. {request.ErrorMessage}");
        try
        {
            // A body of "null" counts as success with no settings. Malformed JSON throws before
            // the assignment, so a set already waiting survives.
            var values = JsonConvert.DeserializeObject<Dictionary<string, string>>(request.DownloadDataAsText);
            m_fetched = new Fetched(Time.DeviceUtcNow, values ?? [], BuildInfo.Version);
            return null;
        }
        catch (JsonException exception)
        {
            return exception;
        }
    }

    private sealed record Fetched(DateTime At, Dictionary<string, string> Values, string Version);
}
