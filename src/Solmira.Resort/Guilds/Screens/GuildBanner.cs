namespace Solmira.Resort.Guilds.Screens;

/// <summary>A guild's banner. Its colour and emblem come from the guild's id, so everybody sees the same.</summary>
internal sealed class GuildBanner : Component
{
    private static readonly Color[] s_colors =
    [
        Theme.Magic.Base,
        Theme.Reward.Base,
        Color.Hex(0x23A89B),
        Theme.Danger.Base,
        Theme.Primary.Base,
        Theme.Secondary.Base,
    ];

    private static readonly string[] s_emblems =
    [
        "flower_lantern",
        "lemon",
        "coconut",
        "pearl_shell",
        "mint_tea",
        "hibiscus",
        "compass",
    ];

    internal required Image m_cloth;
    internal required Image m_emblem;

    /// <param name="isGreat">For one that fills a wall.</param>
    public static Node Template(out GuildBanner banner, float size, bool isGreat = false)
    {
        var art = GuildKit.ART + (isGreat ? "great-banner" : "banner");
        return Kit.Stack(
                Kit.Icon(art + "-cloth", out var cloth, size),
                Kit.Icon(art + "-rod", size),
                Kit.Icon(out var emblem, size * 0.42f).Pinned(Anchor.Center, 0, size * 0.03f)
            )
            .Named("Banner")
            .Sized(size)
            .With(banner = new GuildBanner { m_cloth = cloth, m_emblem = emblem });
    }

    /// <param name="guildId">Empty for the house's own banner.</param>
    public void Show(string guildId)
    {
        var number = guildId.Sum(static letter => letter);
        m_cloth.Color = s_colors[number % s_colors.Length];
        m_emblem.Sprite = Art.Get("resort/goods/" + s_emblems[number % s_emblems.Length]);
    }
}
