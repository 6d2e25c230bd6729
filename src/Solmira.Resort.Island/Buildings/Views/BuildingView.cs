using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Feedback;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Loading;
using Solmira.Resort.World.Neighborhoods.Locking;
using Solmira.Resort.World.Pointing;
using Solmira.Resort.World.Tiles;
using static Solmira.Resort.Buildings.Views.BuildingViewAnimationController;

namespace Solmira.Resort.Buildings.Views;

/// <summary>A building on the map: it shows the look of its state, and hands taps to its behaviour.</summary>
internal sealed partial class BuildingView
    : Component,
        IPointerDownReceiver,
        IPointerUpReceiver,
        ITileInstanceIdReceiver,
        ITileInstanceIdProvider,
        IOnLoadComplete,
        IOnFriendLoadComplete
{
    public const string BUILDING_READY_KEY = "play_ui_build_ready";
    private const float MIN_CLICK_TIME = 0.25f;
    private const float MAX_CLICK_DISTANCE = 3.6f;
    private const float USUAL_FRAME = 1 / 60f;

    /// <summary>Short enough for the finished building to land on its site before that has faded away.</summary>
    private const float LANDING_DELAY = 0.2f;

    private const string SMALL_BUILDING_KEY = "small";
    private const string MEDIUM_BUILDING_KEY = "medium";
    private const string LARGE_BUILDING_KEY = "large";

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly TavishInstantiator m_instantiator = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly ExplosionManager m_explosionManager = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly ItemDropService m_itemDropService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly Camera m_uiCamera = null!;

    [Inject]
    private readonly IsoTile m_isoTile = null!;

    [Inject]
    private readonly IWorkplaces m_workplaces = null!;

    [Inject]
    private readonly List<IBuildingExtras> m_extras = null!;

    [Inject]
    private readonly GrandOpening m_grandOpening = null!;

    private double m_pointerDownTimer = -1;
    private Vector2 m_pointerDownPosition;
    private bool m_needItemSignals;
    private bool m_isLoadComplete;
    private IWorkSign? m_workSign;

    /// <summary>Lets developers' labels follow buildings. Nothing calls this yet.</summary>
    public static bool IsDebugEnabled
    {
        get => Runtime.Current.Get<BuildingDebugSwitch>().IsOn;
        set => Runtime.Current.Get<BuildingDebugSwitch>().IsOn = value;
    }

    public Guid TileInstanceId { get; private set; }

    /// <summary>Null until the tile has given its id, and for a model that the table lacks.</summary>
    public IBuilding? Building { get; set; }

    public BuildingViewAnimationController BuildingViewAnimationController =>
        field ??= m_instantiator.Create<BuildingViewAnimationController>(this);

    /// <summary>Made when the building is first seen upgrading: most never are.</summary>
    public BuildingViewUpgradeTimer? UpgradeTimer { get; private set; }

    public IMovableObject? MovableObject => field ??= Node.Find<IMovableObject>();
    public IsoTile IsoTile => m_isoTile;
    public Int2 TileSize => m_isoTile.Size;
    public string ModelKey => m_isoTile.ModelKey;
    public bool IsMovable => m_isoTile.IsMovable;

    /// <summary>Whether it is finished, and stands grey until its materials are in storage.</summary>
    public bool IsUnpaid =>
        Building is { IsUpgradeComplete: true, IsLocked: true, IsBuying: true, CurrentUpgradeRequirements: { } cost }
        && !m_requirementService.CanConsumeCollection(cost);

    /// <summary>Whether edit mode's view of the bare grid hides it.</summary>
    public bool HideInGridMode { get; init; } = true;

    /// <summary>In the world; zero unless the look pins its timer and ribbon to a point.</summary>
    public Vector2 OverridenTimerPosition { get; private set; }
    public bool HasTimerPositionOverride => OverridenTimerPosition.LengthSquared() >= 1e-10f;

    /// <summary>The tree that a building's tile spawns.</summary>
    /// <param name="more">What else lies on its root, such as the component that lets it be moved.</param>
    public static Node Template(string modelKey, params ReadOnlySpan<Component> more)
    {
        var view = new BuildingView
        {
            m_rendererParent = new Node("Renderers"),
            m_signs = new CanvasGroup(),
            ConstructionFadeInDuration = 0.15f,
            ConstructionFadeDelayDuration = LANDING_DELAY,
            GiftDroppingAnimationDelay = LANDING_DELAY,
        };
        return new Node(modelKey)
            .With([view, .. more])
            .Add(view.m_rendererParent, new Node("Signs").With(view.m_signs).Add(TooltipBuilding.Template(view)));
    }

    public void SetTileInstanceId(Guid instanceId)
    {
        TileInstanceId = instanceId;
        if (m_buildingService.GetBuildingModel(ModelKey) is null)
            return;
        Building = m_buildingService.FetchBuilding(instanceId, byShop: false, ModelKey);
        Building.SetView(this);
        UpdateRenderer();
        MovableObject?.InitializeRenderers();
        if (Node.FindInChildren<BuildingBalloon>() is null && BalloonFor(Building) is { } balloon)
            Signs.Add(balloon);
        FetchFactories();

        // One that is bought or moved has heard of the end of loading before it knew its building.
        if (m_isLoadComplete)
            ResumeConstruction();
    }

    public void OnLoadComplete()
    {
        if (m_isLoadComplete)
            return;
        m_isLoadComplete = true;
        if (!m_friendMode.IsFriendMode)
            Subscribe();
        ResumeConstruction();
    }

    public void OnPointerDown(PointerEvent eventData)
    {
        m_pointerDownTimer = eventData.PointerId == PointerEvent.PRIMARY ? Time.Now : -1;
        m_pointerDownPosition = m_uiCamera.Node.Position;
    }

    public void OnPointerUp(PointerEvent eventData)
    {
        // A long frame hears late of what happened in it, and would make a quick click a slow one.
        var delay = MathF.Max(0, Time.Delta - USUAL_FRAME);
        var isTap =
            Time.Now - m_pointerDownTimer - delay <= MIN_CLICK_TIME
            && Vector2.Distance(m_uiCamera.Node.Position, m_pointerDownPosition) <= MAX_CLICK_DISTANCE;
        if (!isTap || Building is null || !CanViewClick())
            return;
        BuildingViewAnimationController.AnimateClick();
        Building.Behaviour.OnViewClick(eventData.Hit?.WorldPosition ?? Node.Position);
        m_signalBus.Fire(new OnBuildingClickedSignal(Building));
    }

    /// <summary>Links a producer of the player's own to its queue.</summary>
    public void FetchFactories()
    {
        if (Building is not { Model.IsProducer: true } || m_friendMode.IsFriendMode)
            return;
        m_workplaces.Fetch(Building);
        m_workSign ??= m_workplaces.AddSign(this);
        m_workSign.Restart(Building.Id);
    }

    public bool CanViewClick() =>
        BuildingViewAnimationController.IsAvailableToClick()
        && (m_friendMode.IsFriendMode || !m_explosionManager.IsExploding());

    /// <summary>A finished building that is still to be opened shows its ribbon, or stands grey until it can be paid.</summary>
    public void CheckUnlockStatus()
    {
        if (Building is not { IsUpgradeComplete: true, IsLocked: true })
        {
            ShowAsUnpaid(false);
            return;
        }
        UpdateRenderer();
        var isUnpaid = IsUnpaid;
        ShowAsUnpaid(isUnpaid);
        BuildingViewAnimationController.SetScissorState(!isUnpaid);
    }

    public void CheckVisualState()
    {
        if (Building is { IsCountingDown: true })
            Show(AnimationStates.ConstructionIdle);
    }

    public void OverrideTimerAndScissorsPosition(Vector2 position) => OverridenTimerPosition = position;

    public string GetBuildingSizeString() =>
        Math.Max(TileSize.X, TileSize.Y) switch
        {
            <= 3 => SMALL_BUILDING_KEY,
            <= 6 => MEDIUM_BUILDING_KEY,
            _ => LARGE_BUILDING_KEY,
        };

    protected override void OnCreate()
    {
        m_buildingService.AddBuildingView(this);
        MovableObject?.InitializeBuildingView(this);
    }

    protected override void OnDestroy() => m_buildingService.RemoveBuildingView(this);

    private Node? BalloonFor(IBuilding building) =>
        m_extras.Select(extra => extra.BalloonFor(building)).FirstOrDefault(balloon => balloon is not null);

    private void Subscribe()
    {
        Hear<OnBuildingUnlockedSignal>(_ => UpdateRenderer());
        Hear<OnBuildingBlockedSignal>(_ => UpdateRenderer());
        Hear<OnBuildingUnblockedSignal>(_ => UpdateRenderer());
        Hear<OnBuildingUpgradeStartSignal>(_ => OnUpgradeStart());
        Hear<OnBuildingConstructionEndedSignal>(OnConstructionEnded);
        Hear<OnBuildingConstructionFinishSignal>(_ => OnOpened());
        Hear<OnBuildingUpgradeCompleteSignal>(_ => OnUpgradeComplete());
        if (IsBarn)
            Listen<OnBuildingUpgradeCompleteSignal>(_ => UpdateRenderer());
        Hear<OnPlaceBuildingSignal>(_ =>
            BuildingViewAnimationController.DoHeroAnimation(AnimationStates.PlacedAtGround)
        );
        Hear<OnBuildingFlippedSignal>(signal => FlipRenderer(signal.IsFlipped));
        Listen<DropItemRewardFromBuildingSignal>(OnDropItemReward);
        Listen<OnStorageAddItemSignal>(OnStorageChanged);
        Listen<OnStorageRemoveItemSignal>(OnStorageChanged);
    }

    private void Hear<TSignal>(Action<TSignal> react)
        where TSignal : IBuildingSignal =>
        Listen<TSignal>(signal =>
        {
            if (signal.Building == Building)
                react(signal);
        });

    private void ResumeConstruction()
    {
        m_needItemSignals = Building is { IsLocked: true, IsUpgrading: true };
        CheckVisualState();
        BuildingViewAnimationController.OnLoadCompleted();
    }

    private void OnUpgradeStart()
    {
        m_needItemSignals = true;
        Show(AnimationStates.ConstructionIdle);
    }

    private void OnConstructionEnded(OnBuildingConstructionEndedSignal signal)
    {
        Show(AnimationStates.ConstructionFinished);
        if (signal.Building.UpgradeTime >= m_timeManager.UtcNow.AddSeconds(-1))
            m_audioManager.PostEvent(BUILDING_READY_KEY, m_audioManager.Node);
    }

    private void OnOpened()
    {
        Show(AnimationStates.UnlockedNow);
        m_grandOpening.Celebrate(this);
    }

    private void OnUpgradeComplete()
    {
        m_needItemSignals = false;
        Show(AnimationStates.UnlockedNow);
        ShowAsUnpaid(false);
    }

    private void OnDropItemReward(DropItemRewardFromBuildingSignal signal)
    {
        if (signal.BuildingId == Building?.Model.Id)
            m_itemDropService.CreateItemDrop(
                m_itemManager.GetItem(signal.Reward.ItemId),
                signal.Reward.Quantity,
                Node.Position,
                signal.AnalyticsItemType,
                signal.AnalyticsItemId,
                signal.HasTime
            );
    }

    private void OnStorageChanged()
    {
        if (m_needItemSignals)
            CheckUnlockStatus();
    }

    private void Show(AnimationStates state)
    {
        UpdateRenderer(state);
        m_workSign?.Restart(Building!.Id);
        BuildingViewAnimationController.DoHeroAnimation(state);
    }

    private void ShowAsUnpaid(bool isUnpaid)
    {
        MovableObject?.ResetShadersAndMaterials();
        LockLook.Paint(m_rendererParent, m_neighborhoodManager.IsLockedLand(Node.Position));
        if (isUnpaid)
            MovableObject?.SetBuildingLockedColor();
    }
}
