using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Spells;
using Solmira.Common.Core.Audio;

namespace Solmira.Campaign.Battle.Feedback;

/// <summary>Asks for the sounds of all that happens in the battle mode without an effect view.</summary>
internal sealed class BattleSounds(SignalBus signalBus, AudioManager audioManager) : IInitializable
{
    public void Initialize()
    {
        Answer<OnSellUnitSignal>("play_fight_sell");
        Answer<OnPlayerSpellReadySignal>("play_fight_spell_ready");
        Answer<OnTimerEndSignal>("play_fight_time_up");
        Answer<OnUnitLevelUpSignal>("play_hero_level_up");
        Answer<OnRoundStartedSignal>("play_fight_round");
        Answer<OnFightDecidedSignal>("play_fight_round_won", signal => signal.IsWon);
        Answer<OnFightDecidedSignal>("play_fight_round_lost", signal => !signal.IsWon);
        Answer<OnRoundStateStartedSignal>("play_fight_begin", signal => signal.CurrentState is BattleState);
    }

    private void Answer<TSignal>(string eventName, Predicate<TSignal>? condition = null)
    {
        var sound = new AudioEvent(eventName);
        signalBus.Subscribe<TSignal>(signal =>
            audioManager.PostEvent(condition?.Invoke(signal) == false ? null : sound)
        );
    }
}
