using Corvane.Models.DTO;
using Corvane.Models.Entities;

namespace Solmira.Resort.Guilds.Regattas;

// The board's tasks are drawn by the members' games, and only checked by the backend.
internal sealed partial class RegattaManager
{
    private const int MAX_RECURSIVE_GET_TASKS_AMOUNT = 100;

    /// <summary>For each kind of goal, how many tasks ago the guild drew it; 0 for one that has not been.</summary>
    private Dictionary<string, int> m_goalCountDown = [];

    public RegattaTasksInfo RegattaTasksInfo => new(m_goalCountDown);

    /// <summary>Where a quantity lies between its bounds, carried over to a scale.</summary>
    public static int GetThalesTheoremValue(
        int minScale,
        int maxScale,
        int minQuantity,
        int maxQuantity,
        int quantity
    ) =>
        maxQuantity == minQuantity
            ? minScale
            : minScale
                + (int)
                    Math.Round((quantity - minQuantity) * (maxScale - minScale) / (float)(maxQuantity - minQuantity));

    public void UpdateRegattaTasksInfo(RegattaTasksInfo info) => m_goalCountDown = info.Info ?? [];

    public void CreateAllTasks(bool canOverride)
    {
        if (RegattaGuildItem is null)
        {
            Log.Error("RegattaGuildItem is Null");
            m_endPoints.RequestGetRegattaGuild(_ => CreateAllTasks(false), ShowError, RegattaScreenTabType.SCREEN);
        }
        else if (m_regattaTasksData is [] || RegattaDefinitionData is not { } definition)
            Log.Error("There is nothing to make a regatta's board from.");
        else
            m_endPoints.RequestCreateAllTasks(
                [.. Enumerable.Range(0, definition.MaxTasks).Select(_ => CreateNewTask(setAvailableDate: false)!)],
                RegattaTasksInfo,
                _ => RefreshTasks(),
                ShowError,
                RegattaScreenTabType.TASKS,
                canOverride
            );
    }

    /// <summary>Null without the tables.</summary>
    /// <param name="setAvailableDate">Whether it replaces a taken task, and so has to wait.</param>
    public RegattaTaskDTO? CreateNewTask(bool setAvailableDate)
    {
        if (m_regattaTasksData is [] || RegattaDefinitionData is not { } definition)
            return null;
        StartAllGoalCountdowns();
        var data = GetRandomRegattaData(GetRandomDifficultyAndPercentage(definition), definition);
        var amount = Rng.Range(data.MinQuantity, data.MaxQuantity + 1);
        return new(
            m_timeManager.UtcNow.AddSeconds(setAvailableDate ? definition.SpeedUpTime : 0),
            60 * Scaled(data.MinTimeInHours, data.MaxTimeInHours),
            amount,
            Scaled(data.MinPoints, data.MaxPoints),
            data.ID
        );

        int Scaled(int min, int max) => GetThalesTheoremValue(min, max, data.MinQuantity, data.MaxQuantity, amount);
    }

    private static RegattaTaskDifficulty GetRandomDifficultyAndPercentage(RegattaDefinitionData definition)
    {
        var draw = Rng.Range(1, 101);
        return draw <= definition.EasyTasksPercentage ? RegattaTaskDifficulty.Easy
            : draw <= definition.MediumTasksPercentage ? RegattaTaskDifficulty.Medium
            : RegattaTaskDifficulty.Hard;
    }

    /// <summary>Those within the guild's reach, which is widened until there are any.</summary>
    private static List<RegattaTasksData> GetAllRegattaTasksByLevelRange(List<RegattaTasksData> tasks, int reach) =>
        Enumerable
            .Range(0, MAX_RECURSIVE_GET_TASKS_AMOUNT)
            .Select(run => tasks.FindAll(task => task.Level <= reach + 2 * run))
            .FirstOrDefault(found => found is not [], []);

    private static string KindOf(RegattaTasksData task) => $"{task.Goal.Type}";

    private List<RegattaTasksData> GetAllRegattaTaskDataByDifficulty(RegattaTaskDifficulty difficulty) =>
        m_regattaTasksData.FindAll(task => task.Difficulty == difficulty);

    /// <summary>When every kind of a difficulty is resting it tries the next harder one, and at last takes any task.</summary>
    private RegattaTasksData GetRandomRegattaData(RegattaTaskDifficulty difficulty, RegattaDefinitionData definition)
    {
        var reach = (int)(RegattaGuildItem?.AverageLevel ?? 0) + definition.TasksLevelThreshold;
        var rested = Enum.GetValues<RegattaTaskDifficulty>()
            .Where(tried => tried >= difficulty)
            .Select(tried => GetAllRegattaTasksByLevelRange(GetAllRegattaTaskDataByDifficulty(tried), reach))
            .Select(candidates => candidates.FindAll(IsRested))
            .FirstOrDefault(found => found is not []);
        var taken = Rng.Pick(rested ?? m_regattaTasksData);
        if (rested is not null)
            m_goalCountDown[KindOf(taken)] = 0;
        SumAllGoalCountdowns(KindOf(taken));
        return taken;

        bool IsRested(RegattaTasksData task) =>
            m_goalCountDown.GetValueOrDefault(KindOf(task)) is var count
            && (count == 0 || count >= definition.InternalTaskCooldown);
    }

    private void StartAllGoalCountdowns() =>
        m_regattaTasksData.ForEach(task => m_goalCountDown.TryAdd(KindOf(task), 0));

    private void SumAllGoalCountdowns(string goalType) =>
        m_goalCountDown = m_goalCountDown.ToDictionary(
            counter => counter.Key,
            counter => counter.Value + (counter.Value > 0 || counter.Key == goalType ? 1 : 0)
        );
}
