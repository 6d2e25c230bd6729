/*
 * Unbinds both JSON interfaces before binding them, so that these implementations replace whatever
 * the container held for them.
 */
namespace Solmira.Common.Core.Json;

public sealed class SerializationModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Unbind<IJsonNetConverter>();
        container.Unbind<IJsonConvertSettingsProvider>();
        container.Bind<IJsonNetConverter, JsonNetConverter>();
        container.Bind<IJsonConvertSettingsProvider, JsonConvertSettingsProvider>();
    }
}
