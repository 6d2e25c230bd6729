using Solmira.Resort.Buildings.Views;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.World.Balloons;
using Solmira.Resort.World.Editing;

namespace Solmira.Resort.Production.Factories;

/// <summary>
/// Shows on the map what a factory or workshop is doing: it works, or sleeps, and carries a balloon with an icon for
/// each kind of product that waits in it.
/// </summary>
internal sealed class FactoryBalloon : Component
{
    private const float SQUISH_SQUASH_DELAY = 2;

    internal required Node m_balloonCanvasGameObj;
    internal required Node m_factoryBalloonTransform;

    [Inject]
    private readonly GameFactoryManager m_gameFactoryManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    private BuildingView m_buildingView = null!;
    private Routine? m_work;

    public Guid FactoryID { get; private set; }
    public bool IsVisible => m_balloonCanvasGameObj.IsActiveSelf;
    public bool IsWorking => m_work is not null;
    public bool IsSleeping => SleepingParticle.IsEmitting;

    public CellList<Image> Icons =>
        field ??= m_factoryBalloonTransform.AddComponent(new CellList<Image>(m_assetService.GetFactoryBalloonIcon()!));

    private ParticleEmitter SleepingParticle =>
        field ??= Node.Spawn<ParticleEmitter>(m_assetService.GetSleepingParticle()!());

    private bool IsLifted => m_worldManager.CurrentSelected is { } lifted && lifted == m_buildingView.MovableObject;

    public static Node Template()
    {
        var pin = Kit.Stack(
                Kit.Row().Named("Products").On("resort/balloons/capsule").Solid().Gap(2).Padded(15, 13).Out(out var icons),
                Kit.Picture("resort/balloons/tip").Pinned(Anchor.Bottom, 0, 14)
            )
            .Padded(new Edges(Bottom: 20));
        var balloon = Balloon.Holding(out var canvas, Kit.Stack(pin.Drifting(0, 4, 1.2f)));
        canvas.Node.SetActive(false);
        return new Node(nameof(FactoryBalloon))
            .Add(balloon)
            .With(new FactoryBalloon { m_balloonCanvasGameObj = canvas.Node, m_factoryBalloonTransform = icons });
    }

    public void Initialize(BuildingView buildingView)
    {
        (m_buildingView, FactoryID) = (buildingView, buildingView.Building!.Id);
        SleepingParticle.Stop();
    }

    public void Restart(Guid factoryId)
    {
        FactoryID = factoryId;
        CheckJobStatus();
    }

    public void SetVisibility(bool show) => m_balloonCanvasGameObj.SetActive(show);

    protected override void OnCreate()
    {
        Listen<OnScreenAfterShowSignal>(signal => OnScreenChanged(signal.Screen));
        Listen<OnScreenAfterHideSignal>(signal => OnScreenChanged(signal.Screen));
        Listen<OnEndLoadingSignal>(CheckJobStatus);
        Listen<OnSpeedUpProductSignal>(signal => CheckJobStatus(signal.PlayerFactory));
        Listen<OnJobsLoadedSignal>(signal => CheckJobStatus(signal.PlayerFactory));
        Listen<OnCollectFactoryJobSignal>(signal => CheckJobStatus(signal.PlayerFactory));
        Listen<OnJobDoneAutomaticallySignal>(signal => CheckJobStatus(signal.PlayerFactory));
        Listen<OnRemoveFactoryProductSignal>(signal => CheckJobStatus(signal.PlayerFactory));
        Listen<OnCollectParallelFactoryProductSignal>(signal => CheckJobStatus(signal.PlayerFactory));
        Listen<OnAddFactoryJobSignal>(signal => CheckJobStatus(signal.PlayerFactory));
    }

    private static bool HidesBalloons(IUIScreen screen) => screen.Key is "Factory" or "Workshop" or "DragObject";

    private void OnScreenChanged(IUIScreen screen)
    {
        if (HidesBalloons(screen))
            CheckJobStatus();
    }

    private void CheckJobStatus(IPlayerFactory? changed)
    {
        if (changed?.Guid == FactoryID)
            CheckJobStatus();
    }

    private void CheckJobStatus()
    {
        if (
            m_buildingView.Building is not { Level: >= 1 } building
            || m_gameFactoryManager.GetPlayerFactory(FactoryID) is not { } factory
        )
            return;
        var isParallel = m_gameFactoryManager.IsWorkShopData(m_gameFactoryManager.GetGameFactory(FactoryID).GameFactoryData);
        var isQuiet = building.IsUpgrading || m_screenManager.ScreensStack.Any(one => HidesBalloons(one) && one.IsShown());

        // The roof is looked for each time, since a building grows with its level.
        Node.Position = m_buildingView.Picture?.GetPoint("top") ?? m_buildingView.CenterBuildingView();
        Icons.Show(PicturesOf(WaitingProducts(factory, isParallel)), (icon, picture) => icon.Sprite = picture);
        SetVisibility(!isQuiet && Icons.Shown.Any());

        var isWorking =
            m_gameFactoryManager.GetUncompletedJobs(factory).Count > 0
            && (isParallel || m_gameFactoryManager.CanJobStart(factory));
        CheckAnimation(isWorking && !building.IsUpgrading, maySnore: !isQuiet && !IsVisible);
    }

    private IEnumerable<ItemReward?> WaitingProducts(IPlayerFactory factory, bool isParallel) =>
        isParallel
            ? m_gameFactoryManager
                .GetWorkshopCompletedJobs(factory)
                .Select(item => (factory.Jobs.FirstOrDefault(job => job.Id == item.JobId) ?? item.Job)?.GetItemReward())
            : m_gameFactoryManager.GetFactoryCompletedJobs(factory);

    private IEnumerable<Sprite> PicturesOf(IEnumerable<ItemReward?> products) =>
        products
            .OfType<ItemReward>()
            .DistinctBy(product => product.ItemId)
            .Select(product => m_assetService.GetItemSprite(m_itemManager.GetItem(product.ItemId)))
            .OfType<Sprite>();

    private void CheckAnimation(bool isWorking, bool maySnore)
    {
        if (isWorking || !maySnore)
            SleepingParticle.Stop();
        else if (!IsSleeping)
            SleepingParticle.Play();

        if (isWorking)
            m_work ??= StartRoutine(AnimationRoutine());
        else if (m_work is not null)
        {
            m_work.Stop();
            m_work = null;
            Pose(m_buildingView.BuildingViewAnimationController.IdleAnimation);
        }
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
