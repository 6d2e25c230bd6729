using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>A hero's special and ultimate skill. One that has no description is left out.</summary>
internal sealed class CharacterDetailSkills : Component
{
    internal required SkillBlock m_specialSkillGroup;
    internal required SkillBlock m_ultimateSkillGroup;

    [Inject]
    private readonly I18N m_i18N = null!;

    public static Node Template(out CharacterDetailSkills skills) =>
        Kit.Column(Group("special", out var special), Group("ultimate", out var ultimate))
            .Named("Skills")
            .Gap(10)
            .Stretched()
            .With(
                skills = new CharacterDetailSkills { m_specialSkillGroup = special, m_ultimateSkillGroup = ultimate }
            );

    public void SetupUnitSkills(BattleUnitData data)
    {
        SetupUnitSpeciallSkill(data);
        SetupUnitUltimateSkill(data);
    }

    private static Node Group(string kind, out SkillBlock group)
    {
        var icon = new AddressableImageView();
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
        group = new SkillBlock(entry, name, description, icon);
        return entry
            .Named($"Skill {kind}")
            .Padded(new Edges(18, 10, 24, 18))
            .AtLeast(height: 146)
            .Solid()
            .With(new TooltipGenericShower());
    }

    private void SetupUnitSpeciallSkill(BattleUnitData data)
    {
        m_specialSkillGroup.ShowSpecial(m_i18N, data.Key);
        SetTooltip(m_specialSkillGroup, "skill.special.description");
    }

    private void SetupUnitUltimateSkill(BattleUnitData data)
    {
        m_ultimateSkillGroup.ShowUltimate(m_i18N, data.Key);
        SetTooltip(m_ultimateSkillGroup, "skill.ultimate.description");
    }

    private void SetTooltip(SkillBlock skill, string descriptionKey) =>
        skill.Group.Get<TooltipGenericShower>().SetInfo(skill.Name.Text, m_i18N.Get(descriptionKey), localized: false);
}
