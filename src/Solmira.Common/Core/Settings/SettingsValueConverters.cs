/*
 * Turns the raw text of a setting into a typed value. The factory matches ConvertType against the
 * type asked for, then OstrelSettings calls Convert. Duration and list converters delegate to the
 * converter of another type, which must be bound too.
 */
using System.Globalization;

namespace Solmira.Common.Core.Settings;

/// <summary>
/// Has no type parameter, so that converters of different types fit in the factory's one list.
/// </summary>
public interface ISettingsGenericValueConverter
{
    Type ConvertType { get; }
}

/// <summary>Reads a setting's text as one type.</summary>
public interface ISettingsValueConverter<out T> : ISettingsGenericValueConverter
{
    T Convert(string value);
}

public abstract class SettingsValueConverter<T> : ISettingsValueConverter<T>
{
    public Type ConvertType => typeof(T);

    public abstract T Convert(string value);
}

/// <summary>Reads a type in its own invariant notation.</summary>
public abstract class SettingsParsedValueConverter<T> : SettingsValueConverter<T>
    where T : IParsable<T>
{
    /// <summary>
    /// Malformed text throws. The invariant culture keeps "1.5" the same number on every device.
    /// </summary>
    public override T Convert(string value) => T.Parse(value, CultureInfo.InvariantCulture);
}

public sealed class SettingsIntValueConverter : SettingsParsedValueConverter<int>;

public sealed class SettingsLongValueConverter : SettingsParsedValueConverter<long>;

public sealed class SettingsFloatValueConverter : SettingsParsedValueConverter<float>;

public sealed class SettingsDoubleValueConverter : SettingsParsedValueConverter<double>;

public sealed class SettingsStringValueConverter : SettingsParsedValueConverter<string>;

/// <summary>
/// Expects text such as "01:30:00"; a bare "90" means 90 days, not seconds.
/// </summary>
public sealed class SettingsTimeSpanValueConverter : SettingsParsedValueConverter<TimeSpan>;

public sealed class SettingsBoolValueConverter : SettingsValueConverter<bool>
{
    /// <summary>
    /// Never throws on malformed text: anything but "true" in some casing, "1" included, is false.
    /// </summary>
    public override bool Convert(string value) => value.Equals("true", StringComparison.OrdinalIgnoreCase);
}

/// <summary>Reads a number of seconds.</summary>
public sealed class SettingsDurationValueConverter(ISettingsValueConverter<double> doubleConverter)
    : SettingsValueConverter<Duration>
{
    public override Duration Convert(string value) => new(seconds: doubleConverter.Convert(value));
}

/// <summary>Reads "[a, b, c]". There is no quoting, and "[]" is one empty piece.</summary>
public sealed class SettingsListValueConverter<T>(ISettingsValueConverter<T> converter)
    : SettingsValueConverter<List<T>>
{
    /// <summary>
    /// Drops the first and last characters unchecked, so "[1, 2]" becomes "1, 2" and then 1 and 2.
    /// Text shorter than two characters throws, and "[]" throws for numbers but gives one empty
    /// string for strings.
    /// </summary>
    public override List<T> Convert(string value) =>
        [.. value[1..^1].Split(',').Select(piece => converter.Convert(piece.Trim(' ')))];
}
