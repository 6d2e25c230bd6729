/*
 * Writes the help desk's callbacks to the log; HelpshiftManager registers an instance when it
 * installs the SDK.
 */
using Solmira.Common.Platform.HelpDesk;

namespace Veldran.Helpshift;

/// <summary>Logs what the help desk reports.</summary>
public sealed class HelpshiftEventsListener : IHelpshiftEventsListener
{
    public void HandleHelpshiftEvent(string eventName, IReadOnlyDictionary<string, object>? eventData)
    {
        // Missing event data falls back to an empty sequence and so is logged as empty text.
        var data = string.Concat(eventData?.Select(entry => $"{entry.Key}:{entry.Value}") ?? []);
        Log.Info($"[HelpshiftEventsListener:HandleHelpshiftEvent]:Helpshift - event_{eventName} {data}");
    }

    public void AuthenticationFailedForUser(AuthenticationFailureReason reason) =>
        Log.Info(
            $"[HelpshiftEventsListener:AuthenticationFailedForUser]:Helpshift - Authentication Failed for reason {reason}"
        );
}
