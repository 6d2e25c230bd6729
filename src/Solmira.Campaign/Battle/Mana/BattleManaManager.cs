using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Mana;

/// <summary>The mana of the running stage, and every price and refund. It refuses nothing: the shop checks first.</summary>
internal sealed class BattleManaManager(SignalBus signalBus, IOstrelSettings settings)
{
    public const string SELL_PENALTY_KEY = "unit_sell_penalty";

    private static readonly Color s_notEnoughManaColor = Color.Hex(0xFF6B5E);

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    public int CurrentMana
    {
        get;
        private set
        {
            field = value;
            signalBus.Fire(new OnUpdateManaSignal(value));
        }
    }

    /// <summary>What rounds and retries have given in this stage.</summary>
    public int ManaEarned { get; private set; }

    /// <summary>What purchases and merges have cost in this stage, less the refunds.</summary>
    public int ManaSpent { get; private set; }

    /// <summary>The price of raising a hero from a merge level, of which 0 is off the board. The last price repeats.</summary>
    public static int CostAt(PlayerBattleUnitData data, int mergeLevel) =>
        data.ManaCost is [] ? 0 : data.ManaCost[Math.Clamp(mergeLevel, 0, data.ManaCost.Length - 1)];

    /// <summary>For the start and the end of a stage.</summary>
    public void ResetMana() => (ManaEarned, ManaSpent, CurrentMana) = (0, 0, 0);

    public void AddMana(int quantity) => CurrentMana += quantity;

    public void RemoveMana(int quantity) => CurrentMana -= quantity;

    public void AddManaSpent(int value) => ManaSpent += value;

    public void RemoveManaSpent(int value) => ManaSpent -= value;

    public void SetupRound(int mana)
    {
        ManaEarned += mana;
        AddMana(mana);
    }

    public void SetupRetryRound(int currentMana, int retryMana, int manaEarned, int manaSpent)
    {
        ManaSpent = manaSpent;
        ManaEarned += retryMana + manaEarned;
        AddMana(currentMana + retryMana);
    }

    public void BuyUnit(PlayerBattleUnitData battleUnitData) => Pay(CostAt(battleUnitData, 0));

    /// <summary>Call it before the unit's merge level rises.</summary>
    public void MergeUnit(PlayerBattleUnitData battleUnitData) => Pay(GetUnitCost(battleUnitData));

    /// <summary>Call it while the unit is still on the board.</summary>
    public void SellUnit(PlayerBattleUnitData battleUnitData)
    {
        var refund = GetConvertedSellCost(battleUnitData);
        RemoveManaSpent(refund);
        AddMana(refund);
    }

    /// <summary>The price of buying the hero or, if it is on the board, of its next star.</summary>
    public int GetUnitCost(PlayerBattleUnitData battleUnitData) =>
        CostAt(battleUnitData, StatsOnBoard(battleUnitData)?.MergeLevel ?? 0);

    public int GetAccumulativeUnitCost(PlayerBattleUnitData battleUnitData) =>
        battleUnitData.ManaCost.Take(StatsOnBoard(battleUnitData)?.MergeLevel ?? 0).Sum();

    public int GetSellCost(PlayerBattleUnitData battleUnitData) =>
        StatsOnBoard(battleUnitData) is { } current
            ? battleUnitData
                .UnitStatsList.Where(stats => stats.Level == current.Level && stats.MergeLevel <= current.MergeLevel)
                .Sum(stats => CostAt(battleUnitData, stats.MergeLevel - 1))
            : 0;

    /// <summary>The refund, after the penalty.</summary>
    public int GetConvertedSellCost(PlayerBattleUnitData battleUnitData) =>
        (int)MathF.Round(settings.Get("", SELL_PENALTY_KEY, 1f) * GetSellCost(battleUnitData));

    public bool HasEnoughtMana(int price) => CurrentMana >= price;

    /// <summary>A price as text, in red while the player cannot pay it.</summary>
    public string FormatPrice(int price) =>
        HasEnoughtMana(price) ? $"{price}" : $"<color={s_notEnoughManaColor}>{price}</color>";

    private BattleUnitStatsData? StatsOnBoard(BattleUnitData data) =>
        m_unitManager.GetBattleUnitByKey(data.Key, BattleUnitType.Ally)?.CurrentMergeStatsData;

    private void Pay(int price)
    {
        AddManaSpent(price);
        RemoveMana(price);
    }
}
