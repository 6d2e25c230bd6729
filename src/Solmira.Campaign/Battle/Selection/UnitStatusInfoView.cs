using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Selection;

/// <summary>
/// The box beside the board that describes the selected hero or enemy, or what lies on a cell, and sells a hero its next
/// star.
/// </summary>
internal sealed partial class UnitStatusInfoView : Component
{
    private const float DOUBLE_CLICK_SECONDS = 0.3f;

    private static readonly Color s_allyColor = Theme.Secondary.Base;
    private static readonly Color s_enemyColor = Theme.Danger.Base;
    private static readonly Color s_groundColor = Theme.Magic.Base;
    private static readonly Color s_incrementColor = Theme.Primary.Light;

    internal required Image m_header;
    internal required Label m_titleText;
    internal required Label m_unitDescription;
    internal required SkillBlock m_specialSkillGroup;
    internal required SkillBlock m_ultimateSkillGroup;
    internal required Label m_attackStatsText;
    internal required Label m_healthStatsText;
    internal required Label m_attackSpeedStatsText;
    internal required Node m_buyCostGroup;
    internal required Label[] m_priceTexts;

    /// <summary>What only a unit has.</summary>
    internal required Node[] m_unitParts;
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
    private double m_nextEnhanceTime;

    public required Button UpgradeUnitButton { get; init; }

    public void Setup(BattleUnitData data)
    {
        m_currentUnitData = data;
        foreach (var part in m_unitParts)
            part.SetActive(true);
        SetupUnitName(data);
        SetupUnitDescription(data);
        if (data is not PlayerBattleUnitData hero)
            SetupEnemyNode(data);
        else if (m_shop.FindUnit(hero) is not { } unit)
            SetupBuyMode(hero);
        else if (m_unitManager.IsUnitOnMaxMergeLevel(hero.Key, BattleUnitType.Ally))
            SetupMaxLevelMode(hero, unit);
        else
            SetupLevelUpMode(hero, unit);
    }

    /// <param name="key">The modifier's description key.</param>
    public void SetupModifier(string key)
    {
        m_currentUnitData = null;
        m_titleText.Text = m_i18N.Get($"grid_modifier.{key.ToLowerInvariant()}.name");
        m_unitDescription.Text = m_i18N.Get($"grid_modifier.{key.ToLowerInvariant()}.description");
        SetupFrame(s_groundColor, ModifierAssets.PictureOf(key), offer: null);
        foreach (var part in (Node[])[m_specialSkillGroup.Group, m_ultimateSkillGroup.Group, .. m_unitParts])
            part.SetActive(false);
    }

    /// <summary>A double click buys one star, not two.</summary>
    public void OnPressEnhanceButton()
    {
        if (m_currentUnitData is not PlayerBattleUnitData hero || Time.UnscaledNow < m_nextEnhanceTime)
            return;
        m_nextEnhanceTime = Time.UnscaledNow + DOUBLE_CLICK_SECONDS;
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

    protected override void OnEnable() => Node.Pop(0.18f, from: 0.85f);

    private static string FormatStat(float current, float? next, int digits)
    {
        var (shown, raised) = (MathF.Round(current, digits), MathF.Round(next ?? current, digits));
        return raised > shown
            ? $"{shown:#,0.##}<color={s_incrementColor}>+{raised - shown:#,0.##}</color>"
            : $"{shown:#,0.##}";
    }

    private void SetupUnitName(BattleUnitData data) =>
        m_titleText.Text = m_i18N.GetOrDefault($"unit.{data.PrefabKey}.name", data.PrefabKey);

    private void SetupUnitDescription(BattleUnitData data) =>
        m_unitDescription.Text = m_i18N.GetOrDefault($"unit.{data.PrefabKey}.description", data.PrefabKey);

    private void SetupBuyMode(PlayerBattleUnitData hero)
    {
        SetupHero(hero, offer: m_buyCostGroup);
        SetupStats(m_unitManager.GetStatsBasedOnLevel(hero, null, 1));
    }

    private void SetupLevelUpMode(PlayerBattleUnitData hero, BattleUnit unit)
    {
        SetupHero(hero, offer: UpgradeUnitButton.Node);
        SetupStats(unit.CurrentMergeStatsData, m_unitManager.GetNextMergeStats(unit));
    }

    private void SetupMaxLevelMode(PlayerBattleUnitData hero, BattleUnit unit)
    {
        SetupHero(hero, offer: null);
        SetupStats(unit.CurrentMergeStatsData);
    }

    private void SetupEnemyNode(BattleUnitData enemy)
    {
        SetupFrame(s_enemyColor, AutoBattleAssetPaths.EnemyIcon, offer: null);
        m_specialSkillGroup.Group.SetActive(false);
        m_ultimateSkillGroup.Group.SetActive(false);
        SetupStats(m_unitManager.GetBattleUnitByKey(enemy.Key)?.CurrentMergeStatsData);
    }

    private void SetupHero(PlayerBattleUnitData hero, Node? offer)
    {
        SetupFrame(s_allyColor, AutoBattleAssetPaths.ClassIcon(hero.Category), offer);
        SetupUnitSkills(hero.Key);
        SetupUnitCost(hero);
    }

    private void SetupFrame(Color headerColor, string classIcon, Node? offer)
    {
        m_header.Color = headerColor;
        m_classIcon.SetAsset(classIcon);
        m_buyCostGroup.SetActive(offer == m_buyCostGroup);
        UpgradeUnitButton.Node.SetActive(offer == UpgradeUnitButton.Node);
    }

    private void SetupUnitSkills(string key)
    {
        m_specialSkillGroup.ShowSpecial(m_i18N, key);
        m_ultimateSkillGroup.ShowUltimate(m_i18N, key);
    }

    // The button answers even while it looks grey, and says what is missing.
    private void SetupUnitCost(PlayerBattleUnitData hero)
    {
        var cost = m_manaManager.GetUnitCost(hero);
        foreach (var text in m_priceTexts)
            text.Text = m_manaManager.FormatPrice(cost);
        UpgradeUnitButton.Dress(m_manaManager.HasEnoughtMana(cost) ? ButtonStyle.Primary : ButtonStyle.Stone);
    }

    private void SetupStats(BattleUnitStatsData? current, BattleUnitStatsData? next = null)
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
}
