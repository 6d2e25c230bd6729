using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.UI.Cells;

/// <summary>Keeps the cells of a row or a grid: it makes as many as a list needs, and hides the rest.</summary>
internal class CellList<TCell>(Func<Node> template) : Component
    where TCell : Component
{
    private readonly List<TCell> m_cells = [];

    public IEnumerable<TCell> Shown => m_cells.Where(cell => cell.Node.IsActiveSelf);

    public void Show<T>(IEnumerable<T> entries, Action<TCell, T> fill)
    {
        var count = 0;
        foreach (var entry in entries)
        {
            if (count == m_cells.Count)
                m_cells.Add(Node.Spawn<TCell>(template()));
            var cell = m_cells[count++];
            cell.Node.SetActive(true);
            fill(cell, entry);
        }
        foreach (var spare in m_cells.Skip(count))
            spare.Node.SetActive(false);
    }

    public void Clear() => m_cells.ForEach(cell => cell.Node.SetActive(false));
}

internal sealed class RewardList(Func<Node> template) : CellList<ItemRewardView>(template)
{
    public void Show(IEnumerable<Reward> rewards, bool hasX = true) =>
        Show(rewards, (cell, reward) => cell.Construct(reward, hasX));
}

internal sealed class RequirementList(Func<Node> template) : CellList<ItemRequirementView>(template)
{
    /// <summary>Shows the items and levels, and ticks those that are met.</summary>
    public void Show(IEnumerable<Requirement> requirements) =>
        Show(
            requirements.Where(one => one is ItemRequirement or PlayerLevelRequirement or ResortLevelRequirement),
            (cell, requirement) => cell.ConstructGenericRequirement(requirement, useCheckmark: true)
        );
}
