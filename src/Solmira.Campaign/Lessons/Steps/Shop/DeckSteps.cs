using Solmira.Campaign.Battle.Deck;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>Deals the deck, in the order of its slots. Nothing calls this yet.</summary>
internal sealed class SetPlayerDeckTutorialStep(string[] battleUnits, bool saveDeck = true) : InstantTutorialStep
{
    [Inject]
    private readonly DeckService m_deckService = null!;

    protected override void Execute() => m_deckService.OverridePlayerDeck(battleUnits, saveDeck);
}

/// <summary>
/// Keeps new heroes from entering the deck by themselves, or lets them again. Nothing calls this yet.
/// </summary>
internal sealed class LockDeckAutoLoadTutorialStep(bool lockAutoLoad) : InstantTutorialStep
{
    [Inject]
    private readonly DeckService m_deckService = null!;

    protected override void Execute() => m_deckService.LockAutoLoad = lockAutoLoad;
}
