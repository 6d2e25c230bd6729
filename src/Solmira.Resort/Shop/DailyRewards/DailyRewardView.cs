using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.DailyRewards;

/// <summary>One day's pigeonhole.</summary>
internal sealed class DailyRewardView : Component
{
    public const string ART = "resort/places/daily/";

    private static readonly Color s_claimedColor = new(0.8f, 0.7f, 0.65f, 0.6f);

    /// <summary>Holds the glow and the stars.</summary>
    internal required Node m_currentDayObj;
    internal required Node m_checkmark;
    internal required ItemRewardView m_itemRewardView;
    internal required Image m_tab;
    internal required Label m_tabText;
    internal required Label m_titleText;

    [Inject]
    private readonly I18N m_i18N = null!;

    public string RewardKey => m_itemRewardView.RewardKey;
    public int RewardAmount => m_itemRewardView.RewardAmount;
    public string RewardTitle => m_itemRewardView.RewardTitle;
    public Sprite? RewardIcon => m_itemRewardView.Icon.Sprite;
    public Node ItemRectTransform => m_itemRewardView.Icon.Node;

    public static Node Template(float width, float height, float rewardSize)
    {
        var today = Kit.Stack(
                Kit.Picture("effects/rays").Sized(width - 24).Spinning(12).Pinned(Anchor.Center, 0, 14),
                Star(-0.33f * width, 0.08f * height, 0.6f),
                Star(0.33f * width, 0.27f * height, 0.8f)
            )
            .On(ART + "hole-today")
            .Fill();
        return Kit.Stack(
                today,
                ResortKit.Reward(out var reward, rewardSize, isFramed: false).Pinned(Anchor.Center, 0, 8),
                Kit.Text(Theme.Small, out var title).AtMost(width - 44).Pinned(Anchor.Bottom, 0, 35),
                Kit.Picture(ART + "tick").Pinned(Anchor.TopRight, -46, -46).Out(out var tick),
                Kit.Stack(Kit.Text(Theme.Small, out var day))
                    .On(ART + "tab")
                    .Padded(new Edges(18, 0, 18, 4))
                    .Tall(52)
                    .Anchored(Anchor.TopLeft, -4)
                    .Out(out Image tab)
            )
            .Named("Day")
            .On(ART + "hole")
            .Sized(width, height)
            .With(
                new DailyRewardView
                {
                    m_currentDayObj = today,
                    m_checkmark = tick,
                    m_itemRewardView = reward,
                    m_tab = tab,
                    m_tabText = day,
                    m_titleText = title,
                }
            );

        static Node Star(float x, float y, float seconds) =>
            Kit.Icon("effects/glint", 44).Pinned(Anchor.Center, x, y).Pulsing(1.5f, seconds);
    }

    public void Setup(bool isCurrentDay, Reward reward, int day, bool isClaimed, Sprite? resourceSprite)
    {
        m_currentDayObj.SetActive(isCurrentDay);
        m_checkmark.SetActive(isClaimed);
        m_itemRewardView.Construct(reward, hasX: true);
        m_itemRewardView.Icon.Color = isClaimed ? s_claimedColor : Color.White;
        m_itemRewardView.Icon.Sprite = resourceSprite ?? m_itemRewardView.Icon.Sprite;
        m_tab.Sprite = Art.Get(ART + (isCurrentDay || isClaimed ? "tab-reached" : "tab"));
        m_tabText.Text = isClaimed ? m_i18N.Get("word.claimed") : m_i18N.Get("screen.daily_rewards.word_day", day);
        m_titleText.Text = RewardTitle;
    }
}
