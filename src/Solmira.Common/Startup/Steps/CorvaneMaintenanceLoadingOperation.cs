/*
 * Requests a maintenance file from the address in the "cdn" argument, which must be set before,
 * and lets the status decide. Load sends the request and waits; OnAnswer turns the answer into
 * success or failure. Both failure texts are read from fields that start as a connection error,
 * and only a maintenance notice replaces them.
 */
using System.Net;
using Corvane.Http;
using Newtonsoft.Json.Linq;

namespace Solmira.Common.Startup.Steps;

/// <summary>Fails with the content host's maintenance notice while there is one. The host answers 403 when there is none.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class CorvaneMaintenanceLoadingOperation : LoadingOperation
{
    private const string FILE = "/server-maintenance.json";
    private const string TITLE_MAINTENENCE = "title";
    private const string MESSAGE_MAINTENECE = "message";
    private const string TAG = $"[{nameof(CorvaneMaintenanceLoadingOperation)}]: ";

    private static readonly TimeSpan s_responseTimeout = TimeSpan.FromSeconds(20);

    private string m_title = "Connection Failed";
    private string m_description =
        "Failed to connect to the server. Please check your internet connection and try again. "
        + "If the error persists, contact support.";

    public override float Progress => 1;
    public override string DisplayMessage => "Checking maintenance status...";
    public override string FailTitle => m_title;
    public override string FailDescription => m_description;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        // Joined as plain text. The slash comes from FILE, so a "cdn" that ends in one would give
        // two.
        var address = new Uri(args.GetString("cdn") + FILE);
        Report($"Maintenance url set to '{address}'.");
        // Stays open across the wait below and is disposed when the iterator ends or is itself
        // disposed.
        using var request = Defaults.WebRequestFactory.Create(new(address, HttpMethod.Get, null, s_responseTimeout));
        Report("Start request to maintenance.");
        yield return Wait.For(request.Send());
        Report("Finished request to maintenance. Now proceeding with process the request.");
        // A request with an error never gets to the status check, so it keeps the connection
        // texts.
        if (request.HasError)
        {
            Report($"Maintenance request failed due to exception '{request.ErrorMessage}'.");
            Fail(request.ErrorMessage);
        }
        else
            OnAnswer(request.ResponseCode, request.DownloadDataAsText);
    }

    private static void Report(string stage) => Log.Info(TAG + stage);

    private void OnAnswer(long status, string body)
    {
        switch ((HttpStatusCode)status)
        {
            // Only 403 counts as no maintenance. A 404 falls to the default case and fails the
            // step.
            case HttpStatusCode.Forbidden:
                Report("Successfully finished the maintenance request. No maintenance file was found on server.");
                Succeed();
                break;
            case HttpStatusCode.OK:
                Report(
                    "Maintenance request ended up with status code of 200. This mean that a maintenance file was "
                        + $"found on server. The content of the file is '{body}'."
                );
                // Both texts are replaced before Fail, so whoever reads them on failure gets the
                // notice. A missing key gives an empty text: {"title": "Back soon"} leaves the
                // description empty. A body that is not a JSON object throws here, before either
                // field changes.
                var notice = JObject.Parse(body);
                (m_title, m_description) = ($"{notice[TITLE_MAINTENENCE]}", $"{notice[MESSAGE_MAINTENECE]}");
                Fail(TAG + m_description);
                break;
            default:
                Report($"Maintenance request failed with status code of '{status}' and message '{body}'.");
                Fail(
                    $"GET request status code expected to be 200 but was '{status}' and have the following message '{body}'."
                );
                break;
        }
    }
}
