using Solmira.Resort.Hud;

namespace Solmira.Resort.Lessons.Steps.Hud;

/// <summary>Has a button of the HUD pressed.</summary>
internal sealed class ClickOnHudButtonTutorialStep(Func<HUDElementsController, Button> pick) : ClickOnButtonTutorialStep
{
    [Inject]
    private readonly HUDElementsController m_hud = null!;

    protected override Button? GetButton() => pick(m_hud) is { Node.IsActive: true } button ? button : null;
}
