using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Spells;
using Solmira.Common.Tutorial;
using Solmira.Common.UI.Dragging;

namespace Solmira.Campaign.Lessons.Steps.Shop;

internal enum DraggableElementEnum
{
    PlayerSkill,
    UnitShopItem,
}

/// <summary>Lets a spell or a card be dragged, or only be tapped. Nothing calls this yet.</summary>
internal sealed class SetDraggableEnabledTutorialStep(
    DraggableElementEnum draggableType,
    string draggableKey,
    bool dragEnabled
) : InstantTutorialStep
{
    [Inject]
    private readonly PlayerSkillUIController m_spellBar = null!;

    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    protected override void Execute()
    {
        if (draggableType == DraggableElementEnum.PlayerSkill)
            Set(m_spellBar.GetPlayerSkillView(draggableKey)?.DraggableObject, "Skill View");
        else
            Set(m_hud.CurrentCharacterList.GetValueOrDefault(draggableKey)?.DraggableObject, "characterShopItemView");
    }

    private void Set(DragNDrop? draggable, string kind)
    {
        if (draggable is null)
            Log.Error($"[{nameof(SetDraggableEnabledTutorialStep)}] {kind} Not Found: {draggableKey}");
        else
            draggable.SetDragEnabled(dragEnabled);
    }
}
