using Solmira.Common.Tutorial;
using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.Shop.Ads;

/// <summary>Keeps the one balloon that offers a gift for an ad.</summary>
internal sealed class WorldADManager
{
    public const string PLACEMENT = "game_world_balloons";

    [Inject]
    private readonly AdvertiseScheduler m_scheduler = null!;

    [Inject]
    private readonly IBalloonPlaces m_places = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly Container m_container = null!;

    private WorldADView? m_balloon;

    public bool HasWorldAD { get; private set; }

    /// <summary>For testers: the balloon's ad counts as watched at once.</summary>
    public bool ForceWorldADSucces { get; set; }

    /// <summary>For testers: a popped balloon is back after <see cref="OverrideCooldownTime"/> seconds.</summary>
    public bool ShouldOverrideCooldown { get; set; }
    public int OverrideCooldownTime { get; set; }

    public void TryCreateAD()
    {
        m_scheduler.TryStopWorldADCountdown();
        m_scheduler.TryStopWorldADCleanUPCountdown();
        m_balloon ??= m_container.Instantiate<WorldADView>(m_assetService.GetADObject()!());
        m_balloon.Node.Position = GetPointAroundBuilding();
        m_balloon.Node.SetActive(true);
        HasWorldAD = true;
    }

    /// <param name="isCleanUP">The balloon was popped, and its ad not watched.</param>
    public void OnTileDeactivated(bool isCleanUP)
    {
        HasWorldAD = false;
        if (isCleanUP)
            m_scheduler.ResetWorldADCleanUPCountdown();
        else
            m_scheduler.ResetWorldADCountdown();
    }

    public Vector2 GetPointAroundBuilding() => m_places.TakeFreePoint();
}

internal sealed class WorldADView : Component
{
    internal required Button m_button;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    private WorldADScreenController Controller => field ??= new(Node, m_button.Node);

    public static Node Template()
    {
        var picture = Kit.Stack(
                Kit.Picture("resort/balloons/video"),
                Kit.Icon("resort/icons/film", 84).Pinned(Anchor.Top, 0, -78)
            )
            .Named("VideoBalloon");
        return Balloon
            .Holding(out _, Kit.Stack(Kit.Tappable(out var button, picture).Drifting(0, 12, 2)), order: 1)
            .With(new WorldADView { m_button = button });
    }

    protected override void OnCreate() => m_button.Clicked += OpenBubble;

    private void OpenBubble()
    {
        if (m_tutorialManager.HasActiveTutorial)
            return;
        var screen = m_screenManager.GetScreen<WorldADScreen>();
        screen.Hide();
        screen.Show(Controller);
    }
}

internal static class WorldADAssets
{
    private const string BALLOON = "Props/Prefabs/AD/AdsBallon.prefab";

    public static void Register(AssetCatalogue catalogue) =>
        catalogue.AddTemplate(AssetService.ROOT + BALLOON, WorldADView.Template);

    extension(AssetService assets)
    {
        public Func<Node>? GetADObject() => assets.GetTemplate(BALLOON);
    }
}
