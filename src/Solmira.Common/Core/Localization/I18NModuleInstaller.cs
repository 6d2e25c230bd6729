/*
 * Registers I18N under its concrete type, as it implements no interface.
 */
namespace Solmira.Common.Core.Localization;

public sealed class I18NModuleInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<I18N>();
}
