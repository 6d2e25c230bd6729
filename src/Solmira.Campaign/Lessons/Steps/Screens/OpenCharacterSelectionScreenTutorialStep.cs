using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Campaign.BattleMeta.Campaign.Team;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Screens;

/// <summary>Opens the team screen for the stage that the map has selected, unless it is open.</summary>
internal sealed class OpenCharacterSelectionScreenTutorialStep : InstantTutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly PreBattleSharedInfo m_sharedInfo = null!;

    protected override void Execute()
    {
        if (m_screenManager.IsShown<CharacterSelectionScreen>())
            m_screenManager.GetScreen<CharacterSelectionScreen>().DisableAllTooltips();
        else
            m_sharedInfo.ShowCharacterSelection();
    }
}
