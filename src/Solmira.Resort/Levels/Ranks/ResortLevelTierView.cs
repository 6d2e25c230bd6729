using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Levels.Ranks;

/// <summary>A rank's badge in its niche, above the range of appeal that it covers.</summary>
internal sealed class ResortLevelTierView : Component
{
    internal required Image m_badgeImage;
    internal required Image m_backgroundImage;
    internal required Label m_rankText;
    internal required Label m_appealText;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    public static Node Template() =>
        Kit.Stack(
                Kit.Picture(out var background).Fill(),
                Kit.Stack(Kit.Icon(out var badge, 236), Kit.Icon("resort/icons/appeal", 60).Pinned(Anchor.Center, 0, 7))
                    .Pinned(Anchor.Center, 0, 44)
                    .Rocking(2, 2.4f),
                Kit.Column(
                        Kit.Heading(out var rank),
                        Kit.Row(Kit.Icon("resort/icons/appeal", 40), Kit.Text(Theme.Subheading, out var appeal)).Gap(4)
                    )
                    .Gap(0)
                    .Anchored(Anchor.Bottom, 0, 24)
            )
            .Named("Rank")
            .Sized(320, 500)
            .With(
                new ResortLevelTierView
                {
                    m_badgeImage = badge,
                    m_backgroundImage = background,
                    m_rankText = rank,
                    m_appealText = appeal,
                }
            );

    public void SetActive(bool isActive) => m_backgroundImage.Sprite = m_assetService.GetResortRankBackground(isActive);

    public void SetInfo(string resortLevelRank, string appeal)
    {
        m_badgeImage.Sprite = m_assetService.GetResortRankBadge(resortLevelRank);
        m_rankText.Text = m_i18N.Get($"word.{resortLevelRank}");
        m_appealText.Text = appeal;
    }
}
