namespace Solmira.Common.Services.Analytics;

/// <summary>
/// A signal that a scene's listener sends on as an event. Each public property is a parameter, named by its
/// <c>[JsonProperty]</c>; that is why the event's name is a field.
/// </summary>
public abstract class AnalyticsSignal(string eventName)
{
    public string EventName = eventName;

    public virtual void SetEventName(string name) => EventName = name;
}
