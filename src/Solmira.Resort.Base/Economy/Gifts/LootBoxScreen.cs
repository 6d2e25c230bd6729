using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Economy.Gifts;

/// <summary>
/// Plays the opening of one gift: the chest flies in, a tap opens it, the rewards rise, and another tap closes the
/// screen. It grants nothing.
/// </summary>
internal sealed partial class LootBoxScreen : UIScreen<LootBoxScreenController>
{
    private const string CHEST_COVER = "chest_cover";
    private const string INITIAL = "initial";
    private const float WAIT_OPEN = 0.15f;
    private const float ITEMS_DELAY = 0.15f;
    private const float CHEST_MOVING_DURATION = 0.5f;
    private const float ITEM_GOING_UP_DURATION = 0.35f;

    private static readonly Color s_unknownSparks = Color.Hex(0x75F5F5, 128 / 255f);
    private static readonly AudioEvent s_idleSound = new("play_lootbox_idle");
    private static readonly AudioEvent s_openSound = new("play_lootbox_open");
    private static readonly AudioEvent s_arrivalSound = new("play_lootbox_reward");
    private static readonly AudioEvent s_rewardIdleSound = new("play_lootbox_reward_idle");

    internal required Button m_openButton;
    internal required Node m_titleContainer;
    internal required Label m_hint;
    internal required Node m_chest;
    internal required Image m_chestImage;
    internal required Image m_coverImage;
    internal required Animator m_coverAnimator;
    internal required Node m_chestEnd;
    internal required ParticleEmitter m_glow;
    internal required ParticleEmitter m_burst;
    internal required ParticleEmitter m_sparks;
    internal required GridLayout m_grid;
    internal required Node m_rewardsRoot;
    internal required HostFigure m_host;
    internal required Node m_rays;
    internal required Node m_greeting;
    internal required Label m_greetingText;

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    [Inject]
    private readonly IHud m_hud = null!;

    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    private readonly List<ItemRewardView> m_rewardViews = [];
    private readonly List<LayoutItem> m_holders = [];
    private LootBoxRewardedAdsView? m_adSlot;
    private bool m_isOpened;

    public override bool TakeBackKey()
    {
        m_openButton.Click();
        return true;
    }

    protected override void OnInit() => m_openButton.Clicked += OnOpenButton;

    protected override void OnBeforeShow()
    {
        m_titleContainer.SetActive(false);
        m_rays.SetActive(false);
        m_greeting.SetActive(true);
        m_greetingText.Text = m_i18N.GetAny(Controller.Greeting ?? "screen.lootbox.greeting");
        DressChest(
            string.IsNullOrEmpty(Controller.LootBoxResource) ? Controller.LootBoxKey : Controller.LootBoxResource
        );
        m_isOpened = false;
        AwaitTap("screen.lootbox.tap_to_open");
        FlyIn();
        PlaySound(s_idleSound, stopDelay: 4);
        DeactivateItems(0, [.. m_rewardViews, .. m_holders]);
    }

    protected override void OnAfterHide()
    {
        m_audioManager.StopEvent(s_idleSound);
        m_audioManager.StopEvent(s_rewardIdleSound);
        m_sparks.Stop();
        List<Reward> won = m_adSlot is { CanGetAdReward: true, ActualReward: { } bonus }
            ? [.. Controller.Rewards, bonus]
            : Controller.Rewards;
        m_adSlot?.SetReward(null);
        m_explosionService.DoRewardExplosion(
            won,
            Vector2.Zero,
            m_hud.RefreshInGameElements,
            overrideTarget: Controller.OverrideTarget
        );
    }

    private void DressChest(string artKey)
    {
        m_chestImage.Sprite = m_assetService.GetLootBoxSprite(artKey, LootBoxAssets.BASE);
        m_coverImage.Sprite = m_assetService.GetLootBoxSprite(artKey, LootBoxAssets.COVER);
        var chest = LootBoxAssets.Chests.FirstOrDefault(chest => chest.Key == artKey);
        if (chest.Key is null)
            Log.Warning($"not found lootbox color data for box key: {artKey}");
        m_sparks.StartColor = chest.Key is null ? s_unknownSparks : chest.Sparks;
    }

    private void FlyIn()
    {
        m_chest.KillTweens();
        (m_chest.AnchoredPosition, m_chest.LocalScale, m_chest.LocalRotation) = (new(-140, 800), new(0.3f), 50);
        m_chest.TweenAnchoredPosition(Vector2.Zero, CHEST_MOVING_DURATION).Ease(Ease.OutBounce);
        m_chest.TweenRotation(0, CHEST_MOVING_DURATION).Ease(Ease.OutBack);
        m_chest.TweenScale(1, CHEST_MOVING_DURATION).Ease(Ease.OutCubic).OnComplete(Glow);
    }

    private void Glow()
    {
        if (!m_isOpened)
            m_glow.Play();
    }

    private void AwaitTap(string hintKey) => (m_openButton.Interactable, m_hint.Text) = (true, m_i18N.Get(hintKey));

    private void OnOpenButton()
    {
        if (m_isOpened)
        {
            // Read first: the next gift may take the screen over as soon as it has closed.
            var onOpenLootBox = Controller.OnOpenLootBox;
            m_titleContainer.SetActive(false);
            Hide();
            onOpenLootBox?.Invoke();
            return;
        }
        (m_isOpened, m_openButton.Interactable, m_hint.Text) = (true, false, "");
        m_glow.Stop();
        m_audioManager.StopEvent(s_idleSound);
        PlaySound(s_openSound);
        StartRoutine(Open());
    }

    private IEnumerator<Wait> Open()
    {
        m_coverAnimator.Play(CHEST_COVER);
        m_sparks.Play();
        m_greeting.SetActive(false);
        yield return Wait.Seconds(WAIT_OPEN);
        m_burst.Play();
        m_rays.SetActive(true);
        m_host.Cheer();

        List<Component> views = [.. FillViews()];
        if (FillAdSlot() is { } adSlot)
            views.Add(adSlot);
        LayOutHolders(views.Count);
        yield return Wait.Frame;
        foreach (var (view, holder) in views.Zip(m_holders))
        {
            Raise(view.Node, holder.Node);
            yield return Wait.Seconds(ITEMS_DELAY);
        }

        m_titleContainer.SetActive(true);
        PlaySound(s_rewardIdleSound, stopDelay: 5);
        // The last one is still on its way, and a click would close the screen before anyone has read it.
        yield return Wait.Seconds(ITEM_GOING_UP_DURATION - ITEMS_DELAY);
        AwaitTap("screen.lootbox.tap_to_close");
    }

    /// <summary>A cell, still too small to see, for each reward that has a picture.</summary>
    private List<ItemRewardView> FillViews()
    {
        var rewards = Controller.Rewards.FindAll(m_itemManager.Knows);
        InstantiateItems(
            rewards.Count,
            m_rewardViews,
            () => m_container.Instantiate<ItemRewardView>(Prize(), m_rewardsRoot)
        );
        foreach (var (view, reward) in m_rewardViews.Zip(rewards))
        {
            view.Node.KillTweens();
            view.Node.LocalScale = Vector2.Zero;
            view.Construct(reward);
        }
        return m_rewardViews.FindAll(view => view.Node.IsActiveSelf);
    }

    private LootBoxRewardedAdsView? FillAdSlot()
    {
        if (
            Controller.AdsRewards is not { Count: > 0 } candidates
            || !m_advertiseManager.CanShowAdPlacement(LootBoxRewardedAdsView.LOOT_BOX_AD_PLACEMENT_KEY)
        )
            return null;
        m_adSlot ??= m_container.Instantiate<LootBoxRewardedAdsView>(LootBoxRewardedAdsView.Template(), m_rewardsRoot);
        m_adSlot.Node.LocalScale = Vector2.Zero;
        m_adSlot.SetReward(candidates[Rng.Range(0, candidates.Count)]);
        return m_adSlot;
    }

    /// <summary>A few rewards stand large in one row; more stand in two, as large as they fit.</summary>
    private void LayOutHolders(int count)
    {
        var isOneRow = count <= LONGEST_SINGLE_ROW;
        m_grid.Columns = isOneRow ? Math.Max(count, 1) : (count + 1) / 2;
        m_grid.Node.LocalScale = new(MathF.Min(isOneRow ? 1.4f : 1.05f, SKY_WIDTH / (m_grid.Columns * HOLDER_WIDTH)));
        InstantiateItems(count, m_holders, () => m_grid.Node.Spawn<LayoutItem>(Holder(m_holders.Count)));
        foreach (var holder in m_holders.Take(count))
            holder.Node.SetActive(true);
    }

    private void Raise(Node reward, Node holder)
    {
        reward.Position = m_chestEnd.Position;
        reward.TweenScale(m_grid.Node.LocalScale, ITEM_GOING_UP_DURATION).Ease(Ease.OutBack);
        reward.TweenPosition(holder.Position, ITEM_GOING_UP_DURATION).Ease(Ease.OutCubic);
        reward.GetOrAdd<CanvasGroup>().TweenAlpha(1, ITEM_GOING_UP_DURATION / 2).From(0);
        PlaySound(s_arrivalSound, delay: ITEM_GOING_UP_DURATION / 2);
    }

    private void PlaySound(AudioEvent sound, float delay = 0, float stopDelay = 0)
    {
        m_audioManager.PostEvent(sound, delay: delay);
        if (stopDelay > 0)
            Tween.After(stopDelay, () => m_audioManager.StopEvent(sound)).For(this).Unscaled();
    }
}
