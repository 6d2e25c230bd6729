using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.CleanUp;

internal interface IFixableBehaviour
{
    void Break();
}

internal sealed class FixableBehaviourFactory : Factory<FixableBehaviourFactory.Data, FixableBehaviour>
{
    internal sealed record Data(FixableModel Model, FixableView View);
}

/// <summary>Answers a tap on one fixable, and clears it away.</summary>
internal sealed class FixableBehaviour(FixableBehaviourFactory.Data data) : IFixableBehaviour
{
    private readonly Collider m_collider = data.View.Node.Get<Collider>();

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly FixableScreenCotrollerFactory m_controllerFactory = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly ItemGeneratorManager m_itemGeneratorManager = null!;

    [Inject]
    private readonly ItemDropOnWorldRewardCollectionClaimer.Factory m_dropClaimerFactory = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject]
    private readonly IsoTilemapUtility m_isoTilemapUtility = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly InputHelper m_inputHelper = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    public FixableModel Model => data.Model;
    public int Id => Model.ID;
    public bool IsBroken { get; private set; } = true;

    private FixableView View => data.View;
    private int Land => m_neighborhoodManager.GetNeighborhoodIdByCell(View.Position);
    private FixableScreen Screen => m_screenManager.GetScreen<FixableScreen>();

    public void OnViewClicked()
    {
        if (!IsBroken || m_friendMode.IsFriendMode || m_inputHelper.TouchCount > 1)
            return;

        // The panel may still be open on another one.
        Screen.Hide();

        // Locked land is not saved, so what was cleared there would come back and pay again.
        if (m_neighborhoodManager.IsUnlocked(Land))
            Screen.Show(m_controllerFactory.Create(new(Model, OnUpgradeClicked, View, m_collider)));
        else if (m_neighborhoodManager.GetNeighborhoodModelById(Land) is { } land)
            m_announcer.Refuse("floating_text.neighborhood_locked", m_neighborhoodService.GetNameInSentence(land.Id));
    }

    /// <summary>Clears it away. The caller has made sure that the player can pay.</summary>
    public void OnUpgradeClicked()
    {
        if (!View.Exists())
        {
            Log.Error("Fixable View is NULL");
            return;
        }

        var (find, origin) = DrawFind();
        InstantiateFixParticle();
        if (Model.Requirements is not [])
            m_requirementService.ConsumeCollection(
                Model.Requirements,
                new RequirementAnalyticsInfo(ActionType.Fixable, AnalyticsOrigin.Fixable, origin)
            );
        Pay(find, origin);
        m_signalBus.Fire<OnFixedFixableSignal>();
        Screen.Hide();
        SetFixedRenderer();
    }

    public void Break()
    {
        SetBrokenRenderer();
        IsBroken = true;
    }

    public void SetBrokenRenderer() => View.SetColor(new Color(1, 0, 0), look: null);

    /// <summary>Takes its tile off the map, and out of the save.</summary>
    public void SetFixedRenderer()
    {
        if (View.Exists())
            m_isoTilemapUtility.RemoveTileAt(m_buildingsTilemap, View.Position);
    }

    public void InstantiateFixParticle()
    {
        if (m_assetService.GetFixableActionParticle(Model.FixableType)?.Invoke() is not { } effect)
        {
            Log.Error(
                $"Could not found fix action particle for fixable with type '{Model.FixableType}'! Is that the wanted behaviour?"
            );
            return;
        }
        effect.LocalPosition = View.Node.Position;
        effect.SetParent(null);
    }

    /// <summary>What turns up under it by luck: an item of its type, or else one of its land.</summary>
    private (ItemReward? Find, string Origin) DrawFind() =>
        m_itemGeneratorManager.GetItemReward(ItemGeneratorSource.Fixable, (int)Model.FixableType) is { } find
            ? (find, $"Fixable Type: {Model.FixableType}")
            : (
                m_itemGeneratorManager.GetItemReward(ItemGeneratorSource.Neighborhood, Land),
                $"Neighborhood ID: {Land}"
            );

    /// <summary>A find lies on the ground; without one, the row's own items do. The rest is granted at once.</summary>
    private void Pay(ItemReward? find, string origin)
    {
        var info = new RewardClaimerInfo(View.Node.Position, ActionType.Fixable, AnalyticsOrigin.Fixable, origin);
        var dropInfo = info with
        {
            PositionDrop = info.PositionDrop + new Vector2(0, m_collider.Bounds.Size.Y),
            AnalyticsItemType = ActionType.ItemDrop,
        };
        m_dropClaimerFactory.Create(find is null ? Model.Rewards.OfType<ItemReward>() : [find], dropInfo).Claim();
        m_rewardService.Claim(Model.Rewards.Where(reward => find is not null || reward is not ItemReward), info);
    }
}
