/*
 * Shows the find of an opened block and pays it out. The block introduces itself through
 * SetRuinsBlock, then calls DropReward while its find lies open and Disable otherwise. A press, a
 * swipe and the column's departure all lead to TryCollectReward, which asks the block whether the
 * find is still due. Claim then records the collection in the block's saved state, pays the
 * rewards and reports them.
 */
using Solmira.Resort.Economy.Gifts;

namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>The item that a broken block leaves. It bobs until it is pressed, swiped over, or slides out of the grid.</summary>
internal sealed class RuinsDroppedReward : Component, IPointerDownHandler
{
    /// <summary>
    /// Both offsets count from the block's picture, and keep the rays behind the item and the item
    /// under the shadow at 3.
    /// </summary>
    private const int REWARD_SORTING_OFFSET = 2;
    private const int PARTICLE_SORTING_OFFSET = 1;
    private const float BOB_SECONDS = 0.8f;
    private const float BOB_DISTANCE = 0.2f;

    internal required SpriteRenderer m_itemSprite;
    internal required SpriteRenderer m_rays;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly RuinsPersistence m_persistence = null!;

    [Inject]
    private readonly RuinsVisualSettings m_visualSettings = null!;

    [Inject]
    private readonly RuinsExplosionService m_explosionService = null!;

    [Inject]
    private readonly RuinsSoundService m_soundService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private Tween? m_bob;

    public RuinsBlock RuinsBlock { get; private set; } = null!;
    /// <summary>
    /// Unset until the first DropReward, which looks it up from the block's resource.
    /// </summary>
    public IItem RewardItem { get; private set; } = null!;
    public bool IsShown => Node.IsActiveSelf;

    public static Node Template(out RuinsDroppedReward reward) =>
        new Node("Find")
            .Add(RuinsKit.Picture("rays", 0, out var rays).Spinning(9), RuinsKit.Picture(null, 0, out var item))
            .With(new CircleCollider(0.7f), reward = new RuinsDroppedReward { m_itemSprite = item, m_rays = rays })
            .Hidden();

    public void SetRuinsBlock(RuinsBlock block) => RuinsBlock = block;

    /// <summary>
    /// May run again while the find is already shown, as when the block is bound anew, so it
    /// restarts the tweens instead of adding to them.
    /// </summary>
    public void DropReward()
    {
        RewardItem = m_itemManager.GetItem(RuinsBlock.BlockData.Resource);
        m_itemSprite.Sprite = m_assetService.GetItemSprite(RewardItem);
        m_itemSprite.SortingOrder = RuinsBlock.SortingOrder + REWARD_SORTING_OFFSET;
        m_rays.SortingOrder = RuinsBlock.SortingOrder + PARTICLE_SORTING_OFFSET;
        Node.LocalScale = SizeOf(RewardItem.ItemType);
        Node.SetActive(true);
        // The old bob has to end before the position is reset, or it would go on moving the node.
        // The new one swings from 0.1 down to -0.1, evenly about the block's centre.
        DisableAnimation();
        ResetPosition();
        m_bob = Node.TweenLocalPosition(Node.LocalPosition - new Vector2(0, BOB_DISTANCE), BOB_SECONDS).ToAndFro();
        m_itemSprite.Node.KillTweens();
        // The pop scales the sprite's own node, which leaves the size that SizeOf gave to the
        // parent intact.
        m_itemSprite.Node.TweenScale(1, 0.6f).From(0.3f).Ease(Ease.OutElastic);
    }

    public void Disable() => Node.SetActive(false);

    public void DisableAnimation() => m_bob?.Kill();

    public void ResetPosition() => Node.LocalPosition = new Vector2(0, BOB_DISTANCE / 2);

    public void OnPointerDown(PointerEvent pointer) => TryCollectReward();

    public void TryCollectReward()
    {
        // Several triggers can reach the same find, for instance a press followed by a swipe; once
        // it is collected, the later ones stop here.
        if (!RuinsBlock.CanDropReward())
            return;
        // Loot boxes skip the burst and the sound, but are claimed like the rest.
        if (!LootBoxService.IsLootbox(RewardItem.ItemType))
        {
            m_explosionService.DoRewardExplosion(RewardItem, Node, RuinsBlock.BlockData.Reward);
            m_soundService.PlayByItem(RewardItem);
        }
        Claim(RuinsBlock.BlockData.Reward);
        Disable();
    }

    /// <summary>
    /// Hiding the node ends the bob, so Disable need not do so itself.
    /// </summary>
    protected override void OnDisable() => DisableAnimation();

    /// <summary>
    /// A type without a size of its own keeps the node's present scale.
    /// </summary>
    private Vector2 SizeOf(ItemType type) =>
        type switch
        {
            ItemType.RUINS => m_visualSettings.ToolsRewardSize,
            ItemType.RUINS_MATERIAL => m_visualSettings.TabletsRewardSize,
            ItemType.CURRENCY => m_visualSettings.CurrencyRewardSize,
            _ => LootBoxService.IsLootbox(type) ? m_visualSettings.LootboxRewardSize : Node.LocalScale,
        };

    private void Claim(List<Reward> rewards)
    {
        // Marked as collected before it is paid, so a call that arrives during the claim fails the
        // check in TryCollectReward.
        RuinsBlock.BlockPersistence.CollectReward();
        m_persistence.IsDirty = true;
        m_rewardService.Claim(
            rewards,
            new RewardClaimerInfo(Node.Position, ActionType.ItemDrop, AnalyticsOrigin.Ruins)
        );
        // Fires once for each item reward. Name and type come from the item shown and the quantity
        // from the reward; rewards of other kinds are paid without a signal.
        foreach (var reward in rewards.OfType<ItemReward>())
            m_signalBus.Fire(
                new OnRuinsRewardClaimedSignal(
                    RewardItem.Name,
                    $"{RewardItem.ItemType}",
                    reward.Quantity,
                    m_persistence.LastFloorKey,
                    m_persistence.RuinsProgress
                )
            );
    }
}
