/*
 * Registers a factory that builds the analytics manager with a Firebase and a DeltaDNA adapter,
 * both given the same player identifier.
 */
using Solmira.Common.Platform.Analytics;

namespace Solmira.Common.Services.Analytics;

public sealed record AnalyticsSettings(DeltaDNAConfiguration DeltaDNAConfiguration);

/// <summary>Binds the manager. The services start when it is first asked for.</summary>
public sealed class AnalyticsModuleInstaller(AnalyticsSettings settings) : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<AnalyticsManager>().From(GetAnalyticsManager);

    private AnalyticsManager GetAnalyticsManager(Container container)
    {
        var id = FennickPlayerPrefs.GetPlayerUniqueIdentifier();
        // The order here is the order in which adapters start and receive events; the container
        // supplies the service arguments that are not listed.
        return new AnalyticsManager(
            container.Create<FirebaseAnalyticsAdapter>(id),
            container.Create<DeltaDNAAnalyticsAdapter>(settings.DeltaDNAConfiguration, id, BuildInfo.Version)
        );
    }
}
