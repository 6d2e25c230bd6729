namespace Solmira.Common.Core.Settings;

public interface ISettingsValueConverterFactory
{
    /// <summary>The converter for a type, or null if there is none.</summary>
    ISettingsValueConverter<T>? Create<T>();
}

/// <summary>Chooses among all bound converters; of two for one type the later counts.</summary>
public sealed class SettingsValueConverterFactory(List<ISettingsGenericValueConverter> converters)
    : ISettingsValueConverterFactory
{
    public ISettingsValueConverter<T>? Create<T>() =>
        (ISettingsValueConverter<T>?)converters.FindLast(converter => converter.ConvertType == typeof(T));
}
