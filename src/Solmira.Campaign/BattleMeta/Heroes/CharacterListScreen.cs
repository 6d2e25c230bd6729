using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.BattleMeta.Campaign;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <param name="CanSelectCharacter">Whether a hero can be put into the open deck slot, or only be looked at.</param>
internal sealed record CharacterListScreenController(bool CanSelectCharacter = true) : IScreenController;

/// <summary>Every hero of the game: those that the player owns, those still to be won, and places for more.</summary>
internal sealed partial class CharacterListScreen : CampaignScreen<CharacterListScreenController>
{
    private const int MAX_AMOUNT = 24;
    private const float CELL_SHARE = 0.16f;
    private const float COMING_SHARE = 0.09f;

    /// <summary>The first option of either filter.</summary>
    private const int ALL = 0;

    internal required GridLayout m_gridLayout;

    /// <summary>Holds the placeholders, in one row.</summary>
    internal required GridLayout m_comingLayout;
    internal required Node m_coming;
    internal required ScrollView m_scroll;
    internal required Label m_title;
    internal required Label m_unitListCounter;
    internal required Node m_noMatch;
    internal required Dropdown m_rarityDropdown;
    internal required Dropdown m_classDropdown;
    internal required Button m_backButton;
    internal required Button m_homeButton;

    [Inject]
    private readonly PreBattleSharedInfo m_sharedInfo = null!;

    [Inject]
    private readonly DeckService m_deckService = null!;

    private List<string> m_classes = [];

    public required IReadOnlyList<BattleCharacterSelectionSlotView> CharacterListViews { get; init; }

    private bool IsChoosing =>
        Controller.CanSelectCharacter && m_deckService.CurrentOpenDeckSlot != DeckService.NO_SLOT;

    public void ShowHome() => m_sharedInfo.LeaveHeroes();

    protected override void OnInit()
    {
        m_backButton.Clicked += Hide;
        m_homeButton.Clicked += ShowHome;
        m_classes = [.. m_deckService.AllCharacters.Select(hero => hero.data.Category).Distinct()];
        m_rarityDropdown.Options =
        [
            m_i18N.Get("list.all_rarities"),
            .. Enum.GetValues<Grade>().Select(grade => m_i18N.GetCharacterRarity((int)grade)),
        ];
        m_classDropdown.Options = [m_i18N.Get("list.all_classes"), .. m_classes.Select(m_i18N.GetCharacterClass)];
        m_rarityDropdown.ValueChanged += _ => Filter();
        m_classDropdown.ValueChanged += _ => Filter();
    }

    protected override void OnBack() => Hide();

    protected override void OnBeforeShow()
    {
        m_title.Text = m_i18N.Get(
            !IsChoosing ? "list.title"
            : m_deckService.IsAnyoneFree ? "list.choose"
            : "list.nobody_left"
        );
        m_rarityDropdown.SetWithoutNotify(ALL);
        m_classDropdown.SetWithoutNotify(ALL);
        AdjustCellSize();
        UpdateCharacterListSlots();
        Filter();
        if (IsChoosing)
            m_deckService.NoteNewcomers();
        ListenWhileShown<OnUnitLevelUpSignal>(UpdateCharacterListSlots);
        ListenWhileShown<RewardClaimedSignal>(UpdateCharacterListSlots);
    }

    // At once, since the team or the map shows already.
    protected override void OnBeforeHide()
    {
        if (m_deckService.CurrentOpenDeckSlot != DeckService.NO_SLOT)
            m_deckService.SetSlotToPendingCharacter();
    }

    protected override void OnAfterHide() => DisableAllTooltips();

    protected override void OnRectChanged() => AdjustCellSize();

    private void AdjustCellSize()
    {
        m_gridLayout.CellSize = new Vector2(CELL_SHARE * Node.Size.X, CELL_HEIGHT);
        m_comingLayout.CellSize = new Vector2(COMING_SHARE * Node.Size.X, CELL_HEIGHT);
    }

    private void UpdateCharacterListSlots()
    {
        var heroes = m_deckService.AllCharacters.OrderByDescending(hero => hero.isUnlocked).ToList();
        foreach (var (position, card) in CharacterListViews.Index())
        {
            card.Node.SetParent((position < heroes.Count ? m_gridLayout : m_comingLayout).Node);
            if (position >= heroes.Count)
                card.SetupUnlockLevelWithouCharacter(position);
            else if (heroes[position].isUnlocked)
                Fill(card, heroes[position]);
            else
                card.Lock(heroes[position]);
        }
        UpdateCounterText(m_deckService.AllUnlockedCharacters.Count, MAX_AMOUNT);
    }

    private void UpdateCounterText(int unlockedCharacters, int allCharacter) =>
        m_unitListCounter.Text = $"<size=48><color=#EAD463>{unlockedCharacters}</size></color>/{allCharacter}";

    private void Fill(BattleCharacterSelectionSlotView card, CharacterDeckInfo hero)
    {
        card.Reset();
        card.Setup(hero, hasTooltip: IsChoosing, DisableAllTooltips);
        card.MarkAsInTeam(m_deckService.HasCharacterInPlayerDeck(hero.data.Key));
        UpdateButtonListeners(card, hero);
    }

    // Where only the details are on offer, a click on the card opens them.
    private void UpdateButtonListeners(BattleCharacterSelectionSlotView card, CharacterDeckInfo hero)
    {
        if (!IsChoosing || m_deckService.HasCharacterInPlayerDeck(hero.data.Key))
        {
            card.OverrideMainButtonFunction(ShowDetails);
            return;
        }
        card.SetPrimaryAction(Select, "tooltip.select");
        card.SetSecondaryAction(ShowDetails, "tooltip.details");

        void ShowDetails() => m_sharedInfo.ShowCharacterDetails(hero);

        void Select()
        {
            m_deckService.SetCharacter(hero);
            m_sharedInfo.ShowCharacterSelection();
            Hide();
        }
    }

    private void Filter()
    {
        foreach (var card in CharacterListViews)
            card.Node.SetActive(FilterByRarity(card.CurrentData) && FilterByClass(card.CurrentData));
        m_coming.SetActive(m_comingLayout.Node.Children.Any(card => card.IsActiveSelf));
        m_noMatch.SetActive(!CharacterListViews.Any(card => card.Node.IsActiveSelf));
        m_scroll.ScrollToStart();
    }

    private bool FilterByRarity(CharacterDeckInfo? hero) =>
        m_rarityDropdown.Value == ALL || hero?.data.Rarity == m_rarityDropdown.Value;

    private bool FilterByClass(CharacterDeckInfo? hero) =>
        m_classDropdown.Value == ALL || hero?.data.Category == m_classes[m_classDropdown.Value - 1];

    private void DisableAllTooltips()
    {
        foreach (var card in CharacterListViews)
            card.DisableTooltip();
    }
}
