using System.Runtime.CompilerServices;
using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Celebrations;

namespace Solmira.Resort.Lessons;

/// <summary>
/// Leaves a player whose tutorial was cut short with what it would have left behind. Nothing calls this yet.
/// </summary>
internal abstract class TutorialSafeComplete
{
    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    /// <param name="activeNext">Whether the tutorial's successor may start.</param>
    public abstract void OnSafeComplete(bool activeNext);

    protected virtual void ExecuteEnsuredActions() { }

    protected void StartNextTutorial(string currentTutorial)
    {
        if (m_tutorialManager.GetTutorial(currentTutorial)?.NextTutorialName is { Length: > 0 } next)
            m_tutorialManager.TryStartTutorial(next);
    }
}

/// <summary>Ensures a level, items, buildings and residents of the resort. Nothing calls this yet.</summary>
internal abstract class TavishTutorialSafeComplete : TutorialSafeComplete
{
    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly ActorService m_actorService = null!;

    protected EnsuredLevel Level { get; init; } = new(1, 0);
    protected IReadOnlyList<EnsuredItems> Items { get; init; } = [];
    protected IReadOnlyList<EnsuredBuilding> Buildings { get; init; } = [];
    protected IReadOnlyList<int> UnlockedActors { get; init; } = [];

    protected override void ExecuteEnsuredActions()
    {
        EnsureLevel();
        EnsureItems();
        EnsureBuildings();
        EnsureActors();
    }

    private static void Report(string deed, [CallerMemberName] string action = "") =>
        Log.Info($"<color=green>[{nameof(TavishTutorialSafeComplete)}.{action}] {deed}</color>");

    private void EnsureLevel()
    {
        var (level, experience) = Level;
        if (m_playerManager.CurrentLevel > level)
            return;
        var past = Enumerable.Range(m_playerManager.CurrentLevel, level - m_playerManager.CurrentLevel);
        var missing = past.Sum(m_playerManager.GetLevelTotalXp) + experience - m_playerManager.CurrentXp + 1;
        if (missing < 1)
            return;
        m_playerManager.AddXp(missing, ActionType.Tutorial, "");
        Report($"Added {missing} experience to reach level {level} with {experience} experience");
        m_screenManager.GetScreen<LevelUpScreen>().Hide();
    }

    private void EnsureItems()
    {
        foreach (var (id, quantity) in Items)
        {
            var missing = quantity - m_storageManager.GetItemAmount(id);
            if (missing < 1)
                continue;
            m_storageManager.AddItem(
                id,
                missing,
                ActionType.Tutorial,
                AnalyticsOrigin.Storage,
                detailedOrigin: nameof(TutorialSafeComplete)
            );
            var name = m_itemManager.FindItem(id)?.Name ?? $"item with id {id}";
            Report($"Added {missing} {name} to reach a total of {quantity}");
        }
    }

    private void EnsureBuildings()
    {
        foreach (var (key, level) in Buildings)
        foreach (var view in m_buildingService.BuildingViews.Where(view => view.ModelKey == key).ToList())
        {
            view.Building?.ForceImmediateBuildingUpgrade(level);
            Report($"Forcing upgrade of {key} to level {level}");
        }
    }

    private void EnsureActors()
    {
        foreach (var id in UnlockedActors.Where(id => !m_actorService.IsUnlocked(id)))
        {
            m_actorService.UnlockActor(id);
            Report($"Unlocked actor with id {id}");
        }
    }

    /// <param name="Experience">Within the level.</param>
    protected sealed record EnsuredLevel(int Level, int Experience);

    protected sealed record EnsuredItems(int ItemId, int Quantity);

    protected sealed record EnsuredBuilding(string BuildingKey, int Level);
}
