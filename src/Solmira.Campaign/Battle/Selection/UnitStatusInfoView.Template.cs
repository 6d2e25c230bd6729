namespace Solmira.Campaign.Battle.Selection;

internal sealed partial class UnitStatusInfoView
{
    // It ends where the board's frame begins, clear of the first column's heroes and their stars.
    private const float WIDTH = 338;
    private const int STAR_COUNT = 3;

    private static TextStyle Note => Theme.NoteOnDark with { Size = 22, Color = Theme.Stone.Light };

    public static Node Template()
    {
        var stars = Kit.Row([.. Enumerable.Range(0, STAR_COUNT).Select(_ => Addressed(Kit.Icon(out Image _, 36)))])
            .Gap(-4);
        return Kit.Panel(
                Kit.Plate(
                        Color.White,
                        Addressed(Kit.Icon(out _, 64)).Out(out AddressableImageView classIcon),
                        Kit.Column(Kit.Number(out var title).LeftAligned().Stretched(), stars)
                            .Aligned(Align.Start)
                            .Gap(-8)
                            .Flex()
                    )
                    .Named("Header")
                    .Padded(12, 4)
                    .Gap(Theme.SMALL_GAP)
                    .Stretched()
                    .Out(out Image header),
                Kit.Text(Note with { Color = Color.White }, out var description).LeftAligned().Stretched(),
                Kit.Row(
                        Stat("sword", out var attack).Flex(4),
                        Stat("heart", out var health).Flex(5),
                        Stat("status/attack-speed", out var speed).Flex(3)
                    )
                    .Gap(4)
                    .Stretched()
                    .Out(out var stats),
                Skill(ButtonStyle.Secondary, out var special),
                Skill(ButtonStyle.Magic, out var ultimate),
                Kit.Pill(Kit.Caption("battle.info.cost"), Price(out var buyPrice)).Named("Cost").Out(out var buyCost),
                Kit.Button(
                        ButtonStyle.Primary,
                        out var enhance,
                        Kit.Caption("battle.info.enhance"),
                        Price(out var enhancePrice)
                    )
                    .Named("Enhance")
                    .Stretched()
            )
            .Named("Unit info")
            .Wide(WIDTH)
            .Padded(new Edges(14, 14, 14, 18))
            .Gap(8)
            .Hidden()
            .With(
                new UnitStatusInfoView
                {
                    UpgradeUnitButton = enhance,
                    m_header = header,
                    m_titleText = title,
                    m_unitDescription = description,
                    m_specialSkillGroup = special,
                    m_ultimateSkillGroup = ultimate,
                    m_attackStatsText = attack,
                    m_healthStatsText = health,
                    m_attackSpeedStatsText = speed,
                    m_buyCostGroup = buyCost,
                    m_priceTexts = [buyPrice, enhancePrice],
                    m_unitParts = [stars, stats],
                    m_classIcon = classIcon,
                    m_stars = stars.FindAll<AddressableImageView>(includeInactive: true),
                }
            );
    }

    private static Node Addressed(Node icon) => icon.With(new AddressableImageView());

    private static Node Price(out Label price) => Kit.Row(Kit.Icon("mana", 48), Kit.Number(out price)).Gap(0);

    private static Node Stat(string icon, out Label value) =>
        Kit.Plate(Theme.Ink.WithAlpha(0.45f), Kit.Column(Kit.Icon(icon, 36), Kit.Text(Theme.Small, out value)).Gap(-2))
            .Padded(4, 4);

    private static Node Skill(ButtonStyle style, out SkillBlock block)
    {
        var group = Kit.Column(
                Kit.Row(
                        Kit.Skill(style, out var icon, 52),
                        Kit.Text(Theme.HeadingOnDark with { Size = 25 }, out var name).LeftAligned().Flex()
                    )
                    .Gap(8),
                Kit.Text(Note, out var description).LeftAligned().Stretched()
            )
            .Gap(0)
            .Stretched();
        block = new SkillBlock(group, name, description, icon.Node.AddComponent(new AddressableImageView()));
        return group;
    }
}
