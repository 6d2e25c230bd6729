namespace Solmira.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

public sealed record LogEntry(LogLevel Level, string Message, Exception? Exception = null)
{
    public override string ToString() => $"{Level}: {Exception?.ToString() ?? Message}";
}

/// <summary>The log of the current game. Other threads reach it through <see cref="Runtime.Post"/>.</summary>
public static class Log
{
    public static void Info(string message) => Runtime.Current.Write(new LogEntry(LogLevel.Info, message));

    public static void Warning(string message) => Runtime.Current.Write(new LogEntry(LogLevel.Warning, message));

    public static void Error(string message) => Runtime.Current.Write(new LogEntry(LogLevel.Error, message));

    public static void Exception(Exception exception) =>
        Runtime.Current.Write(new LogEntry(LogLevel.Error, exception.Message, exception));

    /// <summary>Runs a callback and logs what it throws, so that the frame goes on.</summary>
    public static void Guard(Action callback) => Guard(callback, static action => action());

    /// <inheritdoc cref="Guard(Action)"/>
    public static void Guard<T>(T state, Action<T> callback)
    {
        try
        {
            callback(state);
        }
        catch (Exception exception)
        {
            Exception(exception);
        }
    }
}
