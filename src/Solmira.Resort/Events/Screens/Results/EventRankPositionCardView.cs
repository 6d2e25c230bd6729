namespace Solmira.Resort.Events.Screens.Results;

/// <summary>The player's final place: gold with a trophy for the first, green for any other, or for none.</summary>
internal sealed class EventRankPositionCardView : Component
{
    private const string TEXTS = "event.screen.final_reward.";

    private static readonly Color s_defaultTextColor = Color.White;
    private static readonly Color s_goldTextColor = Theme.Reward.Light;

    internal required Node m_cardTextContainer;
    internal required Node m_noLeaderboardTextContainer;
    internal required Node m_trophyContainer;
    internal required Label m_rankPositionText;
    internal required Label m_cardTitleText;
    internal required Label m_cardDescriptionText;
    internal required Image m_cardType;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    /// <summary>400 by 540, its ribbons included.</summary>
    public static Node Template(out EventRankPositionCardView card)
    {
        var placed = Kit.Column(
            Kit.Stack(
                    Kit.Icon("resort/events/trophy-gold", 210).Named("Trophy").Rocking(4, 1.2f).Out(out var trophy),
                    Kit.Text(Theme.Huge, out var position).Named("Position")
                )
                .Tall(220),
            Kit.Text(Theme.Number, TEXTS + "placement_title", out var title),
            Kit.Text(Theme.Caption with { Size = 26 }, out var description).Wrapped()
        );
        var unplaced = Kit.Column(
            Kit.Icon("resort/icons/ribbon", 200),
            Kit.Text(Theme.Number, TEXTS + "no_leaderboard").Wrapped()
        );
        var margin = new Edges(40, 36, 40, 110);
        return Kit.Stack(Kit.Picture(out var face).Fill(), placed.Gap(4).Fill(margin), unplaced.Fill(margin))
            .Named("PlaceCard")
            .Sized(400, 540)
            .With(
                card = new EventRankPositionCardView
                {
                    m_cardTextContainer = placed,
                    m_noLeaderboardTextContainer = unplaced,
                    m_trophyContainer = trophy,
                    m_rankPositionText = position,
                    m_cardTitleText = title,
                    m_cardDescriptionText = description,
                    m_cardType = face,
                }
            );
    }

    /// <param name="leaderBoardOrdinalNumber">The rank's suffix, such as "rd".</param>
    public void SetCardView(int rankPosition, bool hasLeaderboard, string leaderBoardOrdinalNumber)
    {
        var isFirst = rankPosition == 1;
        m_cardTitleText.TextColor = m_cardDescriptionText.TextColor = isFirst ? s_goldTextColor : s_defaultTextColor;
        m_cardDescriptionText.Text = m_i18N.Get(TEXTS + (isFirst ? "placement_end_first" : "placement_end_not_first"));
        m_rankPositionText.Text = hasLeaderboard ? $"<size=140>{rankPosition}</size>{leaderBoardOrdinalNumber}" : "";
        m_cardTextContainer.SetActive(isFirst || hasLeaderboard);
        m_noLeaderboardTextContainer.SetActive(!isFirst && !hasLeaderboard);
        m_cardType.Sprite = m_assetService.GetEventCardType(isFirst);
        m_trophyContainer.SetActive(isFirst);
        m_rankPositionText.Node.SetActive(!isFirst);
    }
}
