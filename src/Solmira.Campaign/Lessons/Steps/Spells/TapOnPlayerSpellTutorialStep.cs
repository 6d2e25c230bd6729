using Solmira.Campaign.Battle.Spells;
using Solmira.Common.UI.Dragging;

namespace Solmira.Campaign.Lessons.Steps.Spells;

/// <summary>
/// Freezes the fight, with a spotlight on a spell, until the player takes hold of it. Nothing calls this yet.
/// </summary>
internal sealed class TapOnPlayerSpellTutorialStep(string playerSkillKey) : PlayerSkillTutorialStep(playerSkillKey)
{
    /// <inheritdoc cref="TutorialPointer.Data.Offset"/>
    public Vector2 UiPointerOffset { get; init; }

    protected override void OnStart(PlayerSkillUIItem playerSkillView) => Run(ForceClickOnUnitHUD(playerSkillView));

    private IEnumerator<Wait> ForceClickOnUnitHUD(PlayerSkillUIItem view)
    {
        yield return Wait.EndOfFrame;
        Freeze(nameof(TapOnPlayerSpellTutorialStep));
        Illuminate(view.IconTransform, OverlaySize.Small);
        Point(new(view.Node, PointerDirection.Right) { Offset = UiPointerOffset }, [view.Node]);
        yield return Wait.Until(() => DragNDrop.ActiveDrag == view.DraggableObject);
        CompleteStep();
    }
}
