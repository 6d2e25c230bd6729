using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Lessons.Steps.Buttons;

/// <summary>Has the card of a hero on the board tapped, which opens the box that enhances it. Nothing calls this yet.</summary>
internal sealed class ClickOnBattleUnitUpgradeHUDTutorialStep(string unitKey) : ClickOnButtonTutorialStep
{
    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    protected override string MissingButtonError => $"HUD to upgrade unit {unitKey} does not exist";

    protected override Button? GetButton() =>
        m_hud.CurrentCharacterList.GetValueOrDefault(unitKey)?.UpgradeButton is { Node.IsActive: true } button
            ? button
            : null;
}

/// <summary>Has the enhance button of the open info box pressed. Nothing calls this yet.</summary>
internal sealed class ClickOnUpgradeBattleUnitTutorialStep : ClickOnButtonTutorialStep
{
    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    protected override string MissingButtonError => "Unit Info View is not active or cant ugprade unit";

    protected override Button? GetButton() =>
        m_hud.UnitInfoView.UpgradeUnitButton is { Node.IsActive: true } button ? button : null;
}

/// <summary>Has the buy button of a card tapped. Nothing calls this yet.</summary>
internal sealed class ClickOnCharacterShopItemViewTutorialStep : ClickOnButtonTutorialStep
{
    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    private readonly Func<string?> m_unitKey;

    public ClickOnCharacterShopItemViewTutorialStep(string unitKey) => m_unitKey = () => unitKey;

    /// <summary>The card of one of the heroes on the board, counted from 0.</summary>
    public ClickOnCharacterShopItemViewTutorialStep(int placedUnitIndex) =>
        m_unitKey = () => m_unitManager.Allies.ElementAtOrDefault(placedUnitIndex)?.BattleUnitData.Key;

    // Once the hero is on the board, the card's other button lies over it.
    protected override Button? GetButton() =>
        m_hud.CurrentCharacterList.GetValueOrDefault(m_unitKey() ?? "") is { } card
            ? card.UpgradeButton.Node.IsActive
                ? card.UpgradeButton
                : card.BuyButton
            : null;
}
