using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Events.Modules.Leaderboards;
using Solmira.Resort.Levels;

namespace Solmira.Resort.Events.Screens.Leaderboards;

/// <summary>The pieces of a player's row.</summary>
internal sealed record LeaderboardRowFace(
    Node Root,
    Image ChangeSymbol,
    Label ChangeNumber,
    Label Rank,
    Image Trophy,
    Image Avatar,
    Label Level,
    Label Name,
    Label Score,
    Image Token
)
{
    /// <param name="height">Of the whole row.</param>
    /// <param name="extras">What stands between the name and the score.</param>
    public static LeaderboardRowFace Make(float height, params ReadOnlySpan<Node> extras)
    {
        var size = height - 18;
        var root = Kit.Row([
                Kit.Row(Kit.Icon(out var symbol, 28), Kit.Text(Theme.Subheading, out var number)).Gap(2).Wide(78),
                Kit.Stack(Kit.Heading(out var rank), Kit.Icon(out var trophy, size)).Wide(84),
                Kit.Stack(Kit.Avatar(out var avatar, size)).Wide(88),
                LevelSign.Template(out var level, 60),
                Kit.PlayerText(Theme.Heading, out var name).LeftAligned().Flex(),
                .. extras,
                Kit.Number(out var score).RightAligned().Wide(130),
                Kit.Icon(out var token, 56),
            ])
            .On("kit/paper")
            .Padded(new Edges(12, 2, 20, 10))
            .Gap(Theme.SMALL_GAP)
            .Tall(height)
            .Stretched();
        return new(root, symbol, number, rank, trophy, avatar, level, name, score, token);
    }
}

/// <summary>A player on the board: place, its change since the refresh before, face, level, name and score.</summary>
internal abstract class LeaderboardRowView(LeaderboardRowFace face) : Component
{
    public const float GAP = 4;

    private static readonly Color s_up = Color.Hex(0x1D7D00);
    private static readonly Color s_down = Color.Hex(0xE94330);
    private static readonly Color s_unchanged = Color.Hex(0x3C9B9A);

    [Inject]
    protected readonly AssetService m_assetService = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    public LeaderboardRowFace Face => face;
    public Image TokenImage => face.Token;

    public virtual void SetInfo(LeaderboardEventModule module, EventPlayerRank entry, bool isOwn)
    {
        var hasTrophy = entry.Rank <= 3;
        face.Trophy.Node.SetActive(hasTrophy);
        face.Trophy.Sprite = hasTrophy ? m_assetService.GetEventTrophyIcon(entry.Rank) : null;
        face.Rank.Node.SetActive(!hasTrophy);
        face.Rank.Text = $"{entry.Rank}.";
        face.Name.Text = entry.Nickname;
        face.Name.Style = isOwn ? Theme.Heading : Theme.Body;
        face.Level.Text = $"{m_levelUpManager.ShownLevel(entry.PlayerLevel)}";
        face.Avatar.Sprite = m_assetService.GetAvatarSprite(
            (isOwn ? m_avatarManager.PlayerAvatarKey : entry.AvatarKey) ?? "male_profile"
        );
        face.Score.Text = $"{entry.Score:N0}";
        m_assetService.ChangeFontByPreset(face.Score, module.Event.Data.TextStyle);
        face.Token.Sprite = m_assetService.GetItemSprite(module.EventItem);
        ShowChange(module.GetPlayerRankByPlayerId(entry.PlayerId) is > 0 and var before ? before - entry.Rank : 0);
    }

    private void ShowChange(int placesGained)
    {
        face.ChangeSymbol.Sprite = Art.Get(EventAssets.ART + (placesGained == 0 ? "rank-kept" : "rank-moved"));
        face.ChangeSymbol.Node.LocalScale = new Vector2(1, placesGained < 0 ? -1 : 1);
        face.ChangeSymbol.Color = face.ChangeNumber.TextColor = placesGained switch
        {
            > 0 => s_up,
            < 0 => s_down,
            _ => s_unchanged,
        };
        face.ChangeNumber.Text = $"{placesGained}";
        face.ChangeNumber.Node.SetActive(placesGained != 0);
    }
}
