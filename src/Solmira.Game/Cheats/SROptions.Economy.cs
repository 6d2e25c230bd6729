using Solmira.Campaign.Battle.Progress;
using Solmira.Common.Debugging;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop.DailyRewards;

namespace Solmira.Game.Cheats;

internal sealed partial class SROptions
{
    private const string CURRENCIES = "Currencies";
    private const string PROGRESSION = "Progression";
    private const string ITEMS = "Items";
    private const string DAILY_REWARDS = "DailyRewards";
    private const string SPECIAL_OFFERS = "SpecialOffers";

    /// <summary>For the four buttons of its category.</summary>
    [Option(CURRENCIES)]
    public int Amount { get; set; } = 100;

    [Option(PROGRESSION)]
    public int PlayerLevel { get; set; } = 1;

    [Option(ITEMS)]
    public int ItemsID { get; set; }

    [Option(ITEMS)]
    public int ItemsAmount { get; set; } = 10;

    /// <summary>Which day of the calendar <see cref="SetDailyCurrentReward"/> makes the next, from 0.</summary>
    [Option(DAILY_REWARDS)]
    public int CurrentDailyReward { get; set; }

    [Option(SPECIAL_OFFERS)]
    public int SpecialOffersID { get; set; }

    /// <summary>Whether the offer counts, for analytics, as one that the backend has chosen.</summary>
    [Option(SPECIAL_OFFERS)]
    public bool IsServerSide { get; set; }

    private static StorageManager? Storage => Find<StorageManager>();

    /// <summary>Fills the purse of the battle mode. The resort's coins are item 1.</summary>
    [Option(CURRENCIES)]
    public void AddSoftCurrency()
    {
        Find<InventoryPersistence>()?.AddItemToInventory(ItemConstants.SoftCurrency, Amount);
        OpenMap?.RefreshCurrency();
    }

    /// <summary>Takes from the resort's storage.</summary>
    [Option(CURRENCIES)]
    public void RemoveSoftCurrency() => Storage?.RemoveSoftCurrency(Amount, ActionType.Other, AnalyticsOrigin.None);

    [Option(CURRENCIES)]
    public void AddHardCurrency() =>
        Storage?.AddHardCurrency(Amount, ActionType.Other, AnalyticsOrigin.None, fireSignal: false);

    [Option(CURRENCIES)]
    public void RemoveHardCurrency() => Storage?.RemoveHardCurrency(Amount, ActionType.Other, AnalyticsOrigin.None);

    [Option(PROGRESSION)]
    public void PlayerLevelUp()
    {
        if (Find<PlayerManager>() is { } player)
            player.AddXp(player.XpLeftToLevelUp + 1, ActionType.DebugOptions, "");
    }

    [Option(PROGRESSION)]
    public void UnlockAllFeatures() => Find<FeatureManager>()?.UnlockAllFeatures();

    [Option(PROGRESSION)]
    public void SetPlayerLevel()
    {
        if (PlayerLevel < 1)
            Log.Error($"There is no level {PlayerLevel}.");
        else
            Find<PlayerManager>()?.DebugPlayerLevelUp(PlayerLevel);
    }

    [Option(ITEMS)]
    public void AddAll()
    {
        if (Storage is not null)
            foreach (var item in Find<IItemManager>()!.GetItems())
                Add(item.Id);
    }

    [Option(ITEMS)]
    public void AddByID() => Add(ItemsID);

    [Option(DAILY_REWARDS)]
    public void CheckIfCanShowDailyRewards() => Find<DailyRewardsManager>()?.CheckIfCanShowDailyRewards();

    [Option(DAILY_REWARDS)]
    public void ResetDailyRewards()
    {
        if (Find<DailyRewardsPersistence>() is not { } record)
            return;
        record.SetLastDateCollected(DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc));
        record.ResetRewardCount();
    }

    [Option(DAILY_REWARDS)]
    public void SetDailyCurrentReward()
    {
        if (Find<DailyRewardsManager>() is not { } calendar)
            return;
        if (CurrentDailyReward >= 0 && CurrentDailyReward < calendar.DailyRewardsData.Count)
            Find<DailyRewardsPersistence>()!.SetRewardCount(CurrentDailyReward);
        else
            Log.Error($"The calendar has no reward {CurrentDailyReward}.");
    }

    [Option(SPECIAL_OFFERS)]
    public void AddOffer()
    {
        var origin = IsServerSide ? AnalyticsOrigin.DDNADecisionPoint : AnalyticsOrigin.None;
        if (Storage is not null)
            Find<IRewardService>()!
                .ForceClaim(
                    new SpecialOfferReward(SpecialOffersID),
                    new RewardClaimerInfo(Vector2.Zero, ActionType.None, origin)
                );
    }

    private void Add(int id) => Storage?.AddItem(id, ItemsAmount, ActionType.Other, AnalyticsOrigin.None);
}
