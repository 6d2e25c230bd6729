using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Gifts;

namespace Solmira.Resort.Lessons.Steps.Levels;

/// <summary>
/// Lets the player open the gift that is on the screen, and any that follow it. Nothing calls this yet.
/// </summary>
internal sealed class CloseLootboxScreenTutorialStep : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        if (!m_screenManager.IsShown<LootBoxScreen>())
        {
            CompleteStep();
            return;
        }
        LockManager.AllowClickOnGameObjects([m_screenManager.GetScreen<LootBoxScreen>().m_openButton.Node]);
        CompleteOn<OnScreenAfterHideSignal>(signal =>
            signal.Screen is LootBoxScreen && !m_screenManager.IsShown<LootBoxScreen>()
        );
    }
}
