using Solmira.Campaign.Battle.Shop;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>Shows or hides a hero's card, if the shelf has it. Nothing calls this yet.</summary>
internal sealed class SetCharacterShopItemTutorialStep(string characterKey, bool isToShow) : InstantTutorialStep
{
    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    protected override void Execute() =>
        m_hud.CurrentCharacterList.GetValueOrDefault(characterKey)?.Node.SetActive(isToShow);
}
