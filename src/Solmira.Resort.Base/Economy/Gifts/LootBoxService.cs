using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Economy.Gifts;

/// <summary>Opens gifts for the player, one after another.</summary>
internal sealed class LootBoxService : IOnLoadComplete
{
    [Inject]
    private readonly ILootBoxManager m_lootBoxManager = null!;

    [Inject]
    private readonly LootBoxDropManager m_dropManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialService m_tutorialService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Scene m_scene = null!;

    /// <summary>Granted, and still to be boxed.</summary>
    private readonly List<Reward> m_announced = [];

    // A gift may hold a box, which is queued in the middle of its claim.
    private bool m_isClaiming;

    private bool m_waitsForTalk;

    // From the opening of a gift until its close has brought the next.
    private bool m_isInRow;

    public static IRewardClaimerInfo ClaimerInfo { get; } =
        new RewardClaimerInfo(Vector2.Zero, ActionType.LootBox, AnalyticsOrigin.LootBox);

    /// <summary>While the screens of the game's start take their turns, gifts are only queued.</summary>
    public bool IsLockByLoading { get; set; }

    /// <summary>A large conversation covers the window.</summary>
    private bool IsSomebodyTalking =>
        m_screenManager.IsShown<DialogScreen>()
        && m_screenManager.GetScreen<DialogScreen>() is { ShouldShowWorld: false } conversation
        && conversation.IsShown();

    private bool IsLockedByLesson => m_tutorialService.IsScreenLocked(LockShowScreenTypes.LootBox);

    public IReadOnlyList<LootBoxInfo> LootBoxQueue => m_lootBoxManager.LootBoxQueue;

    /// <summary>
    /// A gift is open, or the next is about to be. Other pages that come by themselves wait until then, but for those of the
    /// game's start, which have turns.
    /// </summary>
    public bool IsGiving =>
        !IsLockByLoading
        && (m_announced is not [] || m_screenManager.IsShown<LootBoxScreen>() || (m_isInRow && LootBoxQueue is not []));

    /// <summary>The player has been paid experience that is yet to be found in its box.</summary>
    public bool HasUnopenedExperience => Unopened.Any(static reward => reward is ExperienceReward);

    /// <summary>Paid, but not seen yet. Boxes that wait for a lesson's end do not count.</summary>
    private IEnumerable<Reward> Unopened =>
        LootBoxQueue is [] || IsLockedByLesson
            ? m_announced
            : m_announced.Concat(
                LootBoxQueue.Where(static box => !box.GiveRewards).SelectMany(static box => box.Rewards)
            );

    public static bool IsLootbox(ItemType itemType) => !StorageManager.ShouldStorageItem(itemType);

    public void OnLoadComplete()
    {
        m_signalBus.Subscribe<OnScreenAfterHideSignal>(OnScreenAfterHide);
        m_signalBus.Subscribe<OnCompleteTutorialSignal>(OnCompleteTutorial);
    }

    /// <summary>
    /// For rewards that have been granted, and whose box comes when a conversation has told of them. Other boxes wait
    /// until then, since they may be among these rewards.
    /// </summary>
    public void Announce(List<Reward> rewards) => m_announced.AddRange(rewards);

    /// <summary>How much of an item the player owns, but has yet to find in its box.</summary>
    /// <remarks>The counters ask in every frame, so it makes no garbage while there is nothing to open.</remarks>
    public int GetUnopenedAmount(int itemId) => m_announced is [] && LootBoxQueue is [] ? 0 : CountUnopened(itemId);

    /// <summary>A gift of nothing but experience is not worth a chest: it is paid on the spot.</summary>
    /// <param name="delay">Seconds before its screen opens. The gift is queued, and so saved, at once.</param>
    public void AddLootBoxInQueue(LootBoxInfo lootBoxInfo, float delay = 0)
    {
        var wasAnnounced = m_announced.RemoveAll(lootBoxInfo.Rewards.Contains) > 0;
        if (IsValid(lootBoxInfo))
            m_lootBoxManager.AddLootBoxInQueue(lootBoxInfo, isNext: wasAnnounced);
        else if (lootBoxInfo.GiveRewards)
        {
            m_rewardService.ForceClaim(lootBoxInfo.Rewards, ClaimerInfo);
            m_explosionService.DoRewardExplosion(lootBoxInfo.Rewards, Vector2.Zero);
        }

        if (delay > 0)
            Tween.After(delay, ShowLootBoxScreen).For(m_scene.Root);
        else if (!IsLockByLoading)
            ShowLootBoxScreen();
    }

    public void ShowLootBoxScreen()
    {
        m_waitsForTalk = IsSomebodyTalking;
        if (
            LootBoxQueue is not [var box, ..]
            || m_isClaiming
            || m_waitsForTalk
            || m_announced is not []
            || m_screenManager.IsShown<LootBoxScreen>()
            || IsLockedByLesson
        )
            return;

        m_isInRow = true;
        m_lootBoxManager.RemoveLootBoxOfQueue();
        if (box.GiveRewards)
            Claim(box.Rewards);
        m_screenManager
            .GetScreen<LootBoxScreen>()
            .Show(
                new(
                    box.LootBoxKey,
                    box.Rewards,
                    box.OnOpenLootBox,
                    box.AdsRewards,
                    box.Resource,
                    box.OverrideTarget,
                    box.Greeting
                )
            );
    }

    public LootBoxItem GetLootBox(int id)
    {
        var item = m_itemManager.GetItem(id);
        return new(item, m_lootBoxManager.GetLootBoxData(item.Key));
    }

    public void CreateLootBoxDrop(int id, Vector2 position) => CreateLootBoxDrop(GetLootBox(id), position);

    public void CreateLootBoxDrop(ILootBox lootBox, Vector2 position) =>
        m_dropManager.CreateLootBoxDrop(lootBox, position);

    public void CreateRandomLootBox(Vector2 position) => Log.Error("Implement it");

    private static bool IsValid(LootBoxInfo box) => box.Rewards.Exists(reward => reward is not ExperienceReward);

    private int CountUnopened(int itemId) =>
        Unopened.OfType<ItemReward>().Where(reward => reward.ItemId == itemId).Sum(static reward => reward.Quantity);

    private void Claim(List<Reward> rewards)
    {
        m_isClaiming = true;
        foreach (var reward in rewards)
            Log.Guard(() => m_rewardService.ForceClaim(reward, ClaimerInfo));
        m_isClaiming = false;
    }

    // The lesson has held them back.
    private void OnCompleteTutorial(OnCompleteTutorialSignal signal)
    {
        if (!IsLockByLoading)
            ShowLootBoxScreen();
    }

    private void OnScreenAfterHide(OnScreenAfterHideSignal signal)
    {
        m_isInRow &= signal.Screen is not LootBoxScreen;
        var isTalkOver = m_waitsForTalk && m_screenManager.ScreenStackCount == 0;
        if (!IsLockByLoading && (isTalkOver || signal.Screen is LootBoxScreen))
            ShowLootBoxScreen();
    }
}
