/*
 * Hands out reusable event objects and adds the parameters that sends have in common. An event is
 * looked up in a cache by class and name, filled by the caller, passed to the manager and emptied
 * there, so a caller must not hold on to one after sending it. The cache and the experiment groups
 * live in objects obtained from the current runtime, not in static fields. Send and
 * SendEventByReflection put the default parameters first and the caller's own after them.
 */
using System.Reflection;
using Newtonsoft.Json;

namespace Solmira.Common.Services.Analytics;

/// <summary>Builds the game's analytics events. This file holds what all of them share.</summary>
public static partial class AnalyticsExtensions
{
    private static readonly string s_engineVersion = typeof(Runtime).Assembly.GetName().Version!.ToString(3);

    public static string GameDataAB
    {
        get => Groups.GameDataAB;
        set => Groups.GameDataAB = value;
    }

    public static string LocalizationAB
    {
        get => Groups.LocalizationAB;
        set => Groups.LocalizationAB = value;
    }

    public static string FirebaseABGroup
    {
        get => Groups.FirebaseABGroup;
        set => Groups.FirebaseABGroup = value;
    }

    /// <summary>
    /// Looked up on each access, so the values read and written belong to whichever runtime is
    /// current.
    /// </summary>
    private static ABGroups Groups => Runtime.Current.Get<ABGroups>();

    private static string PlatformName =>
        OperatingSystem.IsWindows() ? "Windows"
        : OperatingSystem.IsMacOS() ? "macOS"
        : "Linux";

    public static BaseEvent UseBaseEvent(string name) => Use(name, static name => new BaseEvent(name));

    public static DeltaDNAEvent UseDeltaDNAEvent(string name) => Use(name, static name => new DeltaDNAEvent(name));

    public static FirebaseEvent UseFirebaseEvent(string name) => Use(name, static name => new FirebaseEvent(name));

    public static FacebookEvent UseFacebookEvent(string name) => Use(name, static name => new FacebookEvent(name));

    /// <summary>The event of that name for each class that marks a service; other classes are skipped.</summary>
    public static List<BaseEvent> UseBaseEventByTypes(string name, IEnumerable<Type> types) =>
        [.. types.Select(type => UseMarkedEvent(name, type)).OfType<BaseEvent>()];

    /// <summary>
    /// Appends without looking for existing entries, so a second call on the same event before it
    /// is sent would repeat each default.
    /// </summary>
    public static void AddDefaultParameters(this BaseEvent analyticsEvent) =>
        analyticsEvent.Parameters.AddRange(DefaultParameters());

    /// <summary>Sends a signal's public properties, in the order of their declaration, under their JSON names.</summary>
    public static void SendEventByReflection<T>(this IAnalyticsManager manager, T signal)
        where T : AnalyticsSignal =>
        manager.Send(
            signal.EventName,
            [
                .. from property in signal.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance)
                let name = property.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName ?? property.Name
                select new Parameter(name, property.GetValue(signal)),
            ]
        );

    /// <summary>
    /// Runs lazily: the groups are read while the caller enumerates. A group that is empty is left
    /// out altogether, so no blank value is sent.
    /// </summary>
    internal static IEnumerable<Parameter> DefaultParameters()
    {
        yield return new("clientVersion", BuildInfo.Version);
        yield return new("platform", PlatformName);
        yield return new("sdkVersion", s_engineVersion);
        if (!string.IsNullOrEmpty(GameDataAB))
            yield return new("gameDataABGroup", GameDataAB);
        if (!string.IsNullOrEmpty(LocalizationAB))
            yield return new("localizationABGroup", LocalizationAB);
        if (!string.IsNullOrEmpty(FirebaseABGroup))
            yield return new("firebaseABGroup", FirebaseABGroup);
    }

    internal static void Send(this IAnalyticsManager manager, string name, params ReadOnlySpan<Parameter> parameters)
    {
        var analyticsEvent = UseBaseEvent(name);
        analyticsEvent.AddDefaultParameters();
        analyticsEvent.Parameters.AddRange(parameters);
        // T is inferred as BaseEvent, the class under which AnalyticsManager lists its adapters;
        // that call also empties the shared event.
        manager.SendEvent(analyticsEvent);
    }

    /// <summary>
    /// Compares exact classes, so BaseEvent itself gives null, and UseBaseEventByTypes then drops
    /// it through OfType.
    /// </summary>
    private static BaseEvent? UseMarkedEvent(string name, Type type) =>
        type == typeof(DeltaDNAEvent) ? UseDeltaDNAEvent(name)
        : type == typeof(FirebaseEvent) ? UseFirebaseEvent(name)
        : type == typeof(FacebookEvent) ? UseFacebookEvent(name)
        : null;

    /// <summary>
    /// The class is part of the key, so a BaseEvent and a FirebaseEvent both named "login" are two
    /// objects. That also makes the cast hold, since an entry under typeof(T) was made by a create
    /// that returns T. An event that was filled but not sent comes back with its parameters still
    /// in it.
    /// </summary>
    private static T Use<T>(string name, Func<string, T> create)
        where T : BaseEvent
    {
        var events = Runtime.Current.Get<EventCache>().Events;
        if (!events.TryGetValue((typeof(T), name), out var known))
            events[(typeof(T), name)] = known = create(name);
        return (T)known;
    }

    /// <summary>The experiments that the player takes part in; empty for none.</summary>
    private sealed class ABGroups
    {
        public string GameDataAB { get; set; } = "";
        public string LocalizationAB { get; set; } = "";
        public string FirebaseABGroup { get; set; } = "";
    }

    private sealed class EventCache
    {
        public Dictionary<(Type Class, string Name), BaseEvent> Events { get; } = [];
    }
}
