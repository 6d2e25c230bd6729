using Solmira.Resort.Buildings.Powerups.Observatory;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Activities.Party.Screens;

/// <summary>The prizes for one more full booth.</summary>
internal sealed class PartyRoomGroupView : Component
{
    /// <summary>As many as a platter holds.</summary>
    public const int MOST_REWARDS = 2;

    internal required RewardList m_rewards;
    internal required ParticleEmitter m_sparkles;

    public List<Reward> Prizes { get; private set; } = [];

    public static Node Template(float size = 104) =>
        ResortKit
            .Rewards(out var rewards, size, isFramed: false)
            .Add(TechnologyCenterScreen.Sparkles(out var sparkles, 240))
            .With(new PartyRoomGroupView { m_rewards = rewards, m_sparkles = sparkles });

    public void Show(PartyRoomGroup? group) =>
        m_rewards.Show(Prizes = [.. group?.Rewards.OfType<ItemReward>().Take(MOST_REWARDS) ?? []]);

    /// <summary>The prizes leave the platter for the player's stores.</summary>
    public void ExplosionGroup(Harvest harvest)
    {
        harvest.Celebrate(Prizes, Node.Position);
        m_sparkles.Play();
        m_rewards.Clear();
    }
}
