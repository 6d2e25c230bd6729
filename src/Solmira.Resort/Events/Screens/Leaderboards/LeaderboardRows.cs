using Solmira.Resort.Events.Modules.Leaderboards;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Events.Screens.Leaderboards;

/// <summary>One of the first three places, in its metal and with its prizes.</summary>
internal sealed class LeaderboardChampionView(LeaderboardRowFace face, RewardList rewards) : LeaderboardRowView(face)
{
    public static Node Template()
    {
        var face = LeaderboardRowFace.Make(96, ResortKit.Rewards(out var rewards, 68, isFramed: false));
        return face.Root.Named("Champion").With(new LeaderboardChampionView(face, rewards));
    }

    public override void SetInfo(LeaderboardEventModule module, EventPlayerRank entry, bool isOwn)
    {
        base.SetInfo(module, entry, isOwn);
        Node.Get<Image>().Sprite = m_assetService.GetLeaderboardBarIcon(entry.Rank);
        rewards.Show(module.GetRewardGroupByRank(entry.Rank));
    }
}

/// <summary>A place after the third. Its prize is on its group's header.</summary>
internal sealed class LearderboardCompetitorView(LeaderboardRowFace face) : LeaderboardRowView(face)
{
    public static Node Template()
    {
        var face = LeaderboardRowFace.Make(84);
        return face.Root.Named("Competitor").With(new LearderboardCompetitorView(face));
    }

    public override void SetInfo(LeaderboardEventModule module, EventPlayerRank entry, bool isOwn)
    {
        base.SetInfo(module, entry, isOwn);
        Node.Get<Image>().Color = isOwn ? LearderboardPlayerBarView.Tint : Color.White;
    }
}

/// <summary>Repeats the player's own row along the bottom of the list while that row is out of sight.</summary>
internal sealed class LearderboardPlayerBarView(LeaderboardRowFace face, Node list) : LeaderboardRowView(face)
{
    private const float HEIGHT = 84;

    public static readonly Color Tint = Color.Hex(0xBFE9FF);

    private Image? m_followed;

    /// <param name="list">Fills the board, and makes room for the bar.</param>
    public static Node Template(Node list, out LearderboardPlayerBarView bar)
    {
        var face = LeaderboardRowFace.Make(HEIGHT);
        return Kit.Column(face.Root.Named("OwnBar").Tinted(Tint).Hidden())
            .Padded(24, 0)
            .Tall(HEIGHT)
            .Docked(Anchor.Bottom)
            .With(bar = new LearderboardPlayerBarView(face, list));
    }

    public override void SetInfo(LeaderboardEventModule module, EventPlayerRank entry, bool isOwn)
    {
        base.SetInfo(module, entry, isOwn);
        Face.Score.Text = $"x{entry.Score:N0}";
        Face.ChangeNumber.Node.SetActive(false);
    }

    /// <param name="picture">One of the own row's; none while there is no such row.</param>
    public void Follow(Image? picture)
    {
        m_followed = picture;
        SetShown(false);
    }

    protected override void OnUpdate() => SetShown(m_followed is { IsVisible: false });

    private void SetShown(bool isShown)
    {
        if (isShown == Face.Root.IsActiveSelf)
            return;
        Face.Root.SetActive(isShown);
        list.Fill(new Edges(Bottom: isShown ? HEIGHT : 0));
    }
}
