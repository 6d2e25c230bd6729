using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.Battle.Mana;

/// <summary>Changes the mana and shows it: an amount rises from the counter, and drops fly to it or from it.</summary>
internal sealed class BattleManaService(I18N i18N, AssetService assetService, FloatingText.PoolManager floatingTexts)
{
    public const string ADDED_MANA_TEXT_KEY = "battle.mana.added_mana";
    public const string REMOVED_MANA_TEXT_KEY = "battle.mana.removed_mana";
    public const string NOT_ENOUGH_MANA_TEXT_KEY = "battle.mana.has_not_enough_mana";

    /// <summary>It stays between the counter and the sheet of the selected hero.</summary>
    private static readonly FloatingMotion s_manaMotion = new(
        new Vector2(0, 12),
        Seconds: 1.6f,
        StartScale: 1.5f,
        0.8f
    );

    [Inject]
    private readonly BattleManaManager m_manaManager = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly BattleExplosionService m_explosionService = null!;

    [Inject]
    private readonly ManaView m_manaView = null!;

    private bool m_animationLocked;

    public void SetupRound(int mana)
    {
        m_manaManager.SetupRound(mana);
        if (mana != 0)
            ExplodeManaFromHUD(mana);
    }

    public void SetupRetryRound(int currentMana, int retryMana, int manaEarned, int manaSpent)
    {
        m_manaManager.SetupRetryRound(currentMana, retryMana, manaEarned, manaSpent);
        if (retryMana != 0)
            ShowGain(retryMana);
    }

    public void BuyUnit(BattleUnit battleUnit, PlayerBattleUnitData battleUnitData)
    {
        m_manaManager.BuyUnit(battleUnitData);
        ShowPayment(battleUnit, BattleManaManager.CostAt(battleUnitData, 0));
    }

    /// <inheritdoc cref="BattleManaManager.MergeUnit"/>
    public void MergeUnit(PlayerBattleUnitData battleUnitData)
    {
        var price = m_manaManager.GetUnitCost(battleUnitData);
        m_manaManager.MergeUnit(battleUnitData);
        if (m_unitManager.GetBattleUnitByKey(battleUnitData.Key, BattleUnitType.Ally) is { } unit)
            ShowPayment(unit, price);
    }

    /// <inheritdoc cref="BattleManaManager.SellUnit"/>
    public void SellUnit(PlayerBattleUnitData battleUnitData)
    {
        var refund = m_manaManager.GetConvertedSellCost(battleUnitData);
        m_manaManager.SellUnit(battleUnitData);
        ShowGain(refund);
    }

    public void ShowUpdateManaFloatText(string textKey, int cost) =>
        floatingTexts.Create(
            new FloatingText.Data($"{i18N.Get(textKey)}{cost}", m_manaView.FloatTextPosition)
            {
                FontStyle = FontStyleType.Blue,
                Icon = assetService.GetIcon("mana"),
                ReverseArrangement = true,
                Motion = s_manaMotion,
            }
        );

    public void ShowHasNotEnoughManaFloatText() => ShowRefusal(NOT_ENOUGH_MANA_TEXT_KEY);

    /// <summary>Tells the player why the shop did not do what was asked.</summary>
    public void ShowRefusal(string textKey) =>
        floatingTexts.Refuse(new FloatingText.Data(i18N.Get(textKey)) { FontStyle = FontStyleType.Blue });

    /// <summary>Flies drops from the middle of the screen to the counter.</summary>
    public void ExplodeManaFromHUD(int quantity) =>
        ExplodeMana(
            null,
            Vector2.Zero,
            quantity,
            isFromMiddle: true,
            isTargetWorldPosition: false,
            isWorldPosition: true,
            shouldPunch: true
        );

    /// <summary>Flies drops from the counter to a unit.</summary>
    public void ExplodeManaFromUnit(Node unit, int quantity) =>
        ExplodeMana(
            unit,
            Vector2.Zero,
            quantity,
            isFromMiddle: false,
            isTargetWorldPosition: true,
            isWorldPosition: false,
            shouldPunch: false
        );

    public void ExplodeMana(
        Node? target,
        Vector2 origin,
        int quantity,
        bool isFromMiddle,
        bool isTargetWorldPosition,
        bool isWorldPosition,
        bool shouldPunch
    )
    {
        if (!m_animationLocked)
            m_explosionService.Explode(
                ExplosionType.Mana,
                quantity,
                isWorldPosition,
                origin,
                target,
                isFromMiddle,
                "",
                shouldPunch,
                isTargetWorldPosition
            );
    }

    /// <summary>Holds back the flying drops, and nothing else.</summary>
    public void LockAnimation(bool isToLock) => m_animationLocked = isToLock;

    private void ShowGain(int mana)
    {
        ShowUpdateManaFloatText(ADDED_MANA_TEXT_KEY, mana);
        ExplodeManaFromHUD(mana);
    }

    private void ShowPayment(BattleUnit unit, int price)
    {
        ShowUpdateManaFloatText(REMOVED_MANA_TEXT_KEY, price);
        ExplodeManaFromUnit(unit.Node, price);
    }
}
