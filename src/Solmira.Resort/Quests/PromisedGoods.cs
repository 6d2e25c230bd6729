using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Trade.Post;

namespace Solmira.Resort.Quests;

/// <summary>What the player has ready for the running quests, which take it only once they are claimed.</summary>
internal sealed class PromisedGoods(QuestManager quests, StorageManager storages) : IPromisedGoods
{
    public string? FindWhoWouldMiss(int itemId, int sold)
    {
        var stock = storages.GetItemAmount(itemId);
        return quests
            .ActiveQuests.FirstOrDefault(quest =>
                quest
                    .Goals.OfType<GetMeItemGoal>()
                    .Any(goal => goal.Item.Id == itemId && stock >= goal.Quantity && stock - sold < goal.Quantity)
            )
            ?.AvatarKey;
    }
}
