using Solmira.Driving.Bots.Resort.Chores;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;
using Solmira.Resort.Quests;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Driving.Bots.Resort;

/// <summary>What the bot has reached, and when. It knows more than the bot does, and decides nothing.</summary>
internal sealed class Diary(GameDriver game, TextWriter output)
{
    /// <summary>What a player saves up for is worth having already.</summary>
    private const int LEVELS_AHEAD = 2;

    private readonly HashSet<string> m_reached = [];
    private DateTime m_lastMove;
    private DateTime m_longestWaitEnd;
    private int m_moves;
    private int m_slips;

    public bool ListsMoves { get; init; }

    /// <summary>The longest time of the last visit with no chore to do.</summary>
    public TimeSpan LongestWait { get; private set; }

    public bool IsAllWon => game.Levels.CurrentLevel == TopLevel && Land.All(IsOpen) && Story.All(IsTold);

    private int TopLevel => game.Resolve<LevelUpManager>().MaxPlayerLevel;
    private IReadOnlyList<INeighborhoodModel> Land => game.Resolve<INeighborhoodDatasource>().Models;
    private IEnumerable<Quest> Story => game.Quests.Quests.Where(quest => quest.Category == QuestCategory.Story);

    private IEnumerable<string> Milestones =>
        [
            $"level {game.Levels.CurrentLevel}",
            $"resort level {game.Ranks.CurrentLevel}",
            .. game.Resolve<FeaturePersistence>().UnlockedFeatures.Select(key => $"feature {key}"),
            .. Land.Where(IsOpen).Select(land => $"land {land.Key}"),
            .. Story.Where(IsTold).Select(quest => $"quest {quest.Key}"),
            .. from building in game.Standing
            where !building.IsLocked && building.Model.Type != BuildingType.Decoration
            select $"building {building.ModelKey}",
        ];

    public void Begin(Visit visit)
    {
        (m_lastMove, LongestWait, m_moves, m_slips) = (game.Now, TimeSpan.Zero, 0, 0);
        if (m_reached.Count == 0)
            m_reached.UnionWith(Milestones);
        if (!visit.IsFirst)
            Write($"finds to collect: {Listed(Ready)}; next is {Next}");
    }

    public void Did(IChore chore, DateTime start)
    {
        NoteWait(start);
        m_moves++;
        if (ListsMoves)
            Write($"  {chore.GetType().Name}, {game.ResortCoins} coins");
        foreach (var milestone in Milestones.Append($"first {chore.GetType().Name}").Where(m_reached.Add))
            Write(milestone);
    }

    public void Slipped(IChore chore, DriverException slip)
    {
        m_slips++;
        if (ListsMoves)
            Write(
                $"  {chore.GetType().Name} slipped on {game.FrontScreen?.GetType().Name ?? "the map"}: {slip.Message.Split(" On the screen:")[0]}"
            );
    }

    public void End(Visit visit)
    {
        NoteWait(game.Now);
        if (ListsMoves)
            ListWhatWaits();
        Write(
            $"leaves at level {game.Levels.CurrentLevel} + {game.Levels.CurrentXp} xp with {game.ResortCoins} coins "
                + $"({Idle([game.Item(Glances.COINS)])} without a use), {game.Gems} gems, "
                + $"{HeldMaterials.Sum(game.Amount)} materials ({Idle(HeldMaterials)} without a use), shed {Fill(ItemType.FACTORY_PRODUCT)}, warehouse {Fill(ItemType.BUD)}; "
                + $"{m_moves} chores, {m_slips} slips, {game.Quests.ActiveQuests.Count} quests open, "
                + $"longest wait {LongestWait.TotalSeconds:0} s until {m_longestWaitEnd:HH:mm}"
        );
        if (visit.Next.Day > visit.Day)
            Write($"holds {Listed(Holdings)}");
    }

    public void Close(Visit last) =>
        output.WriteLine(
            $"level {game.Levels.CurrentLevel} of {TopLevel}, quests {Story.Count(IsTold)} of {Story.Count()}, "
                + $"land {Land.Count(IsOpen)} of {Land.Count}, day {last.Day}"
        );

    public void Write(string line)
    {
        var since = SinceArrival(game.Now);
        output.WriteLine($"day {since.Days + 1, 2} {since:hh\\:mm\\:ss}  {line}");
    }

    private void ListWhatWaits()
    {
        foreach (var deal in game.OpenDeals)
            Write($"  deal: {string.Join(", ", deal.Requirements.SummedItems().Select(Describe))}");
        foreach (var producer in game.Producers)
            Write($"  {producer.FactoryKey}: {string.Join(", ", game.QueueOf(producer.FactoryKey))}");
        var materials = HeldMaterials.Select(item => $"{game.Amount(item)} {item.Key} ({Idle([item])})");
        Write($"  materials (and without a use): {string.Join(", ", materials)}");

        string Describe(ItemRequirement part) =>
            $"{game.Storage.GetItemAmount(part.ItemId)}/{part.Quantity} {game.Item(part.ItemId).Key}";
    }

    /// <summary>The places where something waits.</summary>
    private IEnumerable<string> Ready =>
        [
            .. from producer in game.Producers
            where game.WaitingIn(producer).Any()
            select producer.FactoryKey + (game.CanCollectFrom(producer) ? "" : " (no room)"),
            .. game.Ships.Where(ship => ship.GetCooldown() < game.Now).Select(ship => ship.CargoShipKey),
            .. game.Standing.Where(building => building.IsUpgradeComplete).Select(building => building.ModelKey),
        ];

    /// <summary>The first quest of the HUD, and what it still asks for.</summary>
    private string Next =>
        game.Quests.ActiveQuests.OrderBy(quest => quest.Category != QuestCategory.Story).FirstOrDefault() is { } quest
            ? $"{quest.Key}: {Listed(quest.Goals.Where(goal => !goal.IsCompleted).Select(goal => goal.Description))}"
            : "no quest";

    /// <summary>Coupons, blueprints and materials, of which some are more than can soon be used.</summary>
    private IEnumerable<string> Holdings =>
        from item in game.Resolve<IItemManager>().GetItems()
        where item.IsMaterial || item.ItemType is ItemType.COUPOM or ItemType.BLUEPRINTS
        where game.Amount(item) > 0
        select $"{game.Amount(item)} {item.Key}" + (item.IsMaterial ? $" ({Idle([item])} idle)" : "");

    private IEnumerable<IItem> HeldMaterials => game.Held(ItemType.FACTORY_PRODUCT).Where(item => item.IsMaterial);

    /// <summary>How many of some items are more than all that can soon be bought, built or opened would take.</summary>
    private int Idle(IEnumerable<IItem> items)
    {
        var uses = Uses.SelectMany(cost => cost.SummedItems()).ToLookup(part => part.ItemId, part => part.Quantity);
        return items.Sum(item => Math.Max(0, game.Amount(item) - uses[item.Id].Sum()));
    }

    private IEnumerable<IEnumerable<Requirement>> Uses =>
        [
            .. from card in game.Resolve<IShopItemManager>().ShopItems
            where card.AppealReward is not null
            from cost in Enumerable.Repeat(game.CostOf(card), Math.Max(0, game.CopiesLeft(card, LEVELS_AHEAD)))
            select cost,
            .. Land.Where(land => !IsOpen(land)).Select(land => land.Requirements),
            .. game
                .Standing.Concat([game.BuildingOf(StorageKeys.SHED), game.BuildingOf(StorageKeys.WAREHOUSE)])
                .Select(building => building.CurrentUpgradeRequirements ?? []),
        ];

    private bool IsOpen(INeighborhoodModel land) => game.Land.IsUnlocked(land.Id);

    private bool IsTold(Quest quest) => game.Quests.IsCompletedQuest(quest);

    private string Fill(ItemType kind) =>
        $"{game.Storage.GetTotalByType(kind)}/{game.Storage.GetStorageCapacity(kind)}";

    private void NoteWait(DateTime end)
    {
        if (end - m_lastMove > LongestWait)
            (LongestWait, m_longestWaitEnd) = (end - m_lastMove, Visit.Arrival.Date + SinceArrival(end));
        m_lastMove = game.Now;
    }

    private static string Listed(IEnumerable<string> words) => string.Join(", ", words.DefaultIfEmpty("nothing"));

    private static TimeSpan SinceArrival(DateTime time) => time - Visit.Arrival;
}
