using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.UI.Cells;

/// <summary>The cell of a reward of any kind that has a picture. It hides itself for the others.</summary>
internal class ItemRewardView : RewardView
{
    /// <summary>The look of a reward that cannot be claimed.</summary>
    public const string UNCLAIMABLE_MATERIAL = "FOO_MATERIAL";

    [Inject]
    protected readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject(UNCLAIMABLE_MATERIAL)]
    private readonly Look m_fooMaterial = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    private IItem? m_item;
    private IShopItem? m_shopItem;

    public Reward? Reward { get; private set; }
    public string RewardKey { get; private set; } = "";
    public int RewardAmount { get; private set; }
    public TooltipGenericShower? TooltipGenericShower => Face.Tooltip;
    public string RewardTitle => Face.Tooltip?.Title is { Length: > 0 } title ? title : Reward?.RewardType ?? "";

    public static Node Template(CellFace face) => face.Root.With(new ItemRewardView { Face = face });

    /// <param name="hasX">Whether the amount reads "x3" or "3".</param>
    /// <param name="evt">The event in whose style an item's amount is written.</param>
    public void Construct(Reward? reward, bool hasX = true, IEvent? evt = null)
    {
        var prefix = hasX ? "x" : "";
        switch (reward)
        {
            case ItemReward item:
                ShowItem(item, prefix, evt);
                break;
            case ExperienceReward experience:
                Fill(reward, "experience", experience.Quantity, m_assetService.GetXpIcon(), m_subjects.Experience);
                Write($"{prefix}{m_eventManager.MultiplyExperience(experience.Quantity):N0}", FontStyleType.Blue);
                break;
            case IshopItemReward buildings when m_shopItemManager.GetShopItemById(buildings.ShopItemId) is { } shopItem:
                var model = m_subjects.ModelKeyOf(shopItem);
                Fill(reward, model, buildings.Quantity, m_assetService.GetBuildingSpriteByLevel(model, 1), shopItem);
                Write($"{prefix}{buildings.Quantity}", FontStyleType.DarkBrown);
                break;
            case ProfileAvatarReward { Key: var key }:
                Fill(reward, key, 0, m_assetService.GetAvatarSprite(key), m_subjects.Avatar(key));
                break;
            case EventReward { EventDataId: var id }:
                Fill(reward, id, 0, m_assetService.GetEventIcon(), m_subjects.Event(id));
                break;
            case FeatureUnlockReward feature:
                var icon = m_assetService.GetFeatureIconSprite(feature.FeatureKey, out var isDefault);
                Fill(reward, feature.FeatureKey, 0, icon, feature);
                Node.SetActive(!isDefault);
                break;
            default:
                Node.SetActive(false);
                break;
        }
    }

    /// <summary>Shows a reward that has no picture of its own.</summary>
    public void Construct(Reward reward, Sprite? picture, string title, string description) =>
        Fill(reward, reward.Key ?? "", 0, picture, new TooltipGenericShower.CustomData(title, description));

    public void CheckForEventOutline()
    {
        if (m_shopItem is null)
            m_eventOutline.Apply(Icon, m_item);
        else
            m_eventOutline.Apply(Icon, m_shopItem);
    }

    public void SetTooltipInfo(string customTitle, string customDescription) =>
        Face.Tooltip?.SetInfo(customTitle, customDescription);

    public void AnimateItem(string animation) => Face.Tooltip?.AnimateShelveItem(animation);

    public void SetClaimable(bool isClaimable)
    {
        Icon.Look = isClaimable ? null : m_fooMaterial;
        Icon.Color = isClaimable ? Color.White : new Color(1, 0, 0);
        if (!isClaimable)
            HorizontalText.TextColor = Color.White;
    }

    /// <summary>Sets what the tooltip tells of and the outline goes by: an item, a shop item, a feature or any texts.</summary>
    protected void Describe(object? subject)
    {
        (m_item, m_shopItem) = (subject as IItem, subject as IShopItem);
        Face.Tooltip?.ClearTooltip();
        if (subject is FeatureUnlockReward feature)
            Face.Tooltip?.SetInfo(feature);
        else if ((m_shopItem is null ? subject as ITooltipSubject : m_subjects.Of(m_shopItem)) is { } texts)
            Face.Tooltip?.SetInfo(texts);
        Face.Show(Icon.Sprite, (Grade?)m_item?.ItemRarity ?? Grade.Rare);
        Icon.Color = Color.White;
        CheckForEventOutline();
    }

    private void ShowItem(ItemReward reward, string prefix, IEvent? evt)
    {
        var item = m_itemManager.GetItem(reward.ItemId);
        Fill(reward, item.Key, reward.Quantity, m_assetService.GetItemSprite(item), item);
        var style = (ItemID)reward.ItemId switch
        {
            ItemID.Hard_Currency => FontStyleType.Purple,
            ItemID.Soft_Currency => FontStyleType.Yellow,
            _ => FontStyleType.DarkBrown,
        };
        var amount = m_currencyService.GetMultipliedHardCurrencyValueAsText(reward.Quantity, reward.ItemId);
        Write(prefix + amount, evt?.Data.TextStyle ?? style);
    }

    private void Fill(Reward reward, string key, int amount, Sprite? icon, object subject)
    {
        (Reward, RewardKey, RewardAmount) = (reward, key, amount);
        Icon.Sprite = icon;
        Face.Write("");
        Describe(subject);
        Node.SetActive(true);
    }

    /// <summary>Makes cells for items alone.</summary>
    public new sealed class Factory : Factory<Node, Reward, bool, ItemRewardView?>
    {
        public override ItemRewardView? Create(Node parent, Reward reward, bool isHorizontal)
        {
            if (reward is not ItemReward)
            {
                Log.Warning(
                    $"[RewardViewFactory.Create]: Couldn't find a way to create RewardView from {reward.GetType().Name} reward type"
                );
                return null;
            }
            var view = Container.Instantiate<ItemRewardView>(Template(CellFace.Tile()), parent);
            view.Construct(reward, hasX: isHorizontal);
            return view;
        }
    }
}
