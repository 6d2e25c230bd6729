using Solmira.Resort.Buildings;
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
    protected override object?[] TextParameters => [Quantity, Item.NameFor(Quantity)];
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

/// <summary>
/// Follows the stock, up and down. A quest takes the items at its claim. A task takes them once they are there, but only
/// at the end of the frame, since whoever brought them in may need them for something else.
/// </summary>
[StoredAs("GetMeItemGoal")]
internal sealed class GetMeItemGoal() : ItemGoal<OnStorageUpdateItemSignal>(GoalType.GET_ME_ITEM)
{
    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    private bool m_isOwed;
    private Routine? m_collector;

    private int Stock => m_storageManager.GetItemAmount(Item.Id);
    private bool WaitsForClaim => ParentQuest.QuestType == QuestType.QUEST;

    /// <summary>Until the reception is open, nobody can see what the day's task asks for.</summary>
    private bool IsAsked =>
        ParentQuest.QuestType != QuestType.DAILY_TASK
        || m_buildingManager.GetBuilding(FeatureBuildings.RECEPTION_KEY) is { IsLocked: false };

    protected override bool Accepts(OnStorageUpdateItemSignal signal) => signal.Item.Id == Item.Id;

    protected override int AmountOf(OnStorageUpdateItemSignal signal) => Stock - DoneQuantity;

    protected override void StartRetroactiveStatus()
    {
        m_isOwed = WaitsForClaim || !IsCompleted;
        if (WaitsForClaim)
            DoneQuantity = Stock;
        else if (m_isOwed)
            CollectLater();
    }

    protected override void OnSignalReceived(OnStorageUpdateItemSignal signal)
    {
        if (WaitsForClaim)
            base.OnSignalReceived(signal);
        else if (Accepts(signal))
            CollectLater();
    }

    protected override void OnStopTrack()
    {
        m_collector?.Stop();
        if (!m_isOwed || !IsCompleted)
            return;
        m_isOwed = false;
        HandOver();
        if (!WaitsForClaim)
            m_announcer.Say("floating_text.handed_over", Quantity, Item.NameFor(Quantity));
    }

    private void CollectLater()
    {
        m_collector?.Stop();
        m_collector = Coroutiner.DoCoroutine(Collect());
    }

    private IEnumerator<Wait> Collect()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.Until(() => IsAsked);
        Count(Stock - DoneQuantity);
    }

    private void HandOver()
    {
        var origin = ParentQuest.QuestType switch
        {
            QuestType.QUEST => AnalyticsOrigin.Quest,
            QuestType.DAILY_TASK => AnalyticsOrigin.DailyTask,
            QuestType.REGATTA_QUEST => AnalyticsOrigin.Regatta,
            _ => AnalyticsOrigin.None,
        };
        m_storageManager.RemoveItem(Item.Id, Quantity, ActionType.Goal, origin, $"{ParentQuest.QuestType}");
    }
}
