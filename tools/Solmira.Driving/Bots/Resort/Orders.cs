using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Production;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Trade;

namespace Solmira.Driving.Bots.Resort;

/// <summary>The jobs that quests, boxes and deals call for, down to their herbs, after what is held or on its way.</summary>
internal sealed class Orders
{
    private readonly GameDriver m_game;
    private readonly Dictionary<int, Job> m_recipes = [];
    private readonly Dictionary<int, int> m_spare = [];
    private readonly Dictionary<int, int> m_coming = [];
    private readonly Dictionary<int, int> m_kept;

    public Orders(GameDriver game)
    {
        m_game = game;
        foreach (var producer in game.Producers)
        {
            foreach (var job in game.JobsOf(producer))
                m_recipes[job.Product!.ItemId] = job;
            var queued = producer.JobsInTheQueue.Select(queued => queued.Job.Product!);
            foreach (var product in queued.Concat(game.Production.GetListOccupiedShelves(producer)))
                m_coming[product.ItemId] = Coming(product.ItemId) + product.Quantity;
        }

        var goals = game.OpenGoals.ToLookup(goal => goal.ParentQuest is Quest { Category: QuestCategory.Story });
        foreach (var goal in goals[true])
            Serve(goal);
        ForTheStory = [.. Jobs];
        m_kept = m_spare.ToDictionary(
            one => one.Key,
            one => game.Storage.GetItemAmount(one.Key) + Coming(one.Key) - one.Value
        );
        var ships = game.Ships.Where(ship => ship.IsUnlocked).Select(ship => Asked(game.BoxesOf(ship.LaneIndex)));
        var deals = game.OpenDeals.Select(deal => deal.Requirements.SummedItems());
        var booth = game.Parties.CurrentPartyRoom?.Requirements.FirstOrDefault(one => one.Any(crate => !crate.IsDone));
        var crates = Asked([.. booth?.Cast<DealItemRequirement>() ?? []]).Chunk(1);
        foreach (var part in deals.Concat(ships).Concat(crates).OrderBy(Effort).SelectMany(asked => asked))
            Need(part.ItemId, part.Quantity);
        foreach (var goal in goals[false])
            Serve(goal);
    }

    /// <summary>The most urgent first.</summary>
    public List<Job> Jobs { get; } = [];

    public IReadOnlyList<Job> ForTheStory { get; }

    /// <summary>How many of those held or on their way nobody has asked for.</summary>
    public int Spare(int itemId) =>
        m_spare.TryGetValue(itemId, out var spare) ? spare : m_game.Storage.GetItemAmount(itemId) + Coming(itemId);

    /// <summary>Whether the story does not wait for it.</summary>
    public bool CanGiveAway(ItemRequirement part) =>
        m_game.Storage.GetItemAmount(part.ItemId) - m_kept.GetValueOrDefault(part.ItemId) >= part.Quantity;

    public bool CanMake(int itemId) =>
        m_recipes.TryGetValue(itemId, out var job)
        && job.Requirements.SummedItems().All(input => CanMake(input.ItemId));

    /// <summary>The seconds that making what is missing takes.</summary>
    public int Effort(IEnumerable<ItemRequirement> asked) =>
        asked.Sum(part =>
            Math.Max(0, part.Quantity - m_game.Storage.GetItemAmount(part.ItemId))
            * (m_recipes.GetValueOrDefault(part.ItemId)?.BaseTime ?? 0)
        );

    private static IEnumerable<ItemRequirement> Asked(DealItemRequirement[] boxes) =>
        boxes.Where(box => !box.IsDone).Select(box => box.ItemRequirement);

    private int Coming(int itemId) => m_coming.GetValueOrDefault(itemId);

    private void Serve(GoalBase goal)
    {
        if (m_recipes.Values.FirstOrDefault(job => m_game.Item(job.Product!.ItemId).Key == goal.Key) is not { } job)
            return;
        var id = job.Product!.ItemId;
        if (goal is GetMeItemGoal)
            Need(id, goal.Quantity);
        else if (goal is PutProductInProductionGoal)
            Order(job, goal.Lacking * job.Product.Quantity);
        else if (goal is CollectItemGoal)
            Order(job, goal.Lacking - Coming(id));
    }

    private void Need(int itemId, int amount)
    {
        m_spare[itemId] = Spare(itemId) - amount;
        if (CanMake(itemId))
            Order(m_recipes[itemId], -m_spare[itemId]);
    }

    private void Order(Job job, int amount)
    {
        for (var product = job.Product!; amount > 0; amount -= product.Quantity)
        {
            foreach (var input in job.Requirements.SummedItems())
                Need(input.ItemId, input.Quantity);
            m_spare[product.ItemId] = Spare(product.ItemId) + product.Quantity;
            Jobs.Add(job);
        }
    }
}
