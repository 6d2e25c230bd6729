using Solmira.Campaign.Battle.Shop;

namespace Solmira.Campaign.Lessons.Steps.Spotlighting;

/// <summary>Lights a hero's card. Nothing calls this yet.</summary>
internal sealed class ActivateVignetteOnUnitViewTutorialStep(string unitKey, Vector2 size) : SpotlightTutorialStep
{
    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    protected override void Execute() =>
        Light(
            m_hud.CurrentCharacterList.GetValueOrDefault(unitKey)?.Node,
            $"card {unitKey}",
            OverlayType.Circular,
            size,
            SortingLayers.HUD
        );
}
