using Solmira.Common.Tutorial;
using Solmira.Common.UI.Raycasting;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;
using Solmira.Resort.World.Tiles.Sorting;
using static Solmira.Resort.Buildings.Views.BuildingViewAnimationController;

namespace Solmira.Resort.Buildings.Views;

// Which look the building has, and the visuals that show it.
internal sealed partial class BuildingView
{
    public const string DEFAULT_STATE = "default";
    public const string BLOCKED_STATE = "blocked";
    public const string STREET_MODEL_KEY = "street";

    /// <summary>A child of the renderer parent whose name begins so outlives every change of look.</summary>
    public const string INDESTRUCTIBLE = "Indestructible";

    internal required Node m_rendererParent;
    internal required CanvasGroup m_signs;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly BuildingsTilemapSort m_buildingsTilemapSort = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly LockManager m_lockManager = null!;

    [Inject]
    private readonly IsoTilemapUtility m_isoTilemapUtility = null!;

    private List<Visual> m_renderers = [];
    private string? m_lastTemplateName;

    /// <summary>Holds the current look, and mirrors it.</summary>
    public Node RendererParent => m_rendererParent;

    /// <summary>Holds what surrounds the look and hides with it: the name, balloons, the countdown and the ribbon.</summary>
    public Node Signs => m_signs.Node;

    /// <summary>The building site, while it fades away.</summary>
    public List<Node> OldBuildingObjects { get; } = [];

    public float ConstructionFadeOutDuration { get; init; } = 0.9f;
    public float ConstructionFadeInDuration { get; init; } = 0.35f;
    public float ConstructionFadeDelayDuration { get; init; } = 1.5f;
    public float GiftDroppingAnimationDelay { get; init; } = 1.5f;

    /// <summary>The shop's while this is the copy that is being bought, else that of the buildings.</summary>
    public Tilemap CurrentActiveTilemap => Node.FindInParents<Tilemap>() ?? m_buildingsTilemap;

    /// <summary>The barn stands for the storages, which have no tiles, and so it grows with them.</summary>
    private bool IsBarn => Building is { Model.Type: BuildingType.Storage_Placebo };

    private int StorageLevel =>
        new[] { StorageKeys.SHED, StorageKeys.WAREHOUSE }.Max(key => m_buildingService.GetBuilding(key)?.Level ?? 1);

    public bool IsFlipped => m_rendererParent.LocalScale.X < 0;

    public List<Visual> Renderers
    {
        get
        {
            CheckRenderers(forceGet: false);
            return m_renderers;
        }
    }

    public SpriteRenderer? SpriteRenderer => Renderers.OfType<SpriteRenderer>().FirstOrDefault();

    /// <summary>The look's picture, which knows the points "top", "door" and "seat".</summary>
    public AnimatedSprite? Picture => SpriteRenderer as AnimatedSprite;
    public Skeleton? SkeletonAnimation => Renderers.OfType<Skeleton>().FirstOrDefault();

    /// <summary>Changes the look, unless the one that fits the building is shown already.</summary>
    public void UpdateRenderer(AnimationStates animationState = AnimationStates.None)
    {
        if (Building is not { } building)
            return;
        var look = ChooseTemplate(building)?.Invoke();
        if (look is not null && look.Name == m_lastTemplateName)
            return;
        m_lastTemplateName = look?.Name;

        var layer = TakeDownLook(keepForFade: animationState == AnimationStates.ConstructionFinished);
        UnFlipRenderer();
        if (look is not null)
        {
            m_extras.ForEach(extra => extra.Furnish(look));
            PutUpLook(look, layer);
        }
        CheckRenderers(forceGet: true);
        BuildingViewAnimationController.FillMyAnimator(look);
        FlipRenderer(m_isoTilemapUtility.IsTileFlipped(Node.Position, CurrentActiveTilemap, forceUseParamPos: true));
        m_buildingsTilemapSort.ApplyForSingleBuilding(this);
        MovableObject?.SaveDefaultShadersAndMaterials();
        if (building.IsUpgrading && !m_friendMode.IsFriendMode)
            (UpgradeTimer ??= AddTimer()).EnableTimer();
    }

    public void CheckRenderers(bool forceGet)
    {
        if (!forceGet && m_renderers is not [] && !m_renderers.Exists(static renderer => renderer.IsDestroyed))
            return;
        m_renderers = m_rendererParent.FindAll<Visual>(includeInactive: true);

        // A seated guest is only borrowed.
        m_renderers.RemoveAll(static renderer => renderer.Node.Find<Sortable>() is not null);
    }

    public void SetVisibility(bool show)
    {
        if (ModelKey == STREET_MODEL_KEY)
            return;
        m_rendererParent.SetActive(show);
        (m_signs.Alpha, m_signs.BlocksPointer) = (show ? 1 : 0, show);
    }

    public void FlipRenderer(bool isFlipping)
    {
        var scale = m_rendererParent.LocalScale;
        m_rendererParent.LocalScale = scale with { X = float.CopySign(scale.X, isFlipping ? -1 : 1) };
    }

    public void UnFlipRenderer() => m_rendererParent.LocalScale = Vector2.One;

    public void DestroyOldBuildingsAfterFade()
    {
        OldBuildingObjects.ForEach(static old => old.Destroy());
        OldBuildingObjects.Clear();
    }

    private Func<Node>? ChooseTemplate(IBuilding building)
    {
        var (key, model) = (building.ModelKey, building.Model);
        var level = IsBarn ? StorageLevel : building.Level;
        var (current, next) = (model.ShownLevel(level), model.ShownLevel(level + 1));

        // Visitors are shown no building sites.
        if (
            building.IsCountingDown
            && m_friendMode.IsFriendMode
            && m_neighborhoodManager.IsNeighborhoodUnlockedByActualPosition(Node.Position)
            && Look(DEFAULT_STATE, Math.Min(next, model.FindLastUpgradeLevel())) is { } finished
        )
            return finished;
        if (building.IsBlocked)
            return Look(BLOCKED_STATE, current);
        if (building.IsCountingDown)
            return m_assetService.GetConstructionSite(key, current, TileSize);
        return (building.IsUpgradeComplete ? m_assetService.GetBuildingLook(key, DEFAULT_STATE, next) : null)
            ?? Look(DEFAULT_STATE, current);

        Func<Node>? Look(string state, int level) =>
            m_assetService.GetBuildingLook(key, state, level) ?? m_assetService.GetBuildingLook(key, state, 0);
    }

    /// <returns>The layer that the old look was on, where a lesson may have put it.</returns>
    private string TakeDownLook(bool keepForFade)
    {
        var layer = Node.Layer;
        foreach (var child in m_rendererParent.Children.Where(child => !child.Name.StartsWith(INDESTRUCTIBLE)).ToList())
        {
            layer = child.Layer;
            if (keepForFade)
            {
                child.SetParent(Node, keepWorldPose: true);
                OldBuildingObjects.Add(child);
            }
            else
                child.Destroy();
        }
        return layer;
    }

    private void PutUpLook(Node look, string layer)
    {
        m_instantiator.Instantiate(look, m_rendererParent).SiblingIndex = 0;
        foreach (var node in look.Descendants().Prepend(look))
            node.Layer = layer;
        if (layer.Contains(NodeLayers.TUTORIAL))
            m_lockManager.AddObjectToAllowedList(look, Node.DEFAULT_LAYER);
    }

    private BuildingViewUpgradeTimer AddTimer()
    {
        var timer = m_instantiator.Instantiate<BuildingViewUpgradeTimer>(BuildingViewUpgradeTimer.Template(), Signs);
        timer.Initialize(this);
        return timer;
    }
}
