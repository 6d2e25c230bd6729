using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>A page of a hero's figures: level and power, stats with their next gains, and the offer of the next level.</summary>
internal sealed class HeroSheet : Component
{
    internal required Label m_characterLevel;
    internal required Label m_characterNextLevel;
    internal required Node m_nextLevelGroup;
    internal required Node m_nextLevelArrow;
    internal required Label m_characterPower;
    internal required TooltipGenericShower m_powerTooltip;
    internal required Label m_currency;
    internal required Node m_price;
    internal required Node m_characterUpgradeAvailable;
    internal required BattleUnitLevelView m_upgradeButtonLevelView;

    [Inject]
    private readonly I18N m_i18N = null!;

    /// <summary>The full sheet keeps its next-level column at the highest level; the short one drops it.</summary>
    public required bool IsFull { get; init; }
    public Button UpgradeButton => m_upgradeButtonLevelView.m_button;

    /// <param name="body">What lies between the heading and the offer. Its stat rows are filled.</param>
    public static Node Template(out HeroSheet sheet, bool isFull, params ReadOnlySpan<Node> body)
    {
        var powerTooltip = new TooltipGenericShower { PointsAtEdge = true };
        var panel = Kit.Panel([
            Kit.Row(
                    Kit.Number(out var level),
                    Kit.Row(
                            Kit.Icon("arrow-right", 40).Tinted(Theme.Primary.Base).Out(out var arrow),
                            Kit.Caption(out var nextLevel).Tinted(Theme.Lavender)
                        )
                        .Gap(12)
                        .Out(out var nextLevelGroup),
                    Kit.Spacer(),
                    Kit.Pill(Kit.Icon("swords", 52), Kit.Number(out var power))
                        .Named("Power")
                        .Solid()
                        .With(powerTooltip)
                )
                .Gap(12)
                .Tall(76),
            .. body,
            Kit.Spacer(),
            Kit.Row(
                Kit.Pill(Kit.Icon("battle-coin", 56), Kit.Number(out var currency))
                    .Named("Price")
                    .Tall(80)
                    .Out(out var price),
                Kit.Spacer(),
                Kit.Button(ButtonStyle.Primary, out var upgrade, out var label)
                    .Named("Upgrade")
                    .Wide(400)
                    .Add(CampaignKit.UpgradeMark().Out(out var mark))
            ),
        ]);
        sheet = new HeroSheet
        {
            m_characterLevel = level,
            m_characterNextLevel = nextLevel,
            m_nextLevelGroup = nextLevelGroup,
            m_nextLevelArrow = arrow,
            m_characterPower = power,
            m_powerTooltip = powerTooltip,
            m_currency = currency,
            m_price = price,
            m_characterUpgradeAvailable = mark,
            m_upgradeButtonLevelView = upgrade.Node.AddComponent(
                new BattleUnitLevelView { m_label = label, m_button = upgrade }
            ),
            IsFull = isFull,
        };
        return panel.Gap(10).Padded(new Edges(32, 20, 32, 28)).Stretched().With(sheet);
    }

    public void Show(CharacterDeckInfo hero, CharacterDetailScreenController controller)
    {
        var next = controller.GetCharacterNextLevelStats(hero);
        UpdateCurrencyTexts(controller.GetCurrentCurrency(), controller.GetCurrentLevelUpCost(hero.data.Key));
        UpdateButtons(hero, hasNextLevel: next is not null, controller.CanUnitLevelUp(hero));
        if (controller.GetCharacterCurrentStats(hero) is not { } current)
            return;

        m_powerTooltip.SetInfo("stat.power", "stat.power.description", localized: true);
        var power = controller.GetCharacterCurrentPower(hero);
        m_characterPower.Text = next is null
            ? $"{power}"
            : $"{power} {HeroTexts.GAIN}{controller.GetCharacterNextLevelPower(hero) - power}";
        UpdateStats(current, next);
    }

    private void UpdateStats(BattleUnitStatsData current, BattleUnitStatsData? next)
    {
        m_characterLevel.Text = m_i18N.LevelText(current.Level);
        m_characterNextLevel.Text = next is null ? m_i18N.Get(HeroTexts.MAX_WORD_KEY) : m_i18N.LevelText(next.Level);
        m_nextLevelGroup.SetActive(next is not null || IsFull);
        m_nextLevelArrow.SetActive(next is not null);
        Node.FindAll<HeroStatRow>(includeInactive: true).ForEach(row => row.ShowGain(current, next, keepsDash: IsFull));
    }

    private void UpdateCurrencyTexts(int balance, int cost) =>
        m_currency.Text = $"<color={(balance < cost ? "#FF9D8A" : "#FFFFFF")}>{balance:N0}</color> / {cost:N0}";

    private void UpdateButtons(CharacterDeckInfo hero, bool hasNextLevel, bool canLevelUp)
    {
        m_price.SetActive(hasNextLevel);
        m_characterUpgradeAvailable.SetActive(canLevelUp);
        m_upgradeButtonLevelView.UpdateLevelButton(hero.data.Key);
        UpgradeButton.Dress(canLevelUp ? ButtonStyle.Primary : ButtonStyle.Stone);
    }
}
