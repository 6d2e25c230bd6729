using Corvane.Models.DTO;
using Corvane.SDK;
using Solmira.Resort.Friends.Account;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Tabs;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Friends.Social;

/// <summary>The ferry stop, whose board has a postcard from every resort that the player can visit.</summary>
internal sealed class SocialScreen : UIScreen<IScreenController>
{
    private const string TAB_STYLE = "storage";

    internal required Tab[] m_tabs;
    internal required SocialCardView[] m_cardViews;
    internal required CellList<SocialFriendView> m_friendViews;

    [Inject]
    private readonly FacebookManager m_facebookManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    private SocialTabType m_currentTab;
    private int m_latestRequest;

    public static Node Template()
    {
        var waiting = InternalLoadingView.Template(out var loadingView);
        Node[] cards =
        [
            SocialFriendView.Template(isNpc: true),
            SocialFacebookView.Template(),
            SocialSignInView.Template(loadingView),
        ];
        var friends = new CellList<SocialFriendView>(() => SocialFriendView.Template(isNpc: false));
        var tab = Kit.Stack(Kit.Caption("screen.social.tab.my_friends")).On("resort/cells/tab-on");
        var stop = Kit.Stack(
            Kit.Picture("resort/places/friends/ferry-stop"),
            Kit.Tappable(out var tabButton, tab.Padded(new Edges(44, 10, 44, 0)).Tall(76))
                .Pinned(Anchor.Center, -330, 268),
            Kit.Scroll(Axis.Vertical, out _, Kit.Grid(3, cards).Gap(10).With(friends))
                .Sized(1256, 606)
                .Pinned(Anchor.Center, 130, -92),
            ResortKit.Host("finn", out _, 400).Pinned(Anchor.Center, -700, -240)
        );
        return ResortKit
            .Place(Kit.Title("screen.social.title"), stop)
            .Add(waiting)
            .With(
                new SocialScreen
                {
                    m_tabs = [new(tabButton, tab.Get<Image>(), SocialTabType.MyFriends)],
                    m_cardViews = Array.ConvertAll(cards, card => card.Get<SocialCardView>()),
                    m_friendViews = friends,
                    ShouldShowWorld = true,
                }
            );
    }

    public void ShowTab(SocialTabType tabType, bool forceFriendViewsRefresh)
    {
        var isStale = forceFriendViewsRefresh || tabType != m_currentTab;
        m_currentTab = tabType;
        if (isStale)
            RefreshFriendViews(tabType == SocialTabType.MyFriends ? m_facebookManager.FriendsPlayerIds : []);
        foreach (var tab in m_tabs)
            tab.Face.Sprite =
                tab.TabType == tabType
                    ? m_assetService.GetTabSelectedSprite(TAB_STYLE)
                    : m_assetService.GetTabUnselectedSprite(TAB_STYLE);
        foreach (var card in m_cardViews.Concat(m_friendViews.Shown))
            card.SetState(tabType);
    }

    protected override void OnInit()
    {
        foreach (var tab in m_tabs)
            tab.Button.Clicked += () => ShowTab(tab.TabType, forceFriendViewsRefresh: false);
        m_facebookManager.FriendsChanged += UpdatePlayerFriends;
    }

    protected override void OnBeforeShow() => ShowTab(SocialTabType.MyFriends, forceFriendViewsRefresh: true);

    private void UpdatePlayerFriends()
    {
        if (!IsDestroyed && IsShown())
            ShowTab(m_currentTab, forceFriendViewsRefresh: true);
    }

    private void RefreshFriendViews(IReadOnlyList<string> playerIds)
    {
        var request = ++m_latestRequest;
        m_friendViews.Clear();
        if (playerIds is [])
            return;
        CorvaneSDK.Player.GetPlayersWithAttributesAndGuild(
            playerIds,
            SocialFriendView.SOCIAL_FRIEND_ATTRIBUTES,
            answer =>
            {
                if (!IsDestroyed && request == m_latestRequest)
                    m_friendViews.Show(answer.Players, Fill);
            },
            error =>
                Log.Error($"[SocialScreen].[OnGetFriendsError] Error getting friends player dtos:\n{error.Message}")
        );
    }

    private void Fill(SocialFriendView card, PlayerDTO player)
    {
        card.SetFriend(player);
        card.SetState(m_currentTab);
    }

    internal sealed record Tab(Button Button, Image Face, SocialTabType TabType);
}
