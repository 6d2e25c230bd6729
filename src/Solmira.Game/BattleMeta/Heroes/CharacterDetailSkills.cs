/*
 * Builds one entry for each of a hero's two skills and refills them whenever another hero is
 * shown. Template creates the nodes through Group, which returns the changeable parts as a
 * SkillGroup for the component to hold. SetupUnitSkills then writes names, descriptions, icons and
 * tooltips into them. It needs the injected I18N, so it must run after injection.
 */
using Solmira.Game.UI.Tooltips;

namespace Solmira.Game.BattleMeta.Heroes;

/// <summary>A hero's special and ultimate skill. One that has no description is left out.</summary>
internal sealed class CharacterDetailSkills : Component
{
    internal required SkillGroup m_special;
    internal required SkillGroup m_ultimate;

    [Inject]
    private readonly I18N m_i18N = null!;

    public static Node Template(out CharacterDetailSkills skills) =>
        Kit.Column(Group("special", out var special), Group("ultimate", out var ultimate))
            .Named("Skills")
            .Gap(10)
            .Stretched()
            .With(skills = new CharacterDetailSkills { m_special = special, m_ultimate = ultimate });

    public void SetupUnitSkills(BattleUnitData data)
    {
        Setup(m_special, data.Key, AutoBattleAssetPaths.SpecialSkillIconForCharacter(data.Key));
        Setup(m_ultimate, data.Key, AutoBattleAssetPaths.UltimateSkillIconForCharacter(data.Key));
    }

    private static Node Group(string kind, out SkillGroup group)
    {
        // Made ahead of the tree, so that the same instances can be attached to nodes and kept in
        // the group.
        var (icon, tooltip) = (new AddressableImageView(), new TooltipGenericShower());
        var entry = Kit.Entry(
            Kit.Icon(out _, 104).With(icon),
            Kit.Column(
                    Kit.Row(
                        Kit.Heading(out var name),
                        Kit.Spacer(),
                        Kit.Text(Theme.Subheading with { Color = Theme.Magic.Shade }, $"skill.{kind}")
                    ),
                    Kit.Text(Theme.Body with { Size = 26 }, out var description).LeftAligned().Stretched()
                )
                .Gap(0)
                .Flex()
        );
        group = new SkillGroup(kind, entry, icon, name, description, tooltip);
        return entry
            .Named($"Skill {kind}")
            .Padded(new Edges(18, 10, 24, 18))
            .AtLeast(height: 146)
            .Solid()
            .With(tooltip);
    }

    private void Setup(SkillGroup group, string heroKey, string iconAddress)
    {
        // Hero key "knight" and kind "special" give "battle.skill.knight_special", to which
        // "_name" and "_description" are added.
        var key = $"battle.skill.{heroKey}_{group.Kind}";
        // Set both ways on each call, so an entry hidden for one hero comes back for the next. A
        // hidden entry keeps its old contents.
        group.Root.SetActive(m_i18N.Has($"{key}_description"));
        if (!group.Root.IsActiveSelf)
            return;
        group.Name.Text = m_i18N.Get($"{key}_name");
        group.Description.Text = m_i18N.Get($"{key}_description");
        group.Icon.SetAsset(iconAddress);
        // The tooltip is given keys, not texts. Its title is the hero's own skill name, while its
        // description is shared by all skills of that kind.
        group.Tooltip.SetInfo($"{key}_name", $"skill.{group.Kind}.description", localized: true);
    }

    internal sealed record SkillGroup(
        string Kind,
        Node Root,
        AddressableImageView Icon,
        Label Name,
        Label Description,
        TooltipGenericShower Tooltip
    );
}
