using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.AI;

/// <summary>What the tasks of one unit's tree share.</summary>
internal sealed class UnitBlackboard(BattleUnit unit) : Component
{
    [Inject]
    private readonly BattleBehaviour m_battleManager = null!;

    [Inject]
    private readonly BattleGridNavigationService m_navigation = null!;

    public BattleUnit Unit => unit;
    public BattleBehaviour BattleManager => m_battleManager;
    public BattleGridNavigationService Navigation => m_navigation;
    public List<Node> AliveTargetList { get; } = [];
    public bool HasSkillAnimationEnded { get; set; }
    public bool HasUltimateAnimationEnded { get; set; }
}
