using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Modules.Leaderboards;
using Solmira.Resort.UI;

namespace Solmira.Resort.Events.Screens.Results;

/// <summary>The prize-giving of an ended event. Its one button pays all that is still open, and closes the event.</summary>
internal sealed class EventHeroMomentScreen : UIScreen<EventHeroMomentScreenController>
{
    private const int CARDS_IN_VIEW = 4;

    internal required Label m_eventTitleText;
    internal required Label m_eventSubtitleText;
    internal required EventRankPositionCardView m_cardView;
    internal required Image m_bannerImage;
    internal required Button m_claimButton;
    internal required Label m_claimText;
    internal required ScrollView m_scrollRect;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private readonly List<EventHeroMomentRewardView> m_rewardViews = [];
    private List<Reward> m_rewards = [];
    private int m_currentRewardItem;

    private IEvent Event => Controller.Event;

    public static Node Template()
    {
        var cards = Kit.Row().Gap(12).Padded(8, 0);
        var prizes = Kit.Column(
            Kit.Scroll(Axis.Horizontal, out var scroll, cards, thumbColor: Theme.Reward.Base).Named("Prizes").Tall(384),
            Kit.MainButton(ButtonStyle.Primary, out var claim, Kit.Text(Theme.Huge, out var claimText)).Named("Claim")
        );
        var wares = Kit.Row(EventRankPositionCardView.Template(out var card).Entering(3), prizes.Gap(4).Wide(1120))
            .Gap(12)
            .Padded(new Edges(Top: 32));
        var fair = Fairground.Template(out var banner, Kit.Text(Theme.Huge, out var subtitle), Fairground.Booth(wares));
        return ResortKit
            .Place(Kit.Title(out var title, ButtonStyle.Reward), fair)
            .With(
                new EventHeroMomentScreen
                {
                    m_eventTitleText = title,
                    m_eventSubtitleText = subtitle,
                    m_cardView = card,
                    m_bannerImage = banner,
                    m_claimButton = claim,
                    m_claimText = claimText,
                    m_scrollRect = scroll,
                    ShouldShowWorld = true,
                }
            );
    }

    protected override void OnInit() => m_claimButton.Clicked += OnClaimButtonClick;

    protected override void OnBeforeShow()
    {
        Controller.CalculateEventRewards();
        SetText();
        UpdateRewards();
        var place = Controller.RankPosition;
        m_cardView.SetCardView(place, place != 0, Extensions.GetOrdinalNumberString(place));
        m_bannerImage.Sprite = m_assetService.GetEventBannerResourceSprite(Event.Data.ScreenUpperBanner);
        m_claimButton.Interactable = true;
    }

    private void SetText()
    {
        var own = $"event.screen.final_reward.{Event.Data.Id}";
        m_eventTitleText.Text = m_i18N.GetOrDefault($"{own}.event_title", m_i18N.SeasonOf(Event));
        m_assetService.ChangeFontStyleByPreset(m_eventTitleText, Event.Data.TextStyle);
        m_eventSubtitleText.Text = m_i18N.GetOrDefault($"{own}.event_subtitle", m_i18N.NameOf(Event));
    }

    private void UpdateRewards()
    {
        m_rewards = [.. Controller.UncollectedRewards.Values.SelectMany(rewards => rewards)];
        m_claimText.Text = m_i18N.Get(m_rewards is [] ? "button.ok" : "button.claim");
        m_currentRewardItem = 0;
        UpdateRewardViews(Controller.UncollectedRewards, isCollected: false);
        UpdateRewardViews(Controller.CollectedRewards, isCollected: true);
        DeactivateItems(m_currentRewardItem, m_rewardViews);
        m_scrollRect.Interactable = m_currentRewardItem > CARDS_IN_VIEW;
        m_scrollRect.ScrollToStart();
    }

    private void UpdateRewardViews(OrderedDictionary<IEventModule, List<Reward>> map, bool isCollected)
    {
        foreach (var (module, rewards) in map)
        {
            var place = module is LeaderboardEventModule ? Controller.RankPosition : 0;
            foreach (var reward in rewards.Where(EventHeroMomentRewardView.HasCard))
                GetRewardView().Construct(reward, module.Name ?? "", isCollected, place);
        }
    }

    private EventHeroMomentRewardView GetRewardView()
    {
        InstantiateItems(
            ++m_currentRewardItem,
            m_rewardViews,
            () => m_scrollRect.Content.Spawn<EventHeroMomentRewardView>(EventHeroMomentRewardView.Template())
        );
        var view = m_rewardViews[m_currentRewardItem - 1];
        view.Node.SetActive(true);
        return view;
    }

    private void OnClaimButtonClick()
    {
        m_claimButton.Interactable = false;
        if (m_rewards is not [])
        {
            m_explosionService.DoRewardExplosion(m_rewards, m_claimButton.Node.Position);
            ClaimRewards();
        }
        Controller.HudEventTarget.FinishEvent(Event);
        Hide();
    }

    private void ClaimRewards()
    {
        foreach (var module in Event.Modules.Where(module => module.HasRewardToCollect()))
            module.CollectAllRemainingRewards();
        m_rewardService.ForceClaim(
            m_rewards,
            new RewardClaimerInfo(Vector2.Zero, ActionType.Other, AnalyticsOrigin.Event, $"Event ID: {Event.Data.Id}")
        );
        m_announcer.SayGained(m_rewards);
    }
}
