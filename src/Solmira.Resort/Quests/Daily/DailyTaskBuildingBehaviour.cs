using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Behaviours;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Quests.Daily.Screens;

namespace Solmira.Resort.Quests.Daily;

/// <summary>The reception: it shows the day's task, or until there is one, what is to come.</summary>
internal sealed class DailyTaskBuildingBehaviour : BuildingBehaviourBase
{
    private const string FLOATING_TEXT_KEY = "floating_text.daily_tasks_locked";

    [Inject]
    private readonly DailyTaskManager m_dailyTaskManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly LockedBuildingScreenController.Factory m_previews = null!;

    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen()
    {
        if (m_dailyTaskManager.ActiveDailyTask is null)
            ShowPreview();
        else if (!m_screenManager.IsShown<DailyTaskScreen>())
            m_screenManager.GetScreen<DailyTaskScreen>().Show();
    }

    private void ShowPreview()
    {
        if (m_shopItemManager.LevelGateOf(Building) is { } level)
            m_previews.Show(Building, level);
        else
            m_announcer.Refuse(FLOATING_TEXT_KEY);
    }
}
