/*
 * Defines the signals that report loading progress. LoadSceneAnalyticsListener receives them and
 * sends their properties by reflection, so adding, renaming or reordering a public property here
 * changes the event itself.
 */
using Newtonsoft.Json;
using static Solmira.Common.Services.Analytics.AnalyticsExtensions;

namespace Solmira.Common.Services.Analytics;

/// <summary>A loading step begins, or has succeeded.</summary>
public sealed class LoadingStepAnalyticsSignal(
    LoadingStepAnalyticsSignal.LoadingStepStatus status,
    string scene,
    string step,
    float seconds,
    int index
) : AnalyticsSignal(EVENT_LOADING_STEP)
{
    public enum LoadingStepStatus
    {
        Start,
        Completed,
    }

    /// <summary>
    /// Sent as text, "Start" or "Completed", so renaming an enum member changes the reported value.
    /// The enum itself would be left out by the Firebase adapter, which has no case for it.
    /// </summary>
    [JsonProperty(PARAMETER_ACTION_NAME)]
    public string Status => status.ToString();

    [JsonProperty(PARAMETER_LOADING_GROUP)]
    public string GameScene => scene;

    [JsonProperty(PARAMETER_LOADING_STEP)]
    public string LoadingStep => step;

    [JsonProperty(PARAMETER_LOADING_STEP_NUMBER)]
    public int LoadingStepNumber => index;

    [JsonProperty("duration")]
    public float Duration => seconds;
}

/// <summary>All steps of a loading group have succeeded.</summary>
public sealed class LoadingCompleteAnalyticsSignal(float duration, string scene)
    : AnalyticsSignal(EVENT_COMPLETED_LOAD_GAME)
{
    [JsonProperty("duration")]
    public float Duration => duration;

    /// <summary>
    /// Uses the same parameter name as the step signal, so both can be matched by group.
    /// </summary>
    [JsonProperty(PARAMETER_LOADING_GROUP)]
    public string GameScene => scene;
}
