/*
 * Binds the settings service, its remote source and the converters that turn raw texts into
 * values. The factory finds a converter by its type at each first read of a key, so a type that is
 * not bound here makes OstrelSettings.Get throw once the key exists.
 */
using Solmira.Common.Platform.RemoteConfig;

namespace Solmira.Common.Core.Settings;

public sealed class LoadingSettingsModuleInstaller : ModuleInstaller<LoadingSettingsModuleInstaller>
{
    protected override void InstallBindings(Container container)
    {
        container.Bind<ISettingsValueConverterFactory, SettingsValueConverterFactory>();
        container.Bind<IOstrelSettings, OstrelSettings>();
        container.Bind<IRemoteConfig, HostedRemoteConfig>();
        container.Bind<ISettingsDatasource, FirebaseRemoteConfigDataSource>();
        BindConverter<SettingsIntValueConverter, int>(container);
        BindConverter<SettingsLongValueConverter, long>(container);
        BindConverter<SettingsFloatValueConverter, float>(container);
        BindConverter<SettingsDoubleValueConverter, double>(container);
        BindConverter<SettingsBoolValueConverter, bool>(container);
        BindConverter<SettingsStringValueConverter, string>(container);
        BindConverter<SettingsTimeSpanValueConverter, TimeSpan>(container);
        BindConverter<SettingsDurationValueConverter, Duration>(container);
    }

    /// <summary>
    /// Binds a second converter for List&lt;T&gt; that reads its pieces as T, so one call here
    /// supports both the type and lists of it.
    /// </summary>
    private static void BindConverter<TConverter, T>(Container container)
        where TConverter : SettingsValueConverter<T>
    {
        container.Bind<TConverter>();
        container.Bind<SettingsListValueConverter<T>>();
    }
}
