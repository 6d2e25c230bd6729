using Corvane.Runtime.Controllers;
using Modules.CorvaneSDK.Controllers;
using Solmira.Common.Accounts;

namespace Corvane.SDK;

/// <summary>
/// The current game's way to its backend, with a controller for each area. Every operation returns at once and later
/// runs one of its two callbacks on the game's thread, even when the scene that asked has ended.
/// </summary>
public static class CorvaneSDK
{
    public static PlayerController Player => Get<PlayerController>();
    public static SyncController SyncController => Get<SyncController>();
    public static PlayerPersistenceController PlayerPersistence => Get<PlayerPersistenceController>();
    public static SnapshotController SnapshotController => Get<SnapshotController>();
    public static AttributesController AttributesController => Get<AttributesController>();

    [Obsolete("Use AttributesController.")]
    public static PlayerAttributeController PlayerAttribute => Get<PlayerAttributeController>();
    public static ApiMatchController ApiMatchController => Get<ApiMatchController>();
    public static TimeController TimeController => Get<TimeController>();
    public static HealthCheckController HealthCheckController => Get<HealthCheckController>();
    public static DevicesController DevicesController => Get<DevicesController>();
    public static SocialMediasController SocialMediasController => Get<SocialMediasController>();
    public static PurchasesController PurchasesController => Get<PurchasesController>();
    public static EventController EventController => Get<EventController>();
    public static EventPlayerController EventPlayerController => Get<EventPlayerController>();
    public static LeaderboardsController LeaderboardsController => Get<LeaderboardsController>();
    public static GuildsController GuildsController => Get<GuildsController>();
    public static MessagesController MessagesController => Get<MessagesController>();
    public static RegattaController RegattaController => Get<RegattaController>();
    public static RegattaGuildController RegattaGuildController => Get<RegattaGuildController>();
    public static RegattaGroupController RegattaGroupController => Get<RegattaGroupController>();
    public static LanguageFilterController LanguageFilterController => Get<LanguageFilterController>();

    public static CorvaneSDKSettings CorvaneSDKSettings
    {
        get => Get<Configuration>().Settings ?? throw new InvalidOperationException("No backend is configured.");
        set => Get<Configuration>().Settings = value;
    }

    private static T Get<T>()
        where T : class, new() => Solmira.Engine.Runtime.Current.Get<T>();

    private sealed class Configuration
    {
        public CorvaneSDKSettings? Settings { get; set; }
    }
}
