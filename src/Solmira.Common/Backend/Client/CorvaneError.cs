using Corvane.Runtime;

/// <summary>Why a backend operation failed.</summary>
public sealed class CorvaneError
{
    public CorvaneError() { }

    public CorvaneError(string message) => Message = message;

    /// <summary>The backend's reason, or the text of a local failure; may be empty.</summary>
    public string Message { get; set; } = "";
    public string? RawBody { get; set; }

    /// <summary>The full name of the response type that was expected.</summary>
    public string? Action { get; set; }
    public CorvaneErrorCode CorvaneErrorCode { get; set; }

    /// <summary>
    /// Whether the backend was out of reach, as against refusing or failing. A proxy may then answer in its place, but has no
    /// message for the game.
    /// </summary>
    public bool IsConnectionError =>
        this
            is { CorvaneErrorCode: CorvaneErrorCode.CONNECTION_ERROR or CorvaneErrorCode.LOCAL_INTERNET_ERROR }
                or { CorvaneErrorCode: CorvaneErrorCode.CRITICAL_ERROR, Message: "" };
}
