using Solmira.Common.Tutorial;
using Solmira.Resort.Friends;
using Solmira.Resort.Friends.Profile;
using Solmira.Resort.Production;
using Solmira.Resort.Trade.Dealer;
using Solmira.Resort.Trade.Ships;

namespace Solmira.Resort.Lessons;

/// <summary>Strikes off a later lesson once the player has done alone what it ends with.</summary>
internal sealed class SelfTaught(SignalBus signalBus, TutorialManager tutorialManager, TutorialPersistence lessons)
    : IOnLoadComplete
{
    public void OnLoadComplete()
    {
        StrikeOffAt<OnAllRewardsCollectedOnCargoShipSignal>(CargoLesson.NAME);
        StrikeOffAt<OnNicknameChosenSignal>(NicknameLesson.NAME);
        StrikeOffAt<OnCollectWorkshopJobSignal>(WorkshopLesson.NAME);
        StrikeOffAt<OnPlayerbuyItemFromDealerContractSignal>(DealerLesson.NAME);
        StrikeOffAt<OnFriendResortVisitedSignal>(VisitLesson.NAME);
    }

    private void StrikeOffAt<TSignal>(string lesson)
        where TSignal : class =>
        signalBus.Subscribe<TSignal>(() =>
        {
            if (!tutorialManager.HasActiveTutorial)
                lessons.StrikeOff(lesson);
        });
}
