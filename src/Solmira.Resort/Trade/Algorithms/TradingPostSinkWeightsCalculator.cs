using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Production;

namespace Solmira.Resort.Trade.Algorithms;

/// <summary>Gives every item its weight: the whole ten minutes that its job takes, and the weights of all that goes into it.</summary>
internal sealed class TradingPostSinkWeightsCalculator(GameFactoryManager factoryManager, IItemManager itemManager)
{
    private const int SECONDS_PER_WEIGHT = 600;

    private readonly Dictionary<IItem, Job> m_jobToProduce = [];
    private readonly Dictionary<IItem, List<DirectedEdge>> m_requirementsGraph = [];
    private readonly HashSet<IItem> m_visited = [];
    private bool m_calculated;

    /// <summary>Throws, before any weight has changed, unless each job makes one item of its own.</summary>
    public void Calculate()
    {
        if (m_calculated)
            return;
        m_calculated = true;
        InitGraph();
        foreach (var item in itemManager.GetItems())
            DFS(item);
    }

    private static int GetTimeWeight(Job job) => job.BaseTime / SECONDS_PER_WEIGHT;

    private void InitGraph()
    {
        var jobs = factoryManager.FactoriesDatas.SelectMany(row => row.JobsByLevels.Values).SelectMany(jobs => jobs);
        foreach (var job in jobs.Distinct())
        {
            if (job.Rewards.OfType<ItemReward>().ToList() is not [var reward])
                throw new InvalidDataException($"Job {job.Id} must make exactly one item.");
            var product = itemManager.GetItem(reward.ItemId);
            if (!m_jobToProduce.TryAdd(product, job))
                throw new InvalidDataException($"The item \"{product.Key}\" is made by two jobs.");
            m_requirementsGraph[product] = [.. job.Requirements.OfType<ItemRequirement>().Select(EdgeTo)];
        }
    }

    private DirectedEdge EdgeTo(ItemRequirement input) => new(itemManager.GetItem(input.ItemId), input.Quantity);

    private void DFS(IItem root)
    {
        if (!m_visited.Add(root))
            return;
        root.TradingPostWeight = m_jobToProduce.TryGetValue(root, out var job) ? GetTimeWeight(job) : 0;
        foreach (var edge in m_requirementsGraph.GetValueOrDefault(root) ?? [])
        {
            DFS(edge.ReachedVertex);
            root.TradingPostWeight += edge.Quantity * edge.ReachedVertex.TradingPostWeight;
        }
    }

    private readonly record struct DirectedEdge(IItem ReachedVertex, int Quantity);
}
