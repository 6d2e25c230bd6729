namespace Solmira.Campaign.Battle.Selection;

/// <summary>Where a screen shows one skill of a hero. A skill that has no description is hidden.</summary>
internal sealed record SkillBlock(Node Group, Label Name, Label Description, AddressableImageView Icon)
{
    private const string SPECIAL_SKILL_NAME = "battle.skill.{0}_special_name";
    private const string SPECIAL_SKILL_DESCRIPTION = "battle.skill.{0}_special_description";
    private const string ULTIMATE_SKILL_NAME = "battle.skill.{0}_ultimate_name";
    private const string ULTIMATE_SKILL_DESCRIPTION = "battle.skill.{0}_ultimate_description";

    public void ShowSpecial(I18N i18N, string heroKey) =>
        Show(
            i18N,
            string.Format(SPECIAL_SKILL_NAME, heroKey),
            string.Format(SPECIAL_SKILL_DESCRIPTION, heroKey),
            AutoBattleAssetPaths.SpecialSkillIconForCharacter(heroKey)
        );

    public void ShowUltimate(I18N i18N, string heroKey) =>
        Show(
            i18N,
            string.Format(ULTIMATE_SKILL_NAME, heroKey),
            string.Format(ULTIMATE_SKILL_DESCRIPTION, heroKey),
            AutoBattleAssetPaths.UltimateSkillIconForCharacter(heroKey)
        );

    private void Show(I18N i18N, string nameKey, string descriptionKey, string iconAddress)
    {
        Group.SetActive(i18N.Has(descriptionKey));
        if (!Group.IsActiveSelf)
            return;
        Name.Text = i18N.Get(nameKey);
        Description.Text = i18N.Get(descriptionKey);
        Icon.SetAsset(iconAddress);
    }
}
