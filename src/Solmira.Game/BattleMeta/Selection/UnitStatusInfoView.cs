namespace Solmira.Game.BattleMeta.Selection;

/// <summary>The box beside the board that describes the selected hero or enemy, and sells a hero its next star.</summary>
internal sealed partial class UnitStatusInfoView : Component
{
    public const string SPECIAL_SKILL_NAME = "battle.skill.{0}_special_name";
    public const string SPECIAL_SKILL_DESCRIPTION = "battle.skill.{0}_special_description";
    public const string ULTIMATE_SKILL_NAME = "battle.skill.{0}_ultimate_name";
    public const string ULTIMATE_SKILL_DESCRIPTION = "battle.skill.{0}_ultimate_description";

    private static readonly Color s_notEnoughManaColor = Color.Hex(0xFF6B5E);

    internal required Image m_header;
    internal required Label m_titleText;
    internal required Label m_unitDescription;
    internal required SkillBlock m_specialSkill;
    internal required SkillBlock m_ultimateSkill;
    internal required Label m_attackStatsText;
    internal required Label m_healthStatsText;
    internal required Label m_attackSpeedStatsText;
    internal required Node m_buyCostGroup;
    internal required Label[] m_priceTexts;
    internal required AddressableImageView m_classIcon;
    internal required List<AddressableImageView> m_stars;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly BattleManaManager m_manaManager = null!;

    [Inject]
    private readonly BattleShopManager m_shop = null!;

    private BattleUnitData? m_currentUnitData;

    public required Button UpgradeUnitButton { get; init; }

    public void Setup(BattleUnitData data)
    {
        m_currentUnitData = data;
        m_titleText.Text = m_i18N.GetOrDefault($"unit.{data.PrefabKey}.name", data.PrefabKey);
        m_unitDescription.Text = m_i18N.GetOrDefault($"unit.{data.PrefabKey}.description", data.PrefabKey);
        if (data is PlayerBattleUnitData hero)
            SetupHero(hero);
        else
            SetupEnemy(data);
    }

    public void OnPressEnhanceButton()
    {
        if (m_currentUnitData is PlayerBattleUnitData hero)
            m_shop.TryEnhanceUnit(hero);
    }

    protected override void OnCreate()
    {
        UpgradeUnitButton.Clicked += OnPressEnhanceButton;

        // Another hero can be bought, by dragging its card, while the box is open.
        Listen<OnBuyUnitSignal>(signal =>
        {
            if (m_currentUnitData is PlayerBattleUnitData hero && hero != signal.BattleUnitData)
                SetupUnitCost(hero);
        });
    }

    protected override void OnEnable()
    {
        Node.KillTweens();
        Node.TweenScale(1, 0.18f).From(0.85f).Ease(Ease.OutBack).Unscaled();
    }

    private static string FormatStat(float current, float? next, int digits)
    {
        var (shown, raised) = (MathF.Round(current, digits), MathF.Round(next ?? current, digits));
        return raised > shown
            ? $"{shown}<color={Theme.Primary.Light}>+{MathF.Round(raised - shown, digits)}</color>"
            : $"{shown}";
    }

    private void SetupHero(PlayerBattleUnitData hero)
    {
        var unit = m_shop.FindUnit(hero);
        var canGrow = !m_unitManager.IsUnitOnMaxMergeLevel(hero.Key, BattleUnitType.Ally);
        m_header.Color = Theme.Secondary.Base;
        m_classIcon.SetAsset(AutoBattleAssetPaths.ClassIcon(hero.Category));
        m_buyCostGroup.SetActive(unit is null);
        UpgradeUnitButton.Node.SetActive(canGrow);
        SetupSkill(
            m_specialSkill,
            SPECIAL_SKILL_NAME,
            SPECIAL_SKILL_DESCRIPTION,
            AutoBattleAssetPaths.SpecialSkillIconForCharacter(hero.Key)
        );
        SetupSkill(
            m_ultimateSkill,
            ULTIMATE_SKILL_NAME,
            ULTIMATE_SKILL_DESCRIPTION,
            AutoBattleAssetPaths.UltimateSkillIconForCharacter(hero.Key)
        );
        SetupUnitCost(hero);
        SetupStats(
            unit?.CurrentMergeStatsData ?? m_unitManager.GetStatsBasedOnLevel(hero, null, 1),
            unit is not null && canGrow ? m_unitManager.GetNextMergeStats(unit) : null
        );
    }

    private void SetupEnemy(BattleUnitData enemy)
    {
        m_header.Color = Theme.Danger.Base;
        m_classIcon.SetAsset(AutoBattleAssetPaths.EnemyIcon);
        m_buyCostGroup.SetActive(false);
        UpgradeUnitButton.Node.SetActive(false);
        m_specialSkill.Group.SetActive(false);
        m_ultimateSkill.Group.SetActive(false);
        SetupStats(m_unitManager.GetBattleUnitByKey(enemy.Key)?.CurrentMergeStatsData, null);
    }

    private void SetupSkill(SkillBlock block, string nameKey, string descriptionKey, string icon)
    {
        descriptionKey = string.Format(descriptionKey, m_currentUnitData!.Key);
        block.Group.SetActive(m_i18N.Has(descriptionKey));
        if (!block.Group.IsActiveSelf)
            return;
        block.Name.Text = m_i18N.Get(string.Format(nameKey, m_currentUnitData.Key));
        block.Description.Text = m_i18N.Get(descriptionKey);
        block.Icon.SetAsset(icon);
    }

    private void SetupUnitCost(PlayerBattleUnitData hero)
    {
        foreach (var text in m_priceTexts)
            text.Text = m_manaManager.FormatPrice(m_manaManager.GetUnitCost(hero), s_notEnoughManaColor);
    }

    private void SetupStats(BattleUnitStatsData? current, BattleUnitStatsData? next)
    {
        if (current is null)
            return;
        m_attackStatsText.Text = FormatStat(current.Attack, next?.Attack, 0);
        m_healthStatsText.Text = FormatStat(current.Health, next?.Health, 0);
        m_attackSpeedStatsText.Text = FormatStat(current.AttackSpeed, next?.AttackSpeed, 1);
        SetupStars(current.MergeLevel, highlightNext: next is not null);
    }

    private void SetupStars(int level, bool highlightNext)
    {
        foreach (var (index, star) in m_stars.Index())
            star.SetAsset(
                index < level ? AutoBattleAssetPaths.IconStar
                : index == level && highlightNext ? AutoBattleAssetPaths.IconStarEmptySelect
                : AutoBattleAssetPaths.IconStarEmpty
            );
    }

    internal sealed record SkillBlock(Node Group, Label Name, Label Description, AddressableImageView Icon);
}
