using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Shop;

/// <summary>The rules of buying, merging and selling heroes while a round is prepared. A refusal changes nothing.</summary>
internal sealed class BattleShopManager(SignalBus signalBus, IOstrelSettings settings) : IInitializable
{
    public const string BLOCK_SELL_PANEL_UNTIL_STAGE = "min_level_to_sell_units";
    public const string DEFAULT_BLOCK_SELL_PANEL_UNTIL_STAGE = "stage_fp_01";

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly BattleStageManager m_battleStageManager = null!;

    [Inject]
    private readonly StageManager m_stageManager = null!;

    [Inject]
    private readonly DeckService m_deck = null!;

    [Inject]
    private readonly BattleManaManager m_manaManager = null!;

    [Inject]
    private readonly BattleManaService m_manaService = null!;

    [Inject]
    private readonly UnitSelectionManager m_selectionManager = null!;

    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    private OrderedDictionary<string, PlayerBattleUnitData> m_currentCharacterShopList = [];

    /// <summary>The heroes for the next stage; without any list, all heroes are on sale.</summary>
    public List<PlayerBattleUnitData>? shopData { get; set; }
    public IReadOnlyDictionary<string, PlayerBattleUnitData> CurrentAvailableCharacters => m_currentCharacterShopList;
    public bool IsSellLocked { get; set; }
    public bool IsOnSellZone { get; set; }
    public bool IsPreparing => m_battleStageManager.RoundState is PreparationState;

    public void Initialize()
    {
        signalBus.Subscribe<OnStageStartedSignal>(() =>
        {
            shopData = m_deck.GetPlayerDeckAsUnitData();
            Setup();
        });
        signalBus.Subscribe<OnTapOnGridSignal>(OnTapOnGridSignal);
        signalBus.Subscribe<OnRoundStartedSignal>(OnRoundStartSignal);
        signalBus.Subscribe<OnRoundStateStartedSignal>(OnRoundStateStartSignal);
    }

    public void Setup() => SetAvailableShopCharacters(shopData ?? m_unitManager.AllyUnitDatas);

    public void SetAvailableShopCharacters(IEnumerable<PlayerBattleUnitData> characterInfoDatas)
    {
        m_currentCharacterShopList = [];
        foreach (var data in characterInfoDatas)
            m_currentCharacterShopList.TryAdd(data.Key, data);
    }

    /// <summary>The hero's unit, if it is on the board.</summary>
    public BattleUnit? FindUnit(BattleUnitData data) => m_unitManager.GetBattleUnitByKey(data.Key, BattleUnitType.Ally);

    public void TryBuyUnit(PlayerBattleUnitData battleUnitData, BattleGridNode battleGridNode)
    {
        if (!IsPreparing)
            ShowCantBuyUnitFloatText();
        else if (battleGridNode.IsEnemyNode)
            ShowEnemyGridNode();
        else if (!battleGridNode.IsAvailable())
            ShowNodeNotAvailable();
        else if (!m_manaManager.HasEnoughtMana(BattleManaManager.CostAt(battleUnitData, 0)))
            ShowNotEnoughManaFloatText();
        else if (!CanBuyUnit(battleUnitData, battleGridNode))
            ShowCantBuyUnitFloatText();
        else
            BuyUnit(battleUnitData, battleGridNode);
    }

    public bool CanBuyUnit(PlayerBattleUnitData battleUnitData, BattleGridNode? battleGridNode) =>
        IsPreparing && FindUnit(battleUnitData) is null && battleGridNode is { IsEmpty: true };

    public void BuyUnit(PlayerBattleUnitData battleUnitData, BattleGridNode battleGridNode)
    {
        if (m_unitManager.SpawnUnitToBattle(battleUnitData, BattleUnitType.Ally, battleGridNode) is not { } unit)
            return;
        m_manaService.BuyUnit(unit, battleUnitData);
        signalBus.Fire(new OnBuyUnitSignal(battleUnitData));
    }

    public void TryEnhanceUnit(PlayerBattleUnitData unitData)
    {
        if (CanMergeUnit(unitData))
        {
            MergeUnit(unitData);
            return;
        }
        ShowNotEnoughManaFloatText();
        Log.Info($"You can't upgrade this unit {unitData.Key}");
    }

    // A hero that is not on the board counts as being at its highest merge level.
    public bool CanMergeUnit(PlayerBattleUnitData unitData) =>
        IsPreparing
        && !m_unitManager.IsUnitOnMaxMergeLevel(unitData.Key, BattleUnitType.Ally)
        && m_manaManager.HasEnoughtMana(m_manaManager.GetUnitCost(unitData));

    public void MergeUnit(PlayerBattleUnitData unitData)
    {
        m_manaService.MergeUnit(unitData);
        m_unitManager.MergeUnit(unitData);
        signalBus.Fire(new OnMergeUnitSignal(unitData));
    }

    public void TrySellUnit(PlayerBattleUnitData unitData)
    {
        if (CanSellUnit(unitData))
            SellUnit(unitData);
        else
            Log.Info($"You can't sell this character {unitData.Key}");
    }

    public bool CanSellUnit(PlayerBattleUnitData unitData) =>
        IsPreparing && FindUnit(unitData) is not null && CanSellUnits();

    public void SellUnit(PlayerBattleUnitData unitData)
    {
        m_manaService.SellUnit(unitData);
        m_unitManager.RemoveUnitFromBattle(unitData.Key, BattleUnitType.Ally);
        signalBus.Fire(new OnSellUnitSignal(unitData));
    }

    /// <summary>Whether the campaign has come far enough for selling, and the tutorial allows it.</summary>
    public bool CanSellUnits()
    {
        var gate = settings.Get("", BLOCK_SELL_PANEL_UNTIL_STAGE, DEFAULT_BLOCK_SELL_PANEL_UNTIL_STAGE);
        var stage = m_stageManager.GetStageIndex(m_battleStageManager.CurrentStage.StageData.Key);
        return !IsSellLocked && stage >= m_stageManager.GetStageIndex(gate);
    }

    public void ShowEnemyGridNode() => m_manaService.ShowRefusal("battle.shop.enemy_node_error");

    public void ShowNodeNotAvailable() => m_manaService.ShowRefusal("battle.shop.not_available_node");

    public void ShowCantBuyUnitFloatText() => m_manaService.ShowRefusal("battle.shop.cant_buy_generic");

    public void ShowNotEnoughManaFloatText() => m_manaService.ShowHasNotEnoughManaFloatText();

    private void OnTapOnGridSignal(OnTapOnGridSignal signal)
    {
        if (
            m_selectionManager.CurrentSelectedUnitData is PlayerBattleUnitData hero
            && FindUnit(hero) is null
            && signal.BattleGridNode.IsEmpty
        )
            TryBuyUnit(hero, signal.BattleGridNode);
    }

    private void OnRoundStartSignal() => m_hud.SetCharacters(m_currentCharacterShopList);

    private void OnRoundStateStartSignal(OnRoundStateStartedSignal signal)
    {
        if (signal.CurrentState is PreparationState or BattleState)
            m_hud.SetBarActive(signal.CurrentState is PreparationState);
    }
}
