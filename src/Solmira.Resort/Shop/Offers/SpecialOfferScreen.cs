using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.Offers;

/// <summary>A resident's stall with one bundle on its table.</summary>
internal sealed partial class SpecialOfferScreen : OfferScreen<SpecialOfferScreenController>
{
    public const string DEFAULT_ACTOR_KEY = "starling";

    private const int MOST_IN_SHORT_LAYOUT = 4;

    internal required Label m_titleText;
    internal required Label m_descriptionText;
    internal required Label m_infoText;
    internal required Node m_percentage;
    internal required Label m_percentageText;
    internal required Node m_fullPrice;
    internal required Label m_fullPriceText;
    internal required Label m_offerPriceText;
    internal required Node m_endDateContainer;
    internal required Node m_oneTimeContainer;
    internal required Node m_characterPosition;
    internal required SpecialOfferItemView m_mainReward;
    internal required List<ItemRewardView> m_rewardViews;
    internal required Node m_sevenRewardsContainer;
    internal required Node m_descriptionContainer;
    internal required Node m_plusIcon;
    internal required Button m_backButton;
    internal required Button m_buyButton;
    internal required Button m_closeButton;

    [Inject]
    private readonly IAPService m_iapService = null!;

    [Inject]
    private readonly ActorManager m_actorManager = null!;

    [Inject]
    private readonly ActorDialogView.Factory m_actorFactory = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    private ActorDialogView? m_character;
    private string? m_characterKey;

    protected override DateTime? EndDate =>
        Controller.SpecialOffer is { IsEndless: false } offer ? offer.EndDate : null;

    private OneTimeOfferDeclineScreen DeclineScreen => m_screenManager.GetScreen<OneTimeOfferDeclineScreen>();

    public void OnBuyClick() => m_iapService.Buy(Controller.IapSpecialOfferData);

    public void OnCancelClick()
    {
        if (Controller.SpecialOffer.IsOneTimeOnly)
            DeclineScreen.Show(new(OneTimeOnlyCancel, null));
        else
            Hide();
    }

    /// <summary>Ends the offer for good, which closes its screen.</summary>
    public void OneTimeOnlyCancel() => m_iapService.OnSpecialOfferFinished(Controller.SpecialOffer.ID);

    protected override void OnInit()
    {
        m_buyButton.Clicked += OnBuyClick;
        m_backButton.Clicked += OnCancelClick;
        m_closeButton.Clicked += OnCancelClick;
    }

    protected override void OnBeforeShow()
    {
        var offer = Controller.SpecialOffer;
        (m_titleText.Text, m_descriptionText.Text, m_infoText.Text) = (
            Word("title"),
            Word("description"),
            Word("info")
        );
        m_endDateContainer.SetActive(!offer.IsEndless);
        m_oneTimeContainer.SetActive(offer.IsOneTimeOnly);
        AllowHideUsingEscape = !offer.IsOneTimeOnly;
        ShowPrices();
        ShowCharacter();
        ShowRewards();
        ListenWhileShown<OnSpecialOfferFinishedSignal>(OnSpecialOfferFinished);
    }

    // Left open, the question would be answered for the next offer.
    protected override void OnBeforeHide()
    {
        if (m_screenManager.IsShown<OneTimeOfferDeclineScreen>())
            DeclineScreen.Hide();
    }

    protected override string WordTimeLeft(string time) => m_i18N.Get("word.time_left", time);

    /// <summary>The offer's own text, or the one that all share.</summary>
    private string Word(string kind) =>
        m_i18N.GetOrDefault(
            $"screen.special_offer.{kind}.{Controller.IapSpecialOfferData.UniqueKey}",
            m_i18N.Get($"screen.special_offer.{kind}.default")
        );

    private void ShowPrices()
    {
        m_percentage.SetActive(Controller.Percentage > 0);
        m_percentageText.Text = $"{Controller.Percentage:0}%\nOFF";
        (m_offerPriceText.Text, m_fullPriceText.Text) = (Controller.OfferMoney, Controller.FullRealMoney ?? "");
        m_fullPrice.SetActive(m_fullPriceText.Text != "");
    }

    private void ShowCharacter()
    {
        var actor = m_actorManager.GetActorByKey(Controller.ActorKey is "" ? DEFAULT_ACTOR_KEY : Controller.ActorKey);
        if (actor is null || actor.Key == m_characterKey)
            return;
        m_character?.Node.Destroy();
        m_character = m_actorFactory.Create(m_characterPosition, actor.Key);
        m_characterKey = m_character is null ? null : actor.Key;
        m_character?.Animate("appear");
        m_character?.m_actorSkeletonGraphic?.Enqueue(ActorDialogView.DEFAULT_EXPRESSION, loop: true);
    }

    private void ShowRewards()
    {
        var rewards = Controller.Rewards.FindAll(reward => reward is ItemReward or ShopItemReward);
        m_mainReward.Node.SetActive(rewards.Count > 0);
        if (rewards is [var first, ..])
            m_mainReward.SetInfo(Word("reward_title"), m_assetService.FindPackSprite(Controller.OfferResource), first);
        foreach (var (place, view) in m_rewardViews.Index())
            view.Construct(rewards.ElementAtOrDefault(place + 1));
        var isLong = rewards.Count > MOST_IN_SHORT_LAYOUT;
        m_sevenRewardsContainer.SetActive(isLong);
        m_descriptionContainer.SetActive(!isLong);
        m_plusIcon.SetActive(!isLong);
    }

    private void OnSpecialOfferFinished(OnSpecialOfferFinishedSignal signal)
    {
        if (signal.SpecialOfferKey == Controller.SpecialOffer.Key)
            Hide();
    }
}
