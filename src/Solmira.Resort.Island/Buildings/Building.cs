using Newtonsoft.Json;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Buildings;

/// <inheritdoc cref="IBuilding"/>
[StoredAs("Building")]
internal sealed class Building : IBuilding
{
    private static readonly TimeSpan s_longAgo = TimeSpan.FromHours(50);

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly IBuildingPersistence m_persistence = null!;

    [Inject]
    private readonly TimeManager m_timeManager = null!;

    [Inject]
    private readonly BuildingBehaviourFactory m_behaviourFactory = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    private BuildingView? m_view;

    [JsonProperty]
    public Guid Id { get; private set; }

    [JsonProperty]
    public int Level { get; private set; }

    [JsonProperty]
    public bool IsBlocked { get; private set; }

    [JsonProperty]
    public bool IsUpgrading { get; private set; }

    [JsonProperty]
    public DateTime UpgradeTime { get; private set; }

    [JsonProperty]
    public string ModelKey { get; private set; } = "";

    [JsonProperty]
    public bool IsBuying { get; private set; }

    /// <summary>The end of its construction has been announced.</summary>
    [JsonProperty]
    public bool IsConstruction { get; private set; }

    public IBuildingModel Model
    {
        get;
        set => (field, ModelKey) = (value, value.Key);
    } = null!;

    public IBuildingBehaviour Behaviour { get; private set; } = null!;
    public BuildingView? View => m_view.Exists() ? m_view : null;

    public bool IsLocked => Level < 1;
    public bool IsUpgradeComplete => IsUpgrading && UpgradeTime <= m_timeManager.UtcNow;
    public List<Requirement>? CurrentUpgradeRequirements => NextUpgrade?.Requirements;

    private BuildingUpgrade? NextUpgrade =>
        Model.HasBuildingUpgrade(Level + 1) ? Model.GetBuildingUpgrade(Level + 1) : null;

    public void Init(Guid id, bool byShop, IBuildingModel model)
    {
        (Id, Model, UpgradeTime) = (id, model, m_timeManager.UtcNow);
        Level =
            model.IsUnlocked ? 1
            : byShop ? 0
            : model.FindFirstUpgradeLevel();
    }

    public void Initialize()
    {
        if (Level > 1 || !Model.IsUnlocked)
            Level = Math.Clamp(Level, Model.GetInitialLevel(), Model.FindLastUpgradeLevel());
        else if (Level < 1 || !IsUpgrading)
            (IsConstruction, Level, IsUpgrading, UpgradeTime) = (false, 1, false, m_timeManager.UtcNow - s_longAgo);
    }

    public bool HasUpgrade() => Model.UpgradesCount() > 0 && Level < Model.FindLastUpgradeLevel();

    public bool CanUpgrade() =>
        (IsBuying || !(IsBlocked || IsUpgrading))
        && CurrentUpgradeRequirements is { } cost
        && m_requirementService.CanConsumeCollection(cost);

    public void StartUpgrade(bool forceUpgrade = false, bool isBuying = false)
    {
        if (!(forceUpgrade || CanUpgrade()) || NextUpgrade is not { } upgrade)
            return;
        IsBuying = isBuying;
        UpgradeTime = m_timeManager.UtcNow.AddSeconds(
            m_timeManager.ShouldOverrideTimers && Model.Type != BuildingType.Storage
                ? m_timeManager.GeneralTimeOverride
                : upgrade.DurationInSeconds
        );
        if (!forceUpgrade)
            Pay(upgrade);
        IsUpgrading = true;
        Announce(new OnBuildingUpgradeStartSignal(this));
    }

    public void FinishUpgrade()
    {
        if (IsBlocked || !IsUpgradeComplete)
            return;
        if (Level <= 1 && !IsConstruction)
        {
            IsConstruction = true;
            m_signalBus.Fire(new OnBuildingConstructionFinishSignal(this, IsBuying));
        }
        var last = Model.FindLastUpgradeLevel();
        if (Level >= last)
            Log.Warning($"Trying to upgrade to invalid level {Level + 1} / {ModelKey}");
        Reach(Math.Min(Level + 1, last));
        ClaimRewards();
        Announce(new OnBuildingUpgradeCompleteSignal(this));
    }

    public void ForceImmediateBuildingUpgrade(int level)
    {
        if (level < 0 || Level >= level || level > Model.FindLastUpgradeLevel())
            return;
        if (IsLocked)
            m_signalBus.Fire(new OnBuildingConstructionFinishSignal(this, IsBuying));
        UpgradeTime = m_timeManager.UtcNow;
        Reach(level);
        Announce(new OnBuildingUpgradeCompleteSignal(this));
    }

    public void Block()
    {
        IsBlocked = true;
        Announce(new OnBuildingBlockedSignal(this));
    }

    public void Unblock()
    {
        IsBlocked = false;
        Announce(new OnBuildingUnblockedSignal(this));
    }

    public void Reset()
    {
        Level = Model.GetInitialLevel();
        OnChanged();
    }

    public void ChangeUpgradeTimeTo(DateTime value)
    {
        UpgradeTime = DateTime.SpecifyKind(value, DateTimeKind.Utc);
        m_persistence.SetDirty();
    }

    public void UpdateBehaviour() => Behaviour = m_behaviourFactory.Create(this);

    public void SetView(BuildingView view) => m_view = view;

    private void Pay(BuildingUpgrade upgrade)
    {
        m_requirementService.ConsumeCollection(
            upgrade.Requirements,
            new RequirementAnalyticsInfo(
                IsLocked ? ActionType.RestoreBuilding : ActionType.UpgradeBuilding,
                AnalyticsOrigin.UpgradeBuildingScreen,
                $"Building Key: {ModelKey}"
            )
        );
        View?.StartRoutine(ShowSpending(upgrade.Requirements, View));
    }

    private IEnumerator<Wait> ShowSpending(List<Requirement> cost, BuildingView view)
    {
        yield return Wait.Frame;
        m_explosionService.DoItemSpentExplosion(
            cost,
            view.Node,
            overrideTargetPosition: view.LevelCenterBuildingView()
        );
    }

    private void Reach(int level)
    {
        (IsUpgrading, IsBuying, Level) = (false, false, level);
        OnChanged();
        if (Level == 1)
            m_signalBus.Fire(new OnBuildingUnlockedSignal(this));
    }

    private void ClaimRewards()
    {
        if (Model.HasBuildingUpgrade(Level))
            m_rewardService.ForceClaim(
                Model.GetBuildingUpgrade(Level).Rewards,
                new RewardClaimerInfo(Vector2.Zero, ActionType.UpgradeBuilding, AnalyticsOrigin.Building)
            );
        else
            Log.Error($"Missing Upgrade Level: {Level} / {ModelKey}");
    }

    private void Announce(object signal)
    {
        OnChanged();
        m_signalBus.Fire(signal);
    }

    private void OnChanged()
    {
        UpdateBehaviour();
        m_persistence.SetDirty();
    }
}
