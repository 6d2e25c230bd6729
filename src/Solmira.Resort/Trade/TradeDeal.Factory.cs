using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade.Lanes;
using Solmira.Resort.Trade.Post;

namespace Solmira.Resort.Trade;

internal sealed partial class TradeDeal
{
    public sealed class Factory
    {
        [Inject]
        private readonly TradeDealPersistence m_persistence = null!;

        [Inject]
        private readonly ItemGeneratorManager m_itemGeneratorManager = null!;

        [Inject]
        private readonly ITimeManager m_timeManager = null!;

        /// <summary>Draws a deal from the lane and stores it. A lane that lacks an algorithm offers none.</summary>
        public TradeDeal? Create(int visitorId, TradeLane? tradeLane, int index)
        {
            if (tradeLane is null)
            {
                Log.Warning("Tradelane is Null, maybe trading post does not exist on Scene");
                return null;
            }
            if (tradeLane.GetTrade() is not ({ } requirements, { } rewards))
                return null;

            var (bonus, generatorId, quantity) = m_itemGeneratorManager.GetItemRewardWithGenerator(
                ItemGeneratorSource.Actor,
                visitorId
            );
            if (bonus is not null)
                rewards.Add(bonus);
            var deal = Create(visitorId, rewards, requirements, 0, generatorId, quantity, index, hasAdBooster: false);
            m_persistence.AddActorDeal(deal);
            return deal;
        }

        /// <summary>Does not store it.</summary>
        public TradeDeal Create(
            int visitorId,
            List<Reward> rewards,
            List<Requirement> requirements,
            int durationToUnlockSeconds,
            int itemGeneratorId,
            int itemGeneratorQuantity,
            int index,
            bool hasAdBooster
        ) =>
            new(
                visitorId,
                rewards,
                requirements,
                durationToUnlockSeconds,
                m_timeManager.UtcNow,
                itemGeneratorId,
                itemGeneratorQuantity,
                index,
                hasAdBooster
            );
    }
}
