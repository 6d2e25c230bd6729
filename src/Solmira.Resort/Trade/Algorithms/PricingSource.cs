using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Resort.Trade.Algorithms;

/// <summary>A source that pays coins and experience by what the goods are worth.</summary>
internal abstract class PricingSource : ISourceAlgorithm
{
    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    [Inject]
    private readonly IProducers m_producers = null!;

    [Inject]
    protected PlayerManager Player { get; private set; } = null!;

    [Inject]
    protected IJsonNetConverter Json { get; private set; } = null!;

    public abstract void SetConstants(string constantsJson);

    public virtual List<Reward> GetRewards(List<Requirement> requirements, TradeLane? tradeLane)
    {
        var goods = requirements.OfType<ItemRequirement>().ToList();
        var coins = GetSoftcurrencyReward(goods.Sum(GetItemRequirementSoftCurrencyValue));
        List<Reward> rewards = [new ItemReward((int)ItemID.Soft_Currency, (int)MathF.Ceiling(coins))];
        if (!Player.IsXpBlock)
            rewards.Add(new ExperienceReward(GetXPReward(goods.Sum(ExperienceOf))));
        return rewards;
    }

    public List<Reward>? GetRewards(int quantity, bool isCargoShipItem) => null;

    public List<Reward> RecalculateRewardsWithNewMultiplier(
        List<Requirement> requirements,
        List<Reward> currentRewards,
        string factoryKey,
        float multiplier
    ) =>
        currentRewards.ConvertAll(reward =>
            reward is ItemReward { ItemId: (int)ItemID.Soft_Currency } coins
                ? new ItemReward(
                    coins.ItemId,
                    RecalculateSoftCurrency(coins.Quantity, requirements, factoryKey, multiplier)
                )
                : reward
        );

    protected abstract float GetSoftcurrencyReward(float value);

    protected abstract int GetXPReward(float experience);

    /// <summary>Raises the part of the coins that the factory's goods stand for.</summary>
    private int RecalculateSoftCurrency(
        int current,
        List<Requirement> requirements,
        string factoryKey,
        float multiplier
    )
    {
        float affected = 0,
            total = 0;
        foreach (var good in requirements.OfType<ItemRequirement>())
        {
            var value = GetItemRequirementSoftCurrencyValue(good);
            if (m_producers.GetFactoryKeyByItem(good.ItemId) == factoryKey)
                affected += value /= multiplier;
            total += value;
        }
        return total > 0 ? current + (int)((multiplier - 1) * (affected * (current / total))) : current;
    }

    private float GetItemRequirementSoftCurrencyValue(ItemRequirement good) =>
        m_powerupManager.GetItemPriceWithModifiers(good.ItemId) * good.Quantity;

    private float ExperienceOf(ItemRequirement good) => m_itemManager.GetItem(good.ItemId).BaseXp * good.Quantity;
}

/// <summary>Pays the goods' worth times two fixed factors.</summary>
internal sealed class SoftCurrencyAndXPSourceAlgorithm : PricingSource
{
    public float SoftCurrencyMultiplier { get; private set; }
    public float XpMultiplier { get; private set; }

    public override void SetConstants(string constantsJson)
    {
        var constants = Json.ReadOr(constantsJson, [1.2f, 2.4f], this, count: 2);
        (SoftCurrencyMultiplier, XpMultiplier) = (constants[0], constants[1]);
    }

    protected override float GetSoftcurrencyReward(float value) => value * SoftCurrencyMultiplier;

    protected override int GetXPReward(float experience) => (int)MathF.Ceiling(experience * XpMultiplier);
}
