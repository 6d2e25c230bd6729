using Solmira.Game.Core.Animation;
using Solmira.Game.Core.Audio;
using Solmira.Game.Startup.Content;
using Solmira.Game.UI.Motion;

namespace Solmira.Game.Scenes;

/// <summary>The services and objects that last for the whole run.</summary>
internal static class ProjectScene
{
    public static void Compose(Scene project, GameOptions options)
    {
        project.Container.BindInstance(options);
        project.Container.BindInstance(LoadingGroups.Settings(options));
        project.Install(
            new SerializationModuleInstaller(),
            new I18NModuleInstaller(),
            new LoadingSettingsModuleInstaller(),
            new CacheModuleInstaller(),
            new ContentModuleInstaller(),
            new CorvaneAttributeInstaller(),
            new CurrencyModuleInstaller(),
            new TimeModuleInstaller(),
            new TimeScaleModuleInstaller(),
            new ItemModuleInstaller(),
            new SpineModuleInstaller(),
            new ShakeMotionInstaller(),
            new AssetModuleInstaller(),
            new AudioInstaller()
        );
    }
}
