using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.Battle.Analytics;

/// <summary>Reports the deck with which a stage begins, each round as it ends, and at last how the stage went.</summary>
internal sealed class MatchReporter
{
    private readonly Container m_container;
    private readonly SignalBus m_signalBus;
    private readonly DeckService m_deck;
    private MatchEndAnalyticsSignal m_matchEnd = null!;

    // It must hear of a round's end before the stage goes on to the next, and so listens from its creation.
    public MatchReporter(Container container, SignalBus signalBus, DeckService deck)
    {
        (m_container, m_signalBus, m_deck) = (container, signalBus, deck);
        signalBus.Subscribe<OnStageStartedSignal>(ReportDeck);
        signalBus.Subscribe<OnRoundResultSignal>(signal => ReportRound(signal.BattleInfo));
        signalBus.Subscribe<OnStageEndedSignal>(() => signalBus.Fire(m_matchEnd));
    }

    private void ReportDeck()
    {
        m_matchEnd = m_container.Create<MatchEndAnalyticsSignal>();
        foreach (var hero in m_deck.GetPlayerDeckAsUnitData())
            m_signalBus.Fire(m_container.Create<MatchStartAnalyticsSignal>().UpdateInfo(hero));
        foreach (var spell in m_deck.PlayerSkillDeck)
            m_signalBus.Fire(m_container.Create<MatchStartAnalyticsSignal>().UpdateInfo(spell.data));
    }

    private void ReportRound(BattleInfo info)
    {
        foreach (var unit in info.PlayerTeam.Concat(info.EnemyTeam))
            m_signalBus.Fire(m_container.Create<UnitSummaryAnalyticsSignal>(unit, info));
        m_signalBus.Fire(m_container.Create<RoundEndAnalyticsSignal>(info));
        m_matchEnd.UpdateInfo(info);
    }
}
