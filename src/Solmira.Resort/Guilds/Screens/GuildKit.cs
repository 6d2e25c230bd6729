using Corvane.Models.Enums;
using Solmira.Resort.Economy.Avatars;

namespace Solmira.Resort.Guilds.Screens;

/// <summary>The pieces that the guild house's templates and rows share.</summary>
internal static class GuildKit
{
    public const string ART = "resort/places/guild/";

    private static readonly Color s_felt = Color.Hex(0x23807A);

    /// <summary>A tab's side of the board. It hides whichever lies under it.</summary>
    public static Node Sheet(string name, Color color, params ReadOnlySpan<Node> children) =>
        Kit.Column(children)
            .Named(name)
            .On("kit/rounded")
            .Tinted(color)
            .Solid()
            .Padded(20)
            .Gap(14)
            .Justified(Align.Start)
            .Fill()
            .Hidden();

    public static Node Felt(string name, params ReadOnlySpan<Node> children) =>
        Sheet(name, s_felt, [Kit.Picture(ART + "chalk").Pinned(Anchor.Bottom, 0, 180), .. children]);

    /// <summary>Stands on the felt while there is nothing else, above what is chalked there.</summary>
    public static Node Notice(string icon, string key) =>
        Kit.Column(Kit.Icon(icon, 130), Kit.Text(Theme.BodyOnDark, key).Wide(1000)).Pinned(Anchor.Center, 0, 108);

    /// <summary>A column of rows that takes the rest of a sheet.</summary>
    public static Node List(out Node rows, out ScrollView scroll) =>
        Kit.Scroll(Axis.Vertical, out scroll, rows = Kit.Column().Named("Rows").Gap(8), thumbColor: Theme.Paper.Shade)
            .Flex();

    public static Node Dot() => Kit.Badge(out var mark).Named("Dot").Hidden().Set<Image>(_ => mark.Text = "!");

    public static Node BackButton(out Button button) =>
        Kit.IconButton(ButtonStyle.Secondary, "arrow-left", out button, 88).Named("Back");

    /// <summary>Marks a name as the player's own, or their guild's.</summary>
    public static void Embolden(this Label name, bool isOwn) =>
        name.Style = name.Style with { Weight = isOwn ? FontWeight.ExtraBold : FontWeight.SemiBold };

    extension<TRow>(List<TRow> rows)
        where TRow : Component
    {
        /// <summary>Shows a row for each item, made only when there are too few, and hides the rest.</summary>
        public void Show<TItem>(IReadOnlyList<TItem> items, Func<TRow> make, Action<TRow, TItem> fill)
        {
            while (rows.Count < items.Count)
                rows.Add(make());
            for (var i = 0; i < rows.Count; i++)
            {
                rows[i].Node.SetActive(i < items.Count);
                if (i < items.Count)
                    fill(rows[i], items[i]);
            }
        }

        public void HideAll() => rows.ForEach(row => row.Node.SetActive(false));
    }

    extension(I18N i18N)
    {
        public string NameOf(string? nickname) =>
            string.IsNullOrEmpty(nickname) ? i18N.Get("player.default_name") : nickname;

        public string CaptionOf(GuildAccessPolicy policy) =>
            i18N.Get(policy == GuildAccessPolicy.PRIVATE ? "screen.guild.create_guild.by_request" : "button.open");
    }

    extension(AssetService assets)
    {
        public Sprite? GetMemberSprite(string playerId, GuildMember? member, ProfileAvatarManager avatars) =>
            assets.GetAvatarSprite(
                playerId == LocalPlayer.Id
                    ? avatars.PlayerAvatarKey
                    : member?.AvatarKey ?? ProfileAvatarPersistence.DEFAULT_AVATAR_KEY
            );
    }
}

/// <summary>A fact about a guild or a member, on a patch whose colour says what it means.</summary>
internal sealed class GuildTag : Component
{
    internal required Image m_patch;
    internal required Label m_text;

    [Inject]
    private readonly I18N m_i18N = null!;

    public string Text => m_text.Text;
    public bool IsObstacle => m_patch.Color == Theme.Danger.Base;

    public static Node Template(out GuildTag tag, float width, string? icon = null, float height = 52) =>
        Kit.Plate(Theme.Wood.Base, icon is null ? [] : [Kit.Icon(icon, height - 10)])
            .Add(Kit.Text(Theme.Small with { Size = height > 40 ? 26 : 22 }, out var text))
            .Named("Tag")
            .Padded(12, 0)
            .Gap(6)
            .Sized(width, height)
            .Out(out Image patch)
            .With(tag = new GuildTag { m_patch = patch, m_text = text });

    /// <param name="isObstacle">Whether it keeps the player from joining.</param>
    public void Show(string text, bool isObstacle = false) =>
        Show(text, isObstacle ? Theme.Danger.Base : Theme.Wood.Base);

    public void ShowPolicy(GuildAccessPolicy policy) =>
        Show(m_i18N.CaptionOf(policy), policy == GuildAccessPolicy.PRIVATE ? Theme.Magic.Base : Theme.Primary.Base);

    public void ShowRole(bool isLeader) =>
        Show(
            m_i18N.Get(isLeader ? "word.leader" : "word.member"),
            isLeader ? Theme.Reward.Shade : Theme.Secondary.Base
        );

    private void Show(string text, Color color) => (m_text.Text, m_patch.Color) = (text, color);
}
