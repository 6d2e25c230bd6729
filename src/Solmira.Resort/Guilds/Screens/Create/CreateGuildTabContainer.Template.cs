namespace Solmira.Resort.Guilds.Screens.Create;

internal sealed partial class CreateGuildTabContainer
{
    private const string TEXTS = "screen.guild.create_guild.";

    public static Node Template() =>
        GuildKit
            .Sheet(
                "Charter",
                Theme.Paper.Base,
                Kit.Picture(GuildKit.ART + "charter").Fill(),
                Kit.Text(Theme.Heading with { Size = 44 }, TEXTS + "charter").Tall(76),
                Clause("name", Kit.Field(out var name, TEXTS + "name_hint").Named("Name")),
                Clause("description", Kit.Field(out var description, TEXTS + "description_hint").Named("Description")),
                Clause("min_level", Stepper("Level", "minus", "plus", out var lower, out var level, out var raise)),
                Clause(
                    "access",
                    Stepper("Policy", "arrow-left", "arrow-right", out var left, out var policy, out var right)
                ),
                Kit.Spacer(),
                Kit.Button(
                        ButtonStyle.Primary,
                        out var create,
                        Kit.Text(Theme.Number, TEXTS + "found"),
                        Kit.Icon(out var priceIcon, 60),
                        Kit.Number(out var price)
                    )
                    .Named("Found"),
                Kit.Button(ButtonStyle.Primary, "button.confirm", out var confirm).Named("Save"),
                GuildKit.BackButton(out var back).Anchored(Anchor.TopLeft, 34)
            )
            .Padded(new Edges(110, 44, 110, 40))
            .Gap(18)
            .With(
                new CreateGuildTabContainer
                {
                    m_name = name,
                    m_description = description,
                    m_guildAccessPolicy = policy,
                    m_minLevel = level,
                    m_createQuantityText = price,
                    m_createQuantityIcon = priceIcon,
                    m_createButton = create,
                    m_confirmButton = confirm,
                    m_backButton = back,
                    m_gAPLeftButton = left,
                    m_gAPRightButton = right,
                    m_decreaseLevelButton = lower,
                    m_increaseLevelButton = raise,
                }
            );

    private static Node Clause(string key, Node control) =>
        Kit.Row(Kit.Text(Theme.Subheading with { Size = 32 }, TEXTS + key).LeftAligned().Wide(220), control.Flex());

    private static Node Stepper(
        string name,
        string down,
        string up,
        out Button previous,
        out Label value,
        out Button next
    ) =>
        Kit.Row(
                Kit.IconButton(ButtonStyle.Secondary, down, out previous, 84),
                Kit.Plate(Theme.Paper.Shade, Kit.Heading(out value)).Tall(76).Flex(),
                Kit.IconButton(ButtonStyle.Secondary, up, out next, 84)
            )
            .Named(name);
}
