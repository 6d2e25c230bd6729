using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.UI.Cells;

/// <param name="RewardQuantity">Below 1 for something that has been unlocked.</param>
/// <param name="RewardItem">What the tooltip tells of: an item, a shop item, a feature's reward or nothing.</param>
internal readonly record struct RewardViewData(
    Sprite? RewardSprite,
    string RewardName,
    int RewardQuantity,
    object? RewardItem
);

/// <summary>A card of the level screens: a reward under its name, or something new under a tag that says so.</summary>
internal sealed class LevelUpRewardView : ItemRewardView
{
    private static readonly AudioEvent s_levelUpRewardSound = new("play_level_up_reward");

    internal required Node m_unlockedTextContainer;
    internal required Label m_unlockedText;
    internal required Label m_upperNameText;
    internal required Label m_bottomText;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    public static Node Template()
    {
        // The amount is written on the card, so the tag of the picture stays unused.
        var picture = CellFace.Tile(150, isFramed: false);
        picture.Write("");
        var card = Kit.Column(
                Kit.Text(Theme.Subheading with { Size = 30, LineHeight = 0.95f }, out var name).Wrapped().Wide(188),
                picture.Root.Padded(0),
                Kit.Text(Theme.Heading, out var bottom).Wrapped().Wide(188),
                Kit.Stack(Kit.Text(Theme.Small, out var unlocked))
                    .Named("Unlocked")
                    .On("resort/cells/tag-new")
                    .Padded(18, 0)
                    .Tall(44)
                    .AtMost(224)
                    .Pinned(Anchor.Top, 0, -8)
                    .Out(out var tag)
            )
            .Named("LevelUpReward")
            .On("kit/paper")
            .Gap(0)
            .Padded(new Edges(12, 10, 12, 14));
        return card.With(
            new LevelUpRewardView
            {
                Face = picture with { Root = card },
                m_unlockedTextContainer = tag,
                m_unlockedText = unlocked,
                m_upperNameText = name,
                m_bottomText = bottom,
            }
        );
    }

    public void Construct(Reward? reward)
    {
        Construct(reward, hasX: true);
        Face.Write("");
        if (reward is not null && Reward == reward)
            SetTexts(
                RewardTitle,
                RewardAmount,
                reward.RewardType,
                RewardAmount < 1,
                (reward as ItemReward)?.ItemId ?? 0
            );
    }

    public void Construct(RewardViewData data)
    {
        Show(data.RewardSprite, data.RewardItem, FontStyleType.Brown);
        SetTexts(
            data.RewardName,
            data.RewardQuantity,
            "",
            data.RewardQuantity < 1,
            (data.RewardItem as IItem)?.Id ?? 0
        );
    }

    /// <summary>The tooltip tells of the first that is given: the item, the shop item, the two texts, the feature.</summary>
    public void Construct(
        Sprite? icon,
        string itemName,
        bool isNew,
        int quantity,
        string rewardType,
        FontStyleType fontStyleType = FontStyleType.Brown,
        IItem? item = null,
        IShopItem? shopItem = null,
        FeatureUnlockReward? featureUnlockReward = null,
        string? tooltipTitle = null,
        string? tooltipDescription = null
    )
    {
        object? texts =
            string.IsNullOrEmpty(tooltipTitle) || string.IsNullOrEmpty(tooltipDescription)
                ? null
                : new TooltipGenericShower.CustomData(tooltipTitle, tooltipDescription);
        Show(icon, item ?? shopItem ?? texts ?? featureUnlockReward, fontStyleType);
        SetTexts(itemName, quantity, rewardType, isNew, item?.Id ?? 0);
    }

    /// <param name="condition">Whether it is something new, rather than an amount.</param>
    public void SetTexts(string itemName, int quantity, string rewardType, bool condition, int itemId)
    {
        m_unlockedTextContainer.SetActive(condition);
        Icon.Node.LocalScale = new Vector2(condition ? 1.22f : 1);
        m_unlockedText.Text = m_i18N.GetOrDefault($"reward.tag.new_{rewardType}", m_i18N.Get("word.unlocked"));
        m_upperNameText.Text = condition ? "" : itemName;

        // Whichever says what it is may take two lines.
        m_upperNameText.Node.Tall(condition ? 36 : 58);
        m_bottomText.Node.Tall(condition ? 76 : 54);
        m_bottomText.Style = m_bottomText.Style with { Size = condition ? 31 : 40, LineHeight = 1.05f };
        m_bottomText.Text = condition
            ? itemName
            : $"x{m_currencyService.GetMultipliedHardCurrencyValueAsText(quantity, itemId)}";
    }

    public void PlayLevelUpRewardSound() => m_audioManager.PostEvent(s_levelUpRewardSound, Node);

    private void Show(Sprite? icon, object? subject, FontStyleType style)
    {
        Icon.Sprite = icon;
        Describe(subject);
        m_assetService.ChangeFontByPreset(m_bottomText, style);
        Node.SetActive(true);
    }
}
