using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Levels;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Resort.Trade.Algorithms;

/// <summary>
/// Pays the goods' worth and something for the player's level, times a lucky draw, so that some visitors are better
/// customers than others; and the tokens of running events.
/// </summary>
internal sealed class VariableStatesSourceAlgorithm : PricingSource
{
    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    private Scale m_experience = null!;
    private Scale m_softCurrency = null!;

    /// <summary>The power to which the player's level is raised.</summary>
    public float ExperienceLevelConstant { get; private set; }

    public override void SetConstants(string constantsJson)
    {
        List<List<float>> scale =
        [
            [1, 3, 6],
            [1, 1.25f, 1],
            [0.9f, 1.2f, 1.6f, 2.2f, 3.5f],
            [20, 45, 25, 9, 1],
        ];
        var lists = Json.ReadOr<List<float>>(
            constantsJson,
            [
                [1.4f],
                .. scale,
                .. scale,
            ],
            this,
            count: 9
        );
        lists.ForEach(list => LaneConstants.Checked(list, 1, constantsJson));
        ExperienceLevelConstant = lists[0][0];
        m_experience = new(lists[1], lists[2], lists[3], lists[4]);
        m_softCurrency = new(lists[5], lists[6], lists[7], lists[8]);
    }

    public override List<Reward> GetRewards(List<Requirement> requirements, TradeLane? tradeLane) =>
        [.. base.GetRewards(requirements, tradeLane), .. GetEventRewards(requirements, tradeLane)];

    protected override float GetSoftcurrencyReward(float value) =>
        m_softCurrency.Apply(value + m_levelUpManager.GetTpBalanceByCurrentPlayerLevel(), Player.CurrentLevel);

    protected override int GetXPReward(float experience)
    {
        var level = Player.CurrentLevel;
        return (int)
            MathF.Round(m_experience.Apply(experience + (float)Math.Pow(level, ExperienceLevelConstant), level));
    }

    private IEnumerable<ItemReward> GetEventRewards(List<Requirement> requirements, TradeLane? tradeLane) =>
        tradeLane is null ? [] : m_eventManager.GetTokenRewards(requirements, tradeLane);

    /// <summary>A factor by level, and one by luck. A list that is shorter than its partner repeats its last number.</summary>
    private sealed record Scale(
        List<float> LevelBracket,
        List<float> BracketModifier,
        List<float> Multiplier,
        List<float> Percentage
    )
    {
        public float Apply(float amount, int playerLevel) =>
            amount * GetDealMultiplier() * GetLevelMultiplier(playerLevel);

        private static float At(List<float> numbers, int index) => numbers[Math.Min(index, numbers.Count - 1)];

        private float GetDealMultiplier()
        {
            var roll = Rng.Range(0f, 100f);
            var cumulative = 0f;
            for (var tier = 0; tier < Multiplier.Count; tier++)
            {
                if (roll <= (cumulative += At(Percentage, tier)))
                    return Multiplier[tier];
            }
            return Multiplier[0];
        }

        private float GetLevelMultiplier(int playerLevel) =>
            LevelBracket.FindLastIndex(from => playerLevel >= from) is >= 0 and var index
                ? At(BracketModifier, index)
                : 1;
    }
}
