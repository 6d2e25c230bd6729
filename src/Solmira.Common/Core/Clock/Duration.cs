/*
 * Holds a length of time as one double of seconds, from which the other units are computed, and
 * stores it in JSON as a bare number. The JSON does not name the unit, so the converter that reads
 * must be given the same unit as the one that wrote. Both directions switch on the same enum, and
 * a value without an arm of its own counts as seconds.
 */
using Newtonsoft.Json;

namespace Solmira.Common.Core.Clock;

/// <summary>A length of time, which may be negative or fractional.</summary>
public sealed record Duration
{
    /// <summary>
    /// The parts add up, so hours: 1 with seconds: 30 gives 3630.
    /// </summary>
    public Duration(double days = 0, double hours = 0, double seconds = 0, double milliseconds = 0) =>
        Seconds = days * 24 * 3600 + hours * 3600 + seconds + milliseconds / 1000;

    public double Seconds { get; }
    public double Days => Hours / 24;
    public double Hours => Seconds / 3600;
    public double Milliseconds => Seconds * 1000;

    public static Duration Of(double amount, DurationJsonConverterType unit) =>
        unit switch
        {
            DurationJsonConverterType.Days => new Duration(days: amount),
            DurationJsonConverterType.Hours => new Duration(hours: amount),
            DurationJsonConverterType.Milliseconds => new Duration(milliseconds: amount),
            _ => new Duration(seconds: amount),
        };

    public Duration Add(Duration duration) => new(seconds: Seconds + duration.Seconds);

    public Duration Subtract(Duration duration) => new(seconds: Seconds - duration.Seconds);
}

public enum DurationJsonConverterType
{
    Days = 1,
    Hours = 2,
    Seconds = 3,
    Milliseconds = 4,
}

/// <summary>Stores a duration as a number of the given unit. Whatever is not a number reads as 0.</summary>
public sealed class DurationJsonConverter(DurationJsonConverterType unit) : JsonConverter<Duration>
{
    /// <summary>
    /// Null is written as JSON null, which ReadJson turns into a zero length rather than back into
    /// null.
    /// </summary>
    public override void WriteJson(JsonWriter writer, Duration? value, JsonSerializer serializer) =>
        writer.WriteValue(
            unit switch
            {
                DurationJsonConverterType.Days => value?.Days,
                DurationJsonConverterType.Hours => value?.Hours,
                DurationJsonConverterType.Milliseconds => value?.Milliseconds,
                _ => value?.Seconds,
            }
        );

    public override Duration ReadJson(JsonReader reader, Type type, Duration? old, bool hasOld, JsonSerializer _)
    {
        var amount = reader.TokenType is JsonToken.Integer or JsonToken.Float ? Convert.ToDouble(reader.Value) : 0;
        // If the token opens an object or array, this moves the reader to its end, so that parsing
        // goes on after it; on a plain value it does nothing.
        reader.Skip();
        return Duration.Of(amount, unit);
    }
}
