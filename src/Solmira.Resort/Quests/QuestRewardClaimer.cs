using Solmira.Resort.Economy.Claimers;

namespace Solmira.Resort.Quests;

internal sealed class QuestRewardClaimer(QuestReward reward, QuestManager quests) : GrantClaimer<QuestReward>(reward)
{
    private Quest? Quest => quests.GetQuestByKey(Reward.QuestKey);

    public override bool CanClaim() =>
        Quest is not { } quest || !(quests.IsCompletedQuest(quest) || quests.IsActiveQuest(quest));

    protected override void OnClaim()
    {
        if (Quest is not { } quest)
            Log.Error($"[QuestRewardClaimer][ClaimQuest] Key not found: {Reward.QuestKey}");
        else if (CanClaim()) // An earlier version may have handed it out at another level.
            quests.StartNewQuest(quest);
    }
}
