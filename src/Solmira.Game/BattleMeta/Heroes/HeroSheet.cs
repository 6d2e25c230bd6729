/*
 * Builds a panel around the caller's body and fills it with a hero's figures taken from the
 * controller. Template makes the heading and the offer and keeps their changeable parts in the
 * sheet. Show writes level and power, passes the stats to whatever stat rows the body holds, and
 * leaves price, mark and button to ShowOffer. Throughout, missing next-level stats mean that there
 * is no further level to offer.
 */
namespace Solmira.Game.BattleMeta.Heroes;

/// <summary>A page of a hero's figures: level and power, stats with their next gains, and the offer of the next level.</summary>
internal sealed class HeroSheet : Component
{
    internal required Label m_level;
    internal required Label m_nextLevel;
    internal required Label m_power;
    internal required Label m_currency;
    internal required Node m_upgradeAvailable;
    internal required BattleUnitLevelView m_levelView;

    [Inject]
    private readonly I18N m_i18N = null!;

    /// <summary>The full sheet keeps its next-level column at the highest level; the short one drops it.</summary>
    public required bool IsFull { get; init; }
    public Button UpgradeButton => m_levelView.m_button;

    /// <param name="body">What lies between the heading and the offer. Its stat rows are filled.</param>
    public static Node Template(out HeroSheet sheet, bool isFull, params ReadOnlySpan<Node> body)
    {
        // The spacer after the body takes up the free height, which keeps the offer at the bottom
        // of the panel.
        var panel = Kit.Panel([
            Kit.Row(
                    Kit.Number(out var level),
                    Kit.Row(
                            Kit.Icon("arrow-right", 40).Tinted(Theme.Primary.Base),
                            Kit.Caption(out var nextLevel).Tinted(Theme.Lavender)
                        )
                        .Gap(12),
                    Kit.Spacer(),
                    Kit.Pill(Kit.Icon("swords", 52), Kit.Number(out var power)).Named("Power")
                )
                .Gap(12)
                .Tall(76),
            .. body,
            Kit.Spacer(),
            Kit.Row(
                Kit.Pill(Kit.Icon("coin", 56), Kit.Number(out var currency)).Named("Price").Tall(80),
                Kit.Spacer(),
                Kit.Button(ButtonStyle.Primary, out var upgrade, out var label)
                    .Named("Upgrade")
                    .Wide(400)
                    .Add(CampaignKit.UpgradeMark().Out(out var mark))
            ),
        ]);
        // The level view sits on the upgrade button's own node and holds the same button that
        // UpgradeButton returns.
        sheet = new HeroSheet
        {
            m_level = level,
            m_nextLevel = nextLevel,
            m_power = power,
            m_currency = currency,
            m_upgradeAvailable = mark,
            m_levelView = upgrade.Node.AddComponent(new BattleUnitLevelView { m_label = label, m_button = upgrade }),
            IsFull = isFull,
        };
        return panel.Gap(10).Padded(new Edges(32, 20, 32, 28)).Stretched().With(sheet);
    }

    public void Show(CharacterDeckInfo hero, CharacterDetailScreenController controller)
    {
        var next = controller.GetCharacterNextLevelStats(hero);
        // Comes before the early return, so the offer is brought up to date even for a hero
        // without current stats. The other figures then stay as they were.
        ShowOffer(hero, controller, hasNextLevel: next is not null);
        if (controller.GetCharacterCurrentStats(hero) is not { } current)
            return;

        var power = controller.GetCharacterCurrentPower(hero);
        m_level.Text = m_i18N.LevelText(current.Level);
        m_nextLevel.Text = next is null ? m_i18N.Get("word.max") : m_i18N.LevelText(next.Level);
        // The parent is the row that also holds the arrow, so both vanish together. Without a next
        // level the full sheet shows the "word.max" text there.
        m_nextLevel.Node.Parent!.SetActive(next is not null || IsFull);
        // Only the gain is shown, not the next total: power 120 now and 135 at the next level
        // gives 120, the gain sign and 15.
        m_power.Text = next is null
            ? $"{power}"
            : $"{power} {HeroTexts.GAIN}{controller.GetCharacterNextLevelPower(hero) - power}";
        // Rows are searched for in the tree, hidden ones included, so the body can hold any
        // selection of them and none keeps the figures of an earlier hero.
        Node.FindAll<HeroStatRow>(includeInactive: true).ForEach(row => row.ShowGain(current, next, keepsDash: IsFull));
    }

    private void ShowOffer(CharacterDeckInfo hero, CharacterDetailScreenController controller, bool hasNextLevel)
    {
        var (balance, cost) = (controller.GetCurrentCurrency(), controller.GetCurrentLevelUpCost(hero.data.Key));
        // Only the balance is coloured. With a cost of 100, a balance of 80 turns reddish, while
        // exactly 100 is enough and stays white.
        m_currency.Text = $"<color={(balance < cost ? "#FF9D8A" : "#FFFFFF")}>{balance}</color> / {cost}";
        // The parent is the whole price capsule, coin included, which has no meaning once there is
        // no next level.
        m_currency.Node.Parent!.SetActive(hasNextLevel);
        m_upgradeAvailable.SetActive(controller.CanUnitLevelUp(hero));
        m_levelView.UpdateLevelButton(hero.data.Key);
    }
}
