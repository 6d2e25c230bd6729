using Solmira.Common.UI.Tooltips;

namespace Solmira.Resort.Economy.Levels;

/// <summary>A resort level as its rank's badge with the tier's numeral.</summary>
internal sealed class ResortLevelBadge : Component, IOnLoadComplete
{
    private const string BADGE_COLOR_KEY_FORMAT = "word.{0}";
    private const string TOOLTIP_TITLE_KEY = "tooltip.resort_level.title";
    private const string TOOLTIP_DESCRIPTION_KEY = "tooltip.resort_level.description";

    /// <summary>Of the numeral, by the size of its letters.</summary>
    private const float LETTER_HEIGHT = 0.94f;
    private const float SERIF_HEIGHT = 0.13f;
    private const float INSET = 0.07f;
    private const float GAP = 0.09f;
    private const float STRETCH = 1.3f;
    private const int MOST_LETTERS = 3;

    /// <summary>Of that many letters, which would else touch the badge's ring.</summary>
    private const float FULL_SCALE = 0.8f;

    private static readonly TextStyle s_letters = Theme.Small with { Outline = null, Weight = FontWeight.SemiBold };

    internal required Image m_badgeImage;
    internal required Label m_levelText;
    internal required CanvasGroup m_numeral;

    /// <summary>Those above the letters, and then those below.</summary>
    internal required Node[] m_serifs;
    internal required bool m_needResortLevelUpUpdate;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private LevelBadge? m_badge;
    private IDisposable? m_following;

    public string BadgeType => m_badge?.BadgeType ?? "";

    /// <param name="follows">Whether it shows the player's own resort level, and changes with it.</param>
    public static Node Template(out ResortLevelBadge badge, float size = 96, bool follows = false)
    {
        var numeral = Numeral(MathF.Max(24, size * 0.28f), out var text, out var serifs)
            .Pinned(Anchor.Center, 0, size * 0.02f);
        var picture = Kit.Stack(numeral).Fill();
        badge = new ResortLevelBadge
        {
            m_badgeImage = picture.AddComponent(new Image { Mode = ImageMode.Fit }),
            m_levelText = text,
            m_numeral = numeral.Get<CanvasGroup>(),
            m_serifs = serifs,
            m_needResortLevelUpUpdate = follows,
        };
        return Kit.Stack(picture).Named("ResortLevelBadge").Sized(size).With(badge);
    }

    public void OnLoadComplete()
    {
        if (!m_needResortLevelUpUpdate || m_following is not null)
            return;
        UpdateBadge(m_resortLevelManager.CurrentLevel);
        m_following = m_signalBus.Subscribe<OnResortLevelUpSignal>(signal => UpdateBadge(signal.Level));
    }

    public void SetRequiredBadgeData(int level)
    {
        m_badge = m_resortLevelManager.GetLevelBadgeData(level);
        Draw();
    }

    /// <summary>Within a rank the numeral fades over; a new rank's badge shrinks and grows again.</summary>
    public void UpdateBadge(int level)
    {
        (var shown, m_badge) = (m_badge, m_resortLevelManager.GetLevelBadgeData(level));
        if (shown is null)
            Draw();
        if (shown is not null && m_badge.BadgeType.Contains(shown.BadgeType))
            m_numeral.TweenAlpha(0, 0.2f).Ease(Ease.OutSine).OnComplete(FadeIn);
        else
            m_badgeImage.Node.TweenScale(0.3f, 0.3f).Ease(Ease.OutSine).OnComplete(Grow);

        void FadeIn()
        {
            Draw();
            m_numeral.TweenAlpha(1, 0.3f).Ease(Ease.OutSine);
        }

        void Grow()
        {
            Draw();
            m_badgeImage.Node.TweenScale(1, 0.4f).Ease(Ease.OutBack);
        }
    }

    /// <summary>Such as "Copper II"; empty without a badge or a word for its rank.</summary>
    public string BadgeName()
    {
        var key = string.Format(BADGE_COLOR_KEY_FORMAT, BadgeType);
        return m_badge is not null && m_i18N.Has(key) ? $"{m_i18N.Get(key)} {m_badge.RomanNumber}" : "";
    }

    public TooltipGenericShower.CustomData GetResortLevelTooltip() =>
        BadgeName() is not "" and var name
            ? new(m_i18N.Get(TOOLTIP_TITLE_KEY, name), m_i18N.Get(TOOLTIP_DESCRIPTION_KEY, name))
            : new(m_i18N.Get(TOOLTIP_TITLE_KEY + "_default"), m_i18N.Get(TOOLTIP_DESCRIPTION_KEY + "_default"));

    protected override void OnDestroy() => m_following?.Dispose();

    /// <summary>
    /// Each letter has serifs of its own: a plain "II" would be a sign to pause, and bars that join the letters a temple. An
    /// outline, or too narrow a gap, would make it "III" in small.
    /// </summary>
    private static Node Numeral(float size, out Label text, out Node[] serifs)
    {
        var (top, bottom) = (Serifs(), Serifs());
        serifs = [.. top.Children, .. bottom.Children];
        return Kit.Stack(
                Kit.Text(s_letters with { Size = size }, out text),
                top.Docked(Anchor.Top, size * INSET),
                bottom.Docked(Anchor.Bottom, size * INSET)
            )
            .Tall(size * LETTER_HEIGHT)
            .With(new CanvasGroup());

        Node Serifs() =>
            Kit.Row([.. Enumerable.Range(0, MOST_LETTERS).Select(_ => Serif())])
                .Gap(size * GAP)
                .Tall(size * SERIF_HEIGHT);

        Node Serif() => Kit.Plate(Color.White).Tall(size * SERIF_HEIGHT).Flex();
    }

    private void Draw()
    {
        m_badgeImage.Sprite = m_assetService.GetResortLevelIcon(m_badge!.Picture, isHud: m_needResortLevelUpUpdate);
        m_levelText.Text = m_badge.RomanNumber;
        m_numeral.Node.LocalScale =
            new Vector2(STRETCH, 1) * (m_badge.RomanNumber.Length < MOST_LETTERS ? 1 : FULL_SCALE);
        foreach (var (index, serif) in m_serifs.Index())
            serif.SetActive(index % MOST_LETTERS < m_badge.RomanNumber.Length);
    }
}
