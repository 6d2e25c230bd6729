using Corvane.Models;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.Accounts;
using Solmira.Common.Core.Animation;
using Solmira.Common.Core.Audio;
using Solmira.Common.Debugging;
using Solmira.Common.Platform;
using Solmira.Common.Platform.Analytics;
using Solmira.Common.Services;
using Solmira.Common.Services.Analytics;
using Solmira.Common.Services.HelpDesk;
using Solmira.Common.Services.Logging;
using Solmira.Common.Services.Memory;
using Solmira.Common.Startup.Content;
using Solmira.Game.Cheats;
using Solmira.Resort.Friends;
using Solmira.Resort.Shop.Ads;
using Veldran.Helpshift;

namespace Solmira.Game.Scenes;

/// <summary>The services and objects that last for the whole run.</summary>
internal static class ProjectScene
{
    public static void Compose(Scene project, GameOptions options)
    {
        project.Container.BindInstance(options);
        project.Container.BindInstance(LoadingGroups.Settings(options));
        project.Add(DebugPanel.Template());
        project.Container.BindComponent<DebugPanel>();
        project.Container.Bind<SROptions>().Eager();
        project.Install(
            new PlatformInstaller(),
            new DebuggerInstaller(),
            new AnalyticsModuleInstaller(new AnalyticsSettings(new DeltaDNAConfiguration("solmira"))),
            new AdsModuleInstaller(),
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
            new AutoChessProjectInstaller(),
            new FriendModeModuleInstaller()
        );
    }
}
