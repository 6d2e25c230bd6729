using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Friends.Profile;

internal sealed class ChangeAvatarScreenController : IScreenController;

/// <summary>The portrait studio, where the player tries on, buys and chooses an avatar.</summary>
internal sealed partial class ChangeAvatarScreen : UIScreen<ChangeAvatarScreenController>
{
    internal required CellList<AvatarView> m_cards;
    internal required Image m_previewImage;
    internal required Label m_title;
    internal required Label m_description;
    internal required Label m_rarityText;
    internal required Image m_rarityLabel;
    internal required Button m_useButton;
    internal required Button m_buyButton;
    internal required Label m_priceText;
    internal required Image m_priceIcon;
    internal required TooltipConfirmSpendHC m_confirmSpend;
    internal required HostFigure m_host;

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    [Inject]
    private readonly ProfileAvatarPersistence m_persistence = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IInAppShop m_inAppShop = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_missingItems = null!;

    private AvatarView? m_selectedCard;

    private ProfileAvatarData Selected => m_selectedCard!.Data;
    private IItem Currency => m_itemManager.GetItem(Selected.ItemRequirementKey!);

    public void OnCardSelected(AvatarView card, Sprite? sprite)
    {
        if (m_selectedCard != card)
            m_selectedCard?.Deselect();
        (m_selectedCard, m_previewImage.Sprite) = (card, sprite);

        var row = card.Data;
        m_title.Text = m_i18N.Get($"avatar_{row.Key}_title");
        m_description.Text = m_i18N.Get($"avatar_{row.Key}_description");
        m_rarityText.Text = m_i18N.Get($"word.{row.Rarity}");
        m_rarityLabel.Sprite = GetAvatarRarityLabel(row.Rarity);

        var isOwned = m_persistence.PlayerHasTheAvatar(row.Key);
        var isOnSale =
            !isOwned
            && !string.IsNullOrEmpty(row.ItemRequirementKey)
            && (string.IsNullOrEmpty(row.EventID) || card.Event is not null);
        m_useButton.Node.SetActive(isOwned && row.Key != m_avatarManager.PlayerAvatarKey);
        m_buyButton.Node.SetActive(isOnSale);
        if (!isOnSale)
            return;
        m_priceText.Text = m_currencyService.GetMultipliedHardCurrencyValueAsText(row.Price, Currency.Id);
        m_priceIcon.Sprite = m_assetService.GetItemSprite(Currency);
    }

    public void OnUseClicked()
    {
        foreach (var card in m_cards.Shown)
            card.UnmarkAsUsing();
        m_selectedCard!.OnUseClicked();
        m_persistence.SetPlayerAvatar(Selected);
        m_useButton.Node.SetActive(false);
        m_host.Cheer();
        ShownProfile()?.Refresh();
    }

    public void OnBuyClicked()
    {
        var isGems = Currency.Id == (int)ItemID.Hard_Currency;
        var hasEnough = m_storageManager.GetItemAmount(Currency.Id) >= Selected.Price;
        if (hasEnough && isGems)
            m_confirmSpend.ShowTooltip(OnBuyConfirmed);
        else if (hasEnough)
            OnBuyConfirmed();
        else if (isGems)
            m_inAppShop.Open();
        else
            m_missingItems.Offer(
                [new ItemRequirement(Currency.Id, Selected.Price)],
                OnBuyConfirmed,
                ActionType.BuyAvatar
            );
    }

    public void OnBuyConfirmed()
    {
        // An event's start or end may have moved the selection since the player was asked.
        var row = Selected;
        if (m_persistence.PlayerHasTheAvatar(row.Key))
            return;
        m_storageManager.RemoveItem(
            Currency.Id,
            row.Price,
            ActionType.BuyAvatar,
            AnalyticsOrigin.ChangeAvatarScreen,
            row.Key
        );
        m_persistence.AddNewProfileAvatar(row.Key);
        m_selectedCard!.Setup(row, isNew: false, isSelected: true, playerHas: true, currentEvent: null, OnCardSelected);
        OnUseClicked();
    }

    public void OnEventUpdated(IEvent changed)
    {
        if (m_screenManager.IsShown<BuyMissingItemScreen>())
            m_screenManager.GetScreen<BuyMissingItemScreen>().Hide();
        Refresh();
    }

    protected override void OnInit()
    {
        m_useButton.Clicked += OnUseClicked;
        m_buyButton.Clicked += OnBuyClicked;
    }

    protected override void OnBeforeShow()
    {
        m_eventManager.OnEventStarted += OnEventUpdated;
        m_eventManager.OnEventFinished += OnEventUpdated;
        OnRefresh();
    }

    protected override void OnRefresh() => m_cards.Show(m_avatarManager.ProfileAvatarDatas, Fill);

    protected override void OnAfterHide()
    {
        m_eventManager.OnEventStarted -= OnEventUpdated;
        m_eventManager.OnEventFinished -= OnEventUpdated;
        ShownProfile()?.UpdateAvatarNotification();
    }

    private ProfileScreen? ShownProfile() =>
        m_screenManager.IsShown<ProfileScreen>() ? m_screenManager.GetScreen<ProfileScreen>() : null;

    private void Fill(AvatarView card, ProfileAvatarData row)
    {
        var isOwned = m_persistence.PlayerHasTheAvatar(row.Key);
        var running = Array.Find(m_eventManager.GetCurrentEvents(), one => one.Data.Id == row.EventID);
        var isInUse = row.Key == m_avatarManager.PlayerAvatarKey;
        card.Setup(row, m_avatarManager.IsNews(row), isInUse, isOwned, running, OnCardSelected);
    }
}
