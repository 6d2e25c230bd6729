/*
 * Turns moments of start-up, device state and play into analytics events. Each extension method
 * picks an event name, wraps its arguments in parameters and makes one call to the manager's Send;
 * no state is kept between calls. The names, whether constants or literals in the calls, are part
 * of the data sent, so changing one changes what the receiver has to look for.
 */
namespace Solmira.Common.Services.Analytics;

// The events of start-up and of the device.
public static partial class AnalyticsExtensions
{
    public const string EVENT_COMPLETED_LOAD_GAME = "loadingComplete";
    public const string EVENT_LOADING_STEP = "loadingStep";
    public const string EVENT_LOW_MEMORY = "lowMemoryEvent";
    public const string EVENT_IDFA_INFO = "idfaInfo";
    public const string EVENT_QUALITY_INFO = "qualityInfo";
    public const string EVENT_SCREEN_VIEW = "screenView";
    public const string EVENT_ERROR_BUILDINGS_STORAGE = "errorBuildingsStorage";
    public const string EVENT_MATCH_START = "matchStart";

    /// <summary>
    /// What it carries depends on the event: "Started" or "Completed" for a loading step, the
    /// response text for the IDFA event.
    /// </summary>
    public const string PARAMETER_ACTION_NAME = "actionName";
    public const string PARAMETER_PLAYER_LEVEL = "userLevel";
    /// <summary>
    /// Shared by the events for the finished load, a loading step and a screen view, so a new name
    /// would change all three.
    /// </summary>
    public const string PARAMETER_STEP_DURATION = "durationFloat";
    public const string PARAMETER_LOADING_GROUP = "gameScene";
    /// <summary>
    /// The same text as EVENT_LOADING_STEP, but this names a parameter inside that event. Either
    /// can change without the other.
    /// </summary>
    public const string PARAMETER_LOADING_STEP = "loadingStep";
    public const string PARAMETER_LOADING_STEP_NUMBER = "loadingStepNumber";

    public const string ACTION_NAME_DEVICE_TIER_ONE = "low";
    public const string ACTION_NAME_DEVICE_TIER_TWO = "medium";
    public const string ACTION_NAME_DEVICE_TIER_THREE = "high";

    extension(IAnalyticsManager manager)
    {
        public void SendLoadGameCompletedEvent(float elapsedTimeInSeconds) =>
            manager.Send(EVENT_COMPLETED_LOAD_GAME, new Parameter(PARAMETER_STEP_DURATION, elapsedTimeInSeconds));

        // The duration also decides the state: 2.5 goes out as "Completed", while 0 or less goes
        // out as "Started". A caller announces the start of a step by passing 0.
        public void SendLoadingStepCompletedEvent(string step, int index, string group, float elapsedTimeInSeconds) =>
            manager.Send(
                EVENT_LOADING_STEP,
                new(PARAMETER_ACTION_NAME, elapsedTimeInSeconds > 0 ? "Completed" : "Started"),
                new(PARAMETER_LOADING_STEP, step),
                new(PARAMETER_LOADING_STEP_NUMBER, index),
                new(PARAMETER_LOADING_GROUP, group),
                new(PARAMETER_STEP_DURATION, elapsedTimeInSeconds)
            );

        /// <summary>A negative level means that none is known yet, and is left out.</summary>
        public void SendLowMemoryEvent(int level, int usedMemory, int freeMemory, int totalMemory)
        {
            // The level must stay first, because the slice below drops exactly the first entry.
            // Level -1 sends the three memory figures alone; level 0 is a known level and sends
            // all four.
            ReadOnlySpan<Parameter> parameters =
            [
                new(PARAMETER_PLAYER_LEVEL, level),
                new("usedMemory", usedMemory),
                new("freeMemory", freeMemory),
                new("totalMemory", totalMemory),
            ];
            manager.Send(EVENT_LOW_MEMORY, level < 0 ? parameters[1..] : parameters);
        }

        public void SendIDFAInfoEvent(string response) =>
            manager.Send(EVENT_IDFA_INFO, new Parameter(PARAMETER_ACTION_NAME, response));

        // The cast cuts the fraction off, so 59.9 frames per second are sent as 59.
        public void SendOnSetFinalQuality(float currentFPS, int deviceTier) =>
            manager.Send(EVENT_QUALITY_INFO, new("fps", (int)currentFPS), new("deviceTier", TierName(deviceTier)));

        // Unlike in SendLowMemoryEvent, a negative level is sent as it is.
        public void SendScreenViewEvent(int level, string screenName, float elapsedTimeInSeconds) =>
            manager.Send(
                EVENT_SCREEN_VIEW,
                new(PARAMETER_PLAYER_LEVEL, level),
                new("screenName", screenName),
                new(PARAMETER_STEP_DURATION, elapsedTimeInSeconds)
            );

        // All five arguments are integers, so the compiler will not notice two that are swapped.
        // The counts are sent as given, with no check that they add up.
        public void SendErrorBuildingsInventoryEvent(
            int level,
            int buildingsInStorage,
            int buildingsTotal,
            int buildingsMoved,
            int buildingsInMap
        ) =>
            manager.Send(
                EVENT_ERROR_BUILDINGS_STORAGE,
                new(PARAMETER_PLAYER_LEVEL, level),
                new("buildingsStorage", buildingsInStorage),
                new("buildingsTotal", buildingsTotal),
                new("buildingsMoved", buildingsMoved),
                new("buildingsMap", buildingsInMap)
            );

        // The event is named for a match, though the method speaks of a stage. Five strings in a
        // row make the order of arguments matter here too.
        public void SendStageStartEvent(
            string matchID,
            string levelID,
            string levelName,
            string modeID,
            string modeName
        ) =>
            manager.Send(
                EVENT_MATCH_START,
                new("matchID", matchID),
                new("levelID", levelID),
                new("levelName", levelName),
                new("modeID", modeID),
                new("modeName", modeName)
            );
    }

    /// <summary>
    /// Tiers count from 1 for the weakest to 3 for the strongest. Any other number gives an empty
    /// name instead of an exception, so the quality event is still sent with its frame rate.
    /// </summary>
    private static string TierName(int deviceTier) =>
        deviceTier switch
        {
            1 => ACTION_NAME_DEVICE_TIER_ONE,
            2 => ACTION_NAME_DEVICE_TIER_TWO,
            3 => ACTION_NAME_DEVICE_TIER_THREE,
            _ => "",
        };
}
