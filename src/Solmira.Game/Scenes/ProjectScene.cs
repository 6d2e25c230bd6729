using Corvane.Models;
using Solmira.Game.Accounts;
using Solmira.Game.Core.Animation;
using Solmira.Game.Core.Audio;
using Solmira.Game.Platform;
using Solmira.Game.Platform.Analytics;
using Solmira.Game.Services;
using Solmira.Game.Services.Analytics;
using Solmira.Game.Services.HelpDesk;
using Solmira.Game.Services.Logging;
using Solmira.Game.Services.Memory;
using Solmira.Game.Startup.Content;
using Veldran.Helpshift;

namespace Solmira.Game.Scenes;

/// <summary>The services and objects that last for the whole run.</summary>
internal static class ProjectScene
{
    public static void Compose(Scene project, GameOptions options)
    {
        project.Container.BindInstance(options);
        project.Container.BindInstance(LoadingGroups.Settings(options));
        project.Install(
            new PlatformInstaller(),
            new DebuggerInstaller(),
            new AnalyticsModuleInstaller(new AnalyticsSettings(new DeltaDNAConfiguration("solmira"))),
            new HelpshiftInstaller(
                new HelpshiftSettings("solmira", options.AddressOf(""), new Uri(options.AddressOf(HostPaths.HELP)))
            ),
            new MemoryModuleInstaller(),
            new SocialManagerInstaller(),
            new ServiceInstaller(),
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
            new AudioInstaller(),
            new AutoChessProjectInstaller()
        );
    }
}
