using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Screens;

/// <summary>Takes the player to the map, unless they are there.</summary>
internal sealed class OpenMapScreenTutorialStep : InstantTutorialStep, ILeadsToMap
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly PreBattleSharedInfo m_sharedInfo = null!;

    protected override void Execute()
    {
        if (!m_screenManager.IsShown<MapScreen>())
            m_sharedInfo.ShowHome();
    }
}
