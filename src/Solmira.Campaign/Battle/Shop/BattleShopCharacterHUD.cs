using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Shop;

/// <summary>The shelf along the bottom of a fight, with the mana counter and a card for each hero of the deck.</summary>
internal sealed class BattleShopCharacterHUD : Component
{
    private const float SHELF_HEIGHT = 150;
    private const float CARDS_LEFT = 258;

    internal required Node m_bar;
    internal required Node m_cardContainer;

    [Inject]
    private readonly TavishInstantiator m_instantiator = null!;

    private readonly OrderedDictionary<string, CharacterShopItemView> m_currentCharacterList = [];

    public IReadOnlyDictionary<string, CharacterShopItemView> CurrentCharacterList => m_currentCharacterList;
    public required ManaView ManaHUD { get; init; }
    public required UnitStatusInfoView UnitInfoView { get; init; }

    // The cards lie outside the bar, since they show the ultimates while it is hidden.
    public static Node Template() =>
        Kit.Screen(
                new Node("Shelf").On("board/shelf").Solid().Tall(SHELF_HEIGHT).Docked(Anchor.Bottom),
                ManaView
                    .Template()
                    .Anchored(Anchor.BottomLeft, 18, 14)
                    .With(new HiddenDuringTalk())
                    .Out(out var bar)
                    .Out(out ManaView mana),
                Kit.Row()
                    .Named("Cards")
                    .Anchored(Anchor.BottomLeft, CARDS_LEFT, 14)
                    .With(new HiddenDuringTalk())
                    .Out(out var cards),
                UnitStatusInfoView
                    .Template()
                    .Anchored(Anchor.BottomLeft, 6, SHELF_HEIGHT + 112)
                    .Out(out UnitStatusInfoView info),
                SellPanelView.Template().Anchored(Anchor.BottomRight, 22, 14)
            )
            .Named("Shop")
            .With(
                new BattleShopCharacterHUD
                {
                    m_bar = bar,
                    m_cardContainer = cards,
                    ManaHUD = mana,
                    UnitInfoView = info,
                }
            );

    public void SetBarActive(bool isActive) => m_bar.SetActive(isActive);

    public void SetCharacters(IReadOnlyDictionary<string, PlayerBattleUnitData> showList)
    {
        foreach (var (key, data) in showList)
            if (!m_currentCharacterList.ContainsKey(key))
                CreateShopCharacter(data);
        foreach (var (key, card) in m_currentCharacterList)
            card.Node.SetActive(showList.ContainsKey(key));
    }

    protected override void OnCreate() => Listen<OnStageEndedSignal>(DestroyAllActiveViews);

    private void CreateShopCharacter(PlayerBattleUnitData battleUnitData) =>
        m_currentCharacterList[battleUnitData.Key] = m_instantiator.Instantiate<CharacterShopItemView>(
            CharacterShopItemView.Template(battleUnitData),
            m_cardContainer
        );

    private void DestroyAllActiveViews()
    {
        m_cardContainer.DestroyChildren();
        m_currentCharacterList.Clear();
    }
}
