using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Screens;

/// <summary>Scrolls the map to a stage, counted from 0, in some seconds of game time. Nothing calls this yet.</summary>
internal sealed class MoveMapScreenTutorialStep(int levelToFocus, float time = 0) : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        var map = m_screenManager.GetScreen<MapScreen>();
        map.SetPosition(map.PositionForIndex(levelToFocus), time);
        Run(Coroutiner.DoWaitForSeconds(CompleteStep, time));
    }
}
