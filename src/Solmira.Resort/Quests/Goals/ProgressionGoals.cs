using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Quests.Goals;

/// <summary>Its quantity is the level to reach, and its progress the player's.</summary>
[StoredAs("GetToLevelGoal")]
internal sealed class GetToLevelGoal() : CountingGoal<OnPlayerLevelUpSignal>(GoalType.GET_TO_LEVEL)
{
    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    protected override Sprite? Icon => m_assetService.GetXpIcon();

    protected override int AmountOf(OnPlayerLevelUpSignal signal) => signal.Level - DoneQuantity;

    protected override void StartRetroactiveStatus() => DoneQuantity = m_playerManager.CurrentLevel;
}

/// <summary>Its quantity is the resort level to reach, which the player knows by its rank.</summary>
[StoredAs("GetToResortLevelGoal")]
internal sealed class GetToResortLevelGoal() : CountingGoal<OnResortLevelUpSignal>(GoalType.GET_TO_RESORT_LEVEL)
{
    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    public override string Description
    {
        get
        {
            if (Texts.Has(RankKey))
                return base.Description;
            Log.Warning($"[GetToResortLevelGoal] Resort Level Badge name not found for the level {Quantity}");
            return Texts.Get($"quest_goal.{Type}_default.description");
        }
    }

    protected override Sprite? Icon => m_assetService.GetAppealIcon();
    protected override object?[] TextParameters => [$"{Texts.Get(RankKey)} {Badge.RomanNumber}"];

    private LevelBadge Badge => m_resortLevelManager.GetLevelBadgeData(Quantity);
    private string RankKey => $"word.{Badge.BadgeType}";

    protected override int AmountOf(OnResortLevelUpSignal signal) => signal.Level - DoneQuantity;

    protected override void StartRetroactiveStatus() => DoneQuantity = m_resortLevelManager.CurrentLevel;
}

[StoredAs("UnlockNeighborhoodGoal")]
internal sealed class UnlockNeighborhoodGoal()
    : CountingGoal<OnNeighborhoodUnlockedSignal>(GoalType.UNLOCK_NEIGHBORHOOD)
{
    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    public INeighborhoodModel? NeighborhoodModel => m_neighborhoodManager.GetNeighborhoodModelByKey(Key);

    protected override Sprite? Icon => m_assetService.GetIcon(GoalAssets.NEIGHBORHOOD);
    protected override object?[] TextParameters =>
        [NeighborhoodModel is { } land ? m_neighborhoodService.GetNameInSentence(land.Id) : Key];

    protected override bool Accepts(OnNeighborhoodUnlockedSignal signal) =>
        signal.NeighborhoodId == NeighborhoodModel?.Id;

    protected override void StartRetroactiveStatus()
    {
        if (NeighborhoodModel is { } land && m_neighborhoodManager.IsUnlocked(land.Id))
            DoneQuantity = Quantity;
    }
}
