using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Lessons.Steps.Spotlighting;

/// <summary>Lights a unit on the board. The interface stays bright. Nothing calls this yet.</summary>
internal sealed class ActiveVignetteOnCharacterTutorialStep(string characterKey, Vector2 size)
    : SpotlightTutorialStep(vignetteOrderLayer: 30)
{
    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    protected override void Execute() =>
        Light(
            m_unitManager.GetBattleUnitByKey(characterKey)?.Node,
            $"unit {characterKey}",
            OverlayType.Circular,
            size,
            SortingLayers.CLICKABLE
        );
}
