using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>Compares a hero's new level with the one before.</summary>
internal sealed class CharacterLevelUpgradeView : Component
{
    internal required Label m_characterCurrentLevel;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    public required Button ContinueButton { get; init; }

    public static Node Template(out CharacterLevelUpgradeView view)
    {
        HeroStat[] stats = [HeroStat.Power, HeroStat.Health, HeroStat.Defense, HeroStat.Dps, HeroStat.Energy];
        var dialog = Kit.Dialog(
            Kit.Title("detail.level_up", ButtonStyle.Reward),
            Kit.Text(Theme.Huge, out var level).Tinted(Theme.Reward.Base),
            Kit.Column([
                    .. stats.Select(
                        (stat, turn) =>
                            HeroStatRow
                                .Template(stat, Kit.Icon("arrow-right", 36).Tinted(Theme.Reward.Base))
                                .Entering(2 + turn)
                    ),
                ])
                .Gap(10)
                .Stretched(),
            Kit.Button(ButtonStyle.Primary, "detail.continue", out var button).Named("Continue").Wide(380)
        );
        view = new CharacterLevelUpgradeView { m_characterCurrentLevel = level, ContinueButton = button };
        return dialog.Named("LevelUp").Entering(0).Hidden().With(view);
    }

    public void UpdateLevelUpViewStats(CharacterDeckInfo character)
    {
        Node.SetActive(true);
        SetStatTextOnFields(character);
    }

    public void CloseLevelUpView() => Node.SetActive(false);

    private void SetStatTextOnFields(CharacterDeckInfo character)
    {
        if (m_unitManager.GetStatsBasedOnLevel(character.data, level: null, mergeLevel: 1) is not { } current)
            return;
        var last = m_unitManager.GetStatsBasedOnLevel(character.data, current.Level - 1, mergeLevel: 1) ?? current;
        m_characterCurrentLevel.Text = $"{m_i18N.Get(HeroTexts.LEVEL_WORD_KEY)} {current.Level}";
        Node.FindAll<HeroStatRow>(includeInactive: true).ForEach(row => row.ShowChange(last, current));
    }
}
