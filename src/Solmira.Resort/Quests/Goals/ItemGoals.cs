using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;

namespace Solmira.Resort.Quests.Goals;

/// <summary>A goal whose first parameter is an item's key.</summary>
internal abstract class ItemGoal<TSignal>(GoalType type) : CountingGoal<TSignal>(type)
    where TSignal : class
{
    [Inject]
    private readonly IItemManager m_itemManager = null!;

    public IItem Item => m_itemManager.GetItem(Key);

    protected override Sprite? Icon => m_assetService.GetItemSprite(Item);
    protected override object?[] TextParameters => [Quantity, Quantity == 1 ? Item.Name : Item.Plural];
}

[StoredAs("CollectItemGoal")]
internal class CollectItemGoal() : ItemGoal<OnStorageAddItemSignal>(GoalType.COLLECT_ITEM)
{
    protected override bool Accepts(OnStorageAddItemSignal signal) => signal.Item.Key == Key;

    protected override int AmountOf(OnStorageAddItemSignal signal) => signal.Amount;
}

/// <summary>Differs only in where its lens leads. Its type stays that of its base, which saved keys hold.</summary>
[StoredAs("OctopusShipCollectItemGoal")]
internal sealed class OctopusShipCollectItemGoal : CollectItemGoal;

[StoredAs("UseProductGoal")]
internal sealed class UseProductGoal() : ItemGoal<OnStorageRemoveItemSignal>(GoalType.USE_PRODUCT)
{
    protected override bool Accepts(OnStorageRemoveItemSignal signal) => signal.Item.Key == Key;

    protected override int AmountOf(OnStorageRemoveItemSignal signal) => signal.Amount;
}

/// <summary>Follows the stock, up and down. A quest takes the items at its claim, and a task as soon as they are there.</summary>
[StoredAs("GetMeItemGoal")]
internal sealed class GetMeItemGoal() : ItemGoal<OnStorageUpdateItemSignal>(GoalType.GET_ME_ITEM)
{
    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private bool m_isOwed;

    private int Stock => m_storageManager.GetItemAmount(Item.Id);
    private bool WaitsForClaim => ParentQuest.QuestType == QuestType.QUEST;

    protected override bool Accepts(OnStorageUpdateItemSignal signal) => signal.Item.Id == Item.Id;

    protected override int AmountOf(OnStorageUpdateItemSignal signal) => Stock - DoneQuantity;

    protected override void StartRetroactiveStatus()
    {
        m_isOwed = WaitsForClaim || !IsCompleted;
        if (!m_isOwed)
            return;
        DoneQuantity = Stock;
        if (!WaitsForClaim)
            HandOver();
    }

    // A task takes its goods as soon as they are there, wherever the player is.
    protected override void OnStopTrack()
    {
        if (HandOver() && !WaitsForClaim)
            m_announcer.Say("floating_text.handed_over", Quantity, Item.Name);
    }

    private bool HandOver()
    {
        if (!m_isOwed || !IsCompleted)
            return false;
        m_isOwed = false;
        var origin = ParentQuest.QuestType switch
        {
            QuestType.QUEST => AnalyticsOrigin.Quest,
            QuestType.DAILY_TASK => AnalyticsOrigin.DailyTask,
            QuestType.REGATTA_QUEST => AnalyticsOrigin.Regatta,
            _ => AnalyticsOrigin.None,
        };
        m_storageManager.RemoveItem(Item.Id, Quantity, ActionType.Goal, origin, $"{ParentQuest.QuestType}");
        return true;
    }
}
