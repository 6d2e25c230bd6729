namespace Solmira.Common.Services.Analytics;

public readonly record struct Parameter(string Name, object? Value);

public interface IEvent
{
    string Name { get; }
}

/// <summary>An analytics event. One object serves every send of its name: it is filled, sent and emptied.</summary>
public class BaseEvent(string name) : IEvent
{
    public string Name => name;
    public List<Parameter> Parameters { get; } = new(6);

    public void AddParameter(string name, object? value) => AddParameter(new Parameter(name, value));

    public void AddParameter(Parameter parameter) => Parameters.Add(parameter);

    public void ResetParameters() => Parameters.Clear();
}

// These mark an event for one service. No adapter is registered for them, so such an event goes nowhere.
public sealed class DeltaDNAEvent(string name) : BaseEvent(name);

public sealed class FirebaseEvent(string name) : BaseEvent(name);

public sealed class FacebookEvent(string name) : BaseEvent(name);
