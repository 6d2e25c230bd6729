/*
 * Takes a snapshot of a tutorial's current step for analytics. The values are read once, in the
 * constructor, so the signal has to be created while the index and stopwatch still belong to the
 * step being reported.
 */
using Newtonsoft.Json;
using Solmira.Common.Services.Analytics;

namespace Solmira.Common.Tutorial;

/// <summary>A tutorial's step begins, or has been completed.</summary>
internal sealed class TutorialAnalyticsSignal(Tutorial tutorial, TutorialAnalyticsSignal.TutorialStepTrigger trigger)
    : AnalyticsSignal("tutorialEvent")
{
    public enum TutorialStepTrigger
    {
        Start,
        Completed,
    }

    [JsonProperty("tutorialName")]
    public string TutorialName { get; } = tutorial.TutorialName;

    [JsonProperty("actionName")]
    public string Trigger { get; } = trigger.ToString();

    [JsonProperty("stepName")]
    public string StepName { get; } = tutorial.CurrentStepName;

    /// <summary>
    /// Counts from 1, so index 0 of 5 steps is sent as 1 of 5.
    /// </summary>
    [JsonProperty("stepIndex")]
    public int StepIndex { get; } = tutorial.CurrentStepIndex + 1;

    [JsonProperty("stepsCount")]
    public int StepsCount { get; } = tutorial.TutorialTotalSteps;

    [JsonProperty("stepTimeElapsed")]
    public float TimeElapsed { get; } = tutorial.StepTimeElapsed;
}
