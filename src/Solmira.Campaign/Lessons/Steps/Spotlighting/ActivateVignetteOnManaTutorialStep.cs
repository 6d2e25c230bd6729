using Solmira.Campaign.Battle.Shop;

namespace Solmira.Campaign.Lessons.Steps.Spotlighting;

/// <summary>Lights the mana counter.</summary>
internal sealed class ActivateVignetteOnManaTutorialStep(Vector2 size) : SpotlightTutorialStep
{
    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    protected override void Execute() =>
        Light(m_hud.ManaHUD.Node, "mana", OverlayType.Circular, size, SortingLayers.HUD);
}
