using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Gifts;

namespace Solmira.Resort.Economy.Drops;

/// <summary>A chest on the ground. It stays until it is opened.</summary>
internal interface ILootBoxDrop : IWorldDrop
{
    ILootBox LootBox { get; }
    List<Reward> Rewards { get; }

    void SetTransformPosition(Vector2 position);

    void SetLootBoxData(Vector2 position, List<Reward> rewards);
}

internal interface ILootBoxDropFactory
{
    ILootBoxDrop Create(int lootBoxId);
}

/// <inheritdoc cref="ILootBoxDrop"/>
internal sealed class LootBoxDrop(ILootBox lootBox) : WorldDrop, ILootBoxDrop
{
    [Inject]
    private readonly LootBoxDropManager m_manager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly TutorialService m_tutorialService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    public ILootBox LootBox => lootBox;
    public List<Reward> Rewards { get; private set; } = lootBox.Roll();

    public void SetTransformPosition(Vector2 position) => Node.Position = position;

    public void SetLootBoxData(Vector2 position, List<Reward> rewards) =>
        (Node.Position, Rewards) = (position, rewards);

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (m_tutorialService.IsScreenLocked(LockShowScreenTypes.LootBox))
            return;
        if (!m_manager.CanClaimCollection(Rewards))
        {
            SayStorageIsFull();
            return;
        }
        m_screenManager.GetScreen<LootBoxScreen>().Show(new(lootBox.Key, Rewards));
        m_rewardService.Claim(
            Rewards,
            new RewardClaimerInfo(Node.Position, ActionType.UnlockStrain, AnalyticsOrigin.Fixable)
        );
        m_manager.RemoveItemDrop(this);
        m_signalBus.Fire(new OnLootBoxDropFinishedSignal(this));
        Node.SetActive(false);
        Node.Destroy();
    }

    protected override void OnCreate() => ShowItem(lootBox);

    public sealed class Factory(Container container, [Inject(CONTAINER)] Node parent) : ILootBoxDropFactory
    {
        [Inject]
        private readonly LootBoxService m_lootBoxService = null!;

        public ILootBoxDrop Create(int lootBoxId) =>
            container.Instantiate<LootBoxDrop>(
                new LootBoxDrop(m_lootBoxService.GetLootBox(lootBoxId)).Template(),
                parent
            );
    }
}
