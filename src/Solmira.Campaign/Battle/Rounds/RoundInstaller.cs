namespace Solmira.Campaign.Battle.Rounds;

/// <summary>The stage manager and what it runs. The scene holds <see cref="Template"/>.</summary>
internal sealed class RoundInstaller(Node battleScreen) : IInstaller
{
    public static Node Template() => new Node("Rounds").With(new RoundStateMachine(), new StageRewards());

    public void InstallBindings(Container container)
    {
        container.BindInstance(battleScreen).WithId(BattleStageManager.BATTLE_SCREEN);
        container.BindComponent<RoundStateMachine>();
        container.BindComponent<StageRewards>();
        container.Bind<ResultConditionData>();
        container.Bind<RoundConditionBuilder>();
        container.Bind<BattleStageManager>();
        container.Bind<StageManager>();
        container.BindClaimer<ItemReward, ItemRewardClaimer>();
    }
}
