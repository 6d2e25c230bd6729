using Solmira.Resort.Friends.Statistics;

namespace Solmira.Resort.Friends.Profile;

internal enum ProfileScreenTabType
{
    STATISTICS,
}

/// <summary>The bookmark of a page of the logbook.</summary>
internal sealed class ProfileScreenTabButton : Component
{
    internal required Image m_background;
    internal required Label m_text;

    public required ProfileScreenTabType TabType { get; init; }
    public required Button Button { get; init; }

    public static Node Template(ProfileScreenTabType type, out ProfileScreenTabButton tab)
    {
        var face = Kit.Stack(Kit.Text(Theme.Caption, $"profile.tab.{type}", out var text)).On("kit/tab-on");
        var node = Kit.Tappable(out var button, face.Padded(new Edges(40, 12, 40, 0)).Tall(72));
        tab = new ProfileScreenTabButton
        {
            TabType = type,
            Button = button,
            m_background = face.Get<Image>(),
            m_text = text,
        };
        return node.With(tab);
    }

    public void SetSelected() => (m_background.Sprite, m_text.TextColor) = (Art.Get("kit/tab-on"), Color.White);

    public void SetUnselected() => (m_background.Sprite, m_text.TextColor) = (Art.Get("kit/tab-off"), Theme.Lavender);
}

/// <summary>A page of the logbook.</summary>
internal abstract class ProfileScreenTabContainer : Component
{
    public abstract ProfileScreenTabType TabType { get; }

    public void SetEnabled() => Node.SetActive(true);

    public void SetDisabled() => Node.SetActive(false);
}

internal sealed class StatisticsTabContainer(StatisticsItemView[] rows) : ProfileScreenTabContainer
{
    public override ProfileScreenTabType TabType => ProfileScreenTabType.STATISTICS;

    public static Node Template(out StatisticsTabContainer container)
    {
        Node[] rows =
        [
            StatisticsItemView.Template(StatisticType.PRODUCTS_PRODUCED, "resort/icons/factory"),
            StatisticsItemView.Template(StatisticType.DEALS_MADE_TP, "resort/icons/trade"),
            StatisticsItemView.Template(StatisticType.CARGO_SHIP_SENT, "resort/icons/cargo"),
            StatisticsItemView.Template(StatisticType.QUESTS_COMPLETED, "book"),
            StatisticsItemView.Template(StatisticType.LIKES_AMOUNT, "resort/icons/heart-like"),
        ];
        container = new(Array.ConvertAll(rows, row => row.Get<StatisticsItemView>()));
        return Kit.Column(rows).Named("Statistics").Gap(0).With(container);
    }

    public void UpdateStatistics() => Array.ForEach(rows, row => row.Refresh());
}

/// <summary>A line of the logbook.</summary>
internal sealed class StatisticsItemView(StatisticType type) : Component
{
    private const string TITLE_KEY_FORMAT = "profile.statistics.{0}.title";
    private const string DESCRIPTION_KEY_FORMAT = "profile.statistics.{0}.description";

    internal required Label m_title;
    internal required Label m_description;
    internal required Label m_amount;

    [Inject]
    private readonly StatisticsManager m_statisticsManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    public StatisticType StatisticType => type;

    public static Node Template(StatisticType type, string icon) =>
        Kit.Row(
                Kit.Icon(icon, 84),
                Kit.Row(
                        Kit.Text(Theme.Heading with { Size = 30 }, out var title),
                        Kit.Text(Theme.Note with { Size = 24 }, out var description)
                            .Set<Label>(label => label.Wrap = false)
                    )
                    .Gap(0)
                    .Aligned(Align.End)
                    .Justified(Align.Start)
                    .Flex(),
                Kit.Pill(Kit.Caption(out var amount).AtMost(90)).AtLeast(138, 60)
            )
            .Named($"{type}")
            .Gap(14)
            .Sized(540, 112)
            .With(
                new StatisticsItemView(type)
                {
                    m_title = title,
                    m_description = description,
                    m_amount = amount,
                }
            );

    public void Refresh()
    {
        m_amount.Text = $"{m_statisticsManager.GetStatisticsByType(type):N0}";
        m_title.Text = m_i18N.Get(string.Format(TITLE_KEY_FORMAT, type));
        m_description.Text = " - " + m_i18N.Get(string.Format(DESCRIPTION_KEY_FORMAT, type));
    }
}
