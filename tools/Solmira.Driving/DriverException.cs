namespace Solmira.Driving;

/// <summary>A step could not be done, or the game logged an error.</summary>
public sealed class DriverException(string message) : Exception(message);
