using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Editing;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.Production.Factories;

/// <summary>
/// Shows on the map what a factory or workshop is doing: it works, or sleeps, and carries a balloon with an icon for
/// each kind of product that waits in it. While the building is worked on, these are pale and under a padlock.
/// </summary>
internal sealed class FactoryBalloon : Component, IWorkSign
{
    private const float SQUISH_SQUASH_DELAY = 2;
    private const string EDIT_SCREEN = "DragObject";

    private static readonly Look s_pale = new() { Grey = 0.8f, Glare = 0.35f };

    internal required BuildingView m_buildingView;
    internal required Node m_balloonCanvasGameObj;
    internal required Node m_factoryBalloonTransform;
    internal required StaysInView m_place;
    internal required Node m_padlock;

    [Inject]
    private readonly GameFactoryManager m_gameFactoryManager = null!;

    [Inject]
    private readonly GameFactoryService m_gameFactoryService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private ParticleEmitter? m_sleepingParticle;
    private Routine? m_work;

    public Guid FactoryID { get; private set; }
    public bool IsVisible => m_balloonCanvasGameObj.IsActiveSelf;
    public bool IsSleeping => m_sleepingParticle is { IsEmitting: true };

    public CellList<Image> Icons =>
        field ??= m_factoryBalloonTransform.AddComponent(new CellList<Image>(m_assetService.GetFactoryBalloonIcon()!));

    private BuildingBalloon? Notice => field ??= m_buildingView.Node.FindInChildren<BuildingBalloon>();

    private bool IsLifted => m_worldManager.CurrentSelected is { } lifted && lifted == m_buildingView.MovableObject;

    public static Node Template(BuildingView buildingView)
    {
        var pin = Kit.Stack(
                Kit.Row()
                    .Named("Products")
                    .On("resort/balloons/capsule")
                    .Solid()
                    .Gap(2)
                    .Padded(15, 13)
                    .Out(out var icons),
                Kit.Picture("resort/balloons/tip").Solid().Pinned(Anchor.Bottom, 0, 14),
                Kit.Icon("lock", 44).Solid().Pinned(Anchor.BottomRight, -12, 30).Out(out var padlock)
            )
            .Padded(new Edges(Bottom: 20));
        var content = Kit.Stack(pin.Drifting(0, 4, 1.2f));
        var place = new StaysInView(content);
        var balloon = Balloon.Holding(out var canvas, content).With(place);
        canvas.Node.SetActive(false);
        return new Node(nameof(FactoryBalloon))
            .Add(balloon)
            .With(
                new FactoryBalloon
                {
                    m_buildingView = buildingView,
                    m_balloonCanvasGameObj = canvas.Node,
                    m_factoryBalloonTransform = icons,
                    m_place = place,
                    m_padlock = padlock,
                }
            );
    }

    public void Restart(Guid factoryId)
    {
        FactoryID = factoryId;
        CheckJobStatus();
    }

    protected override void OnCreate()
    {
        Listen<OnScreenAfterShowSignal>(signal => HideIfLifted(signal.Screen));
        Listen<OnScreenRefreshedSignal>(signal => HideIfLifted(signal.Screen));
        Listen<OnScreenAfterHideSignal>(signal =>
        {
            if (HidesBalloons(signal.Screen))
                CheckJobStatus();
        });
        Listen<OnEndLoadingSignal>(CheckJobStatus);
        Listen<OnSpeedUpProductSignal>(OnProducerChanged);
        Listen<OnJobsLoadedSignal>(OnProducerChanged);
        Listen<OnCollectFactoryJobSignal>(OnProducerChanged);
        Listen<OnJobDoneAutomaticallySignal>(OnProducerChanged);
        Listen<OnRemoveFactoryProductSignal>(OnProducerChanged);
        Listen<OnCollectParallelFactoryProductSignal>(OnProducerChanged);
        Listen<OnAddFactoryJobSignal>(OnProducerChanged);
        Listen<OnBuildingClickedSignal>(signal =>
        {
            if (signal.Building == m_buildingView.Building && signal.Building.IsCountingDown && IsVisible)
                m_announcer.Say("floating_text.goods_wait");
        });
    }

    // It hangs above its own building's countdown or finished sign, which keep themselves in view.
    protected override void OnLateUpdate()
    {
        if (!IsVisible)
            return;
        var top = m_buildingView.UpgradeTimer?.Top ?? Notice?.Top;
        m_place.Enabled = top is null;
        if (top is { } place)
            (Node.Position, m_place.Node.LocalPosition) = (place, Vector2.Zero);
    }

    /// <summary>Not at once, but when there is news of the product: others than the lifted one stay to be seen.</summary>
    private static bool HidesBalloons(IUIScreen screen) => screen.Key is "Factory" or "Workshop" or EDIT_SCREEN;

    private void HideIfLifted(IUIScreen screen)
    {
        if (screen.Key != EDIT_SCREEN || !IsLifted)
            return;
        m_balloonCanvasGameObj.SetActive(false);
        m_sleepingParticle?.Stop();
        StopWorking();
    }

    private void OnProducerChanged(IProducerSignal signal)
    {
        if (signal.PlayerFactory.Guid == FactoryID)
            CheckJobStatus();
    }

    private void CheckJobStatus()
    {
        if (
            m_buildingView.Building is not { Level: >= 1 } building
            || m_gameFactoryManager.GetPlayerFactory(FactoryID) is not { } factory
        )
            return;
        var isParallel = m_gameFactoryManager.IsWorkShopData(
            m_gameFactoryManager.GetGameFactory(FactoryID).GameFactoryData
        );
        var isQuiet = m_screenManager.ScreensStack.Any(one => HidesBalloons(one) && one.IsShown());

        // The roof is looked for each time, since a building grows with its level.
        Node.Position = m_buildingView.Picture?.GetPoint("top") ?? m_buildingView.CenterBuildingView();
        m_place.Tether = m_buildingView.SpriteRenderer;
        Icons.Show(
            PicturesOf(m_gameFactoryService.GetWaitingProducts(factory, isParallel)),
            (icon, picture) => (icon.Sprite, icon.Look) = (picture, building.IsUpgrading ? s_pale : null)
        );
        m_padlock.SetActive(building.IsUpgrading);
        m_balloonCanvasGameObj.SetActive(!isQuiet && Icons.Shown.Any());

        var isWorking =
            m_gameFactoryManager.GetUncompletedJobs(factory).Count > 0
            && (isParallel || m_gameFactoryManager.CanJobStart(factory));
        CheckAnimation(isWorking && !building.IsUpgrading, maySnore: !isQuiet && !building.IsUpgrading && !IsVisible);
    }

    private IEnumerable<Sprite> PicturesOf(IEnumerable<ItemReward> products) =>
        products
            .DistinctBy(product => product.ItemId)
            .Select(product => m_assetService.GetItemSprite(m_itemManager.GetItem(product.ItemId)))
            .OfType<Sprite>();

    private void CheckAnimation(bool isWorking, bool maySnore)
    {
        if (isWorking || !maySnore)
            m_sleepingParticle?.Stop();
        else if (!IsSleeping)
            (m_sleepingParticle ??= Node.Spawn<ParticleEmitter>(m_assetService.GetSleepingParticle()!())).Play();

        if (isWorking)
        {
            m_work ??= StartRoutine(AnimationRoutine());
            return;
        }
        StopWorking();
        if (m_buildingView.Picture is { IsWorking: true })
            Pose(m_buildingView.BuildingViewAnimationController.IdleAnimation);
    }

    private void StopWorking()
    {
        m_work?.Stop();
        m_work = null;
    }

    private IEnumerator<Wait> AnimationRoutine()
    {
        Action animate = m_buildingView.BuildingViewAnimationController.Animate;
        while (true)
        {
            Pose(animate);
            yield return Wait.Seconds(SQUISH_SQUASH_DELAY);
        }
    }

    // Any clip would set a lifted building down.
    private void Pose(Action clip)
    {
        if (!IsLifted)
            clip();
    }
}

internal static class FactoryBalloonAssets
{
    private const string ICON = "Buildings/Shared/Prefabs/FacoryBalloonIcon.prefab";

    public static void Register(AssetCatalogue catalogue) =>
        catalogue.AddTemplate(AssetService.ROOT + ICON, () => Kit.Icon(out _, 62));

    extension(AssetService assets)
    {
        public Func<Node>? GetFactoryBalloonIcon() => assets.GetTemplate(ICON);
    }
}
