using Solmira.Resort.Production;

namespace Solmira.Resort.Quests.Goals;

[StoredAs("PutProductInProductionGoal")]
internal sealed class PutProductInProductionGoal() : ItemGoal<OnAddFactoryJobSignal>(GoalType.PUT_PRODUCT_IN_PRODUCTION)
{
    protected override object?[] TextParameters => [Item.Name, Quantity];

    protected override bool Accepts(OnAddFactoryJobSignal signal) => signal.Job.Rewards.Give(Item);
}

[StoredAs("PutAnyProductInProductionGoal")]
internal sealed class PutAnyProductInProductionGoal()
    : CountingGoal<OnAddFactoryJobSignal>(GoalType.PUT_ANY_PRODUCT_IN_PRODUCTION)
{
    protected override Sprite? Icon => m_assetService.GetIcon(GoalAssets.PRODUCE_ANYTHING);
}

[StoredAs("PutAnyProductInProductionInSpecificFactoryGoal")]
internal sealed class PutAnyProductInProductionInSpecificFactoryGoal()
    : ModelGoal<OnAddFactoryJobSignal>(GoalType.PUT_ANY_PRODUCT_IN_PRODUCTION_IN_SPECIFIC_FACTORY)
{
    protected override bool Accepts(OnAddFactoryJobSignal signal) => signal.PlayerFactory.FactoryKey == Key;
}
