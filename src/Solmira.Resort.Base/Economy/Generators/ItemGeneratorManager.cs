using Solmira.Resort.Economy.Levels;
using HandOut = (Solmira.Common.Economy.Rewards.ItemReward? Reward, int GeneratorId, int Quantity);
using Pick = (bool Found, int Quantity, Solmira.Resort.Economy.Generators.IItemGenerator? Generator);

namespace Solmira.Resort.Economy.Generators;

/// <summary>
/// Hands out the items that are in limited supply. The forms named "WithoutRemoveItem" are previews: they record
/// nothing and do not mind how much is left.
/// </summary>
internal sealed class ItemGeneratorManager
{
    [Inject]
    private readonly ItemGeneratorPersistence m_persistence = null!;

    [Inject]
    private readonly PlayerPersistence m_player = null!;

    private List<IItemGenerator> m_active = [];
    private List<IItemGenerator> m_heldBack = [];

    public IReadOnlyList<IItemGenerator> ItemGenerators => m_active;

    public void Load(List<IItemGenerator> itemGenerators)
    {
        m_heldBack = itemGenerators.FindAll(row => row.IsReward && !m_persistence.HasRewardedGeneratorByID(row.Id));
        m_active = itemGenerators.FindAll(row => !m_heldBack.Contains(row));
    }

    public void AddItemGenerator(IItemGenerator itemGenerator) => m_active.Add(itemGenerator);

    /// <summary>Puts an earned generator to work, for good. Earning it again changes nothing.</summary>
    public void AddRewardedItemGenerator(int id)
    {
        if (m_heldBack.Find(held => held.Id == id) is not { } generator)
            return;
        m_heldBack.Remove(generator);
        AddItemGenerator(generator);
        m_persistence.AddRewardedGenerator(id);
        m_persistence.SetItemGeneratorPersistence(generator, 0);
    }

    public ItemReward? GetItemReward(ItemGeneratorSource source, int target) =>
        GetItemRewardWithGenerator(source, target).Reward;

    /// <summary>Also says what to give back if the reward is withdrawn; without a reward the id is -1.</summary>
    public HandOut GetItemRewardWithGenerator(ItemGeneratorSource source, int target)
    {
        var pick = GetItemGeneratorItemQuantity(source, target, m_player.CurrentPlayerLevel);
        if (pick.Generator is { } generator)
            m_persistence.SetItemGeneratorPersistence(generator, Used(generator) + pick.Quantity);
        return AsReward(pick);
    }

    public ItemReward? GetItemRewardWithoutRemoveItem(ItemGeneratorSource source, int target) =>
        GetItemRewardWithGeneratorWithoutRemoveItem(source, target).Reward;

    public HandOut GetItemRewardWithGeneratorWithoutRemoveItem(ItemGeneratorSource source, int target) =>
        AsReward(GetItemGeneratorItemQuantityWithoutRemoveItem(source, target, m_player.CurrentPlayerLevel));

    public Pick GetItemGeneratorItemQuantity(ItemGeneratorSource source, int target, int playerLevel) =>
        GetItemGeneratorItemQuantity(source, target, source, target, playerLevel);

    public Pick GetItemGeneratorItemQuantity(
        ItemGeneratorSource source,
        int target,
        ItemGeneratorSource source2,
        int target2,
        int playerLevel
    )
    {
        var pick = Roll(GetItemGenerators(source, target, source2, target2, playerLevel), playerLevel);
        if (pick.Generator is { } generator)
            pick.Quantity = Math.Min(pick.Quantity, generator.TotalQuantity - Used(generator));
        return pick;
    }

    public Pick GetItemGeneratorItemQuantityWithoutRemoveItem(
        ItemGeneratorSource source,
        int target,
        int playerLevel
    ) => Roll(GetItemGenerators(source, target, playerLevel), playerLevel);

    /// <summary>Those that a source may use now, in the order in which they get their roll.</summary>
    public List<IItemGenerator> GetItemGenerators(ItemGeneratorSource source, int target, int playerLevel) =>
        GetItemGenerators(source, target, source, target, playerLevel);

    /// <summary>Either source goes with either target.</summary>
    public List<IItemGenerator> GetItemGenerators(
        ItemGeneratorSource source,
        int target,
        ItemGeneratorSource source2,
        int target2,
        int playerLevel
    ) =>
        [
            .. from generator in m_active
            let parameter = generator.SourceParameter
            where generator.Source == source || generator.Source == source2
            where parameter == 0 || parameter == target || parameter == target2
            where playerLevel >= generator.MinLevel && Used(generator) < generator.TotalQuantity
            orderby generator.MinLevel
            select generator,
        ];

    public IItemGenerator? GetItemGeneratorById(int itemGeneratorId) =>
        m_active.Find(generator => generator.Id == itemGeneratorId);

    /// <summary>The item's first generator that has been started on and is not used up.</summary>
    public IItemGenerator? GetItemGeneratorByItemId(int itemId) =>
        m_active.Find(generator =>
            generator.ItemId == itemId
            && m_persistence.EntryOf(generator) is { } entry
            && entry.Quantity != generator.TotalQuantity
        );

    public void ReturnItemGenerator(int itemGeneratorId, int quantity) =>
        Return(GetItemGeneratorById(itemGeneratorId), quantity, nameof(ReturnItemGenerator), $"{itemGeneratorId}");

    public void ReturnItemGeneratorByItemId(int itemId, int quantity) =>
        Return(
            GetItemGeneratorByItemId(itemId),
            quantity,
            nameof(ReturnItemGeneratorByItemId),
            $"with itemId {itemId}"
        );

    private static Pick Roll(List<IItemGenerator> candidates, int playerLevel) =>
        candidates.Find(candidate => Rng.Range(1f, 100f) < Chance(candidate, playerLevel)) is { } chosen
            ? (true, Rng.Range(chosen.MinQuantity, chosen.MaxQuantity + 1), chosen)
            : default;

    private static float Chance(IItemGenerator generator, int playerLevel)
    {
        var levels = generator.MaxLevel - generator.MinLevel;
        var grown = levels == 0 ? 1 : Math.Clamp((playerLevel - generator.MinLevel) / (float)levels, 0, 1);
        return float.Lerp(generator.MinChance, generator.MaxChance, grown);
    }

    private static HandOut AsReward(Pick pick) =>
        pick.Generator is { } generator
            ? (new ItemReward(generator.ItemId, pick.Quantity), generator.Id, pick.Quantity)
            : (null, -1, 0);

    private int Used(IItemGenerator generator) => m_persistence.GetItemGeneratorUsedQuantity(generator);

    private void Return(IItemGenerator? generator, int quantity, string operation, string sought)
    {
        if (generator is null)
            Log.Error($"[{nameof(ItemGeneratorManager)}][{operation}] ItemGenerator {sought} is null");
        else
            m_persistence.SetItemGeneratorPersistence(generator, Math.Max(0, Used(generator) - quantity));
    }
}
