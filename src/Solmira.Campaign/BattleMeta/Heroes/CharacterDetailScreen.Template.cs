using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Common.Core.Animation;
using Solmira.Common.Hud;

namespace Solmira.Campaign.BattleMeta.Heroes;

internal sealed partial class CharacterDetailScreen
{
    private static readonly HeroStat[] s_allStats =
    [
        HeroStat.Health,
        HeroStat.Attack,
        HeroStat.AttackSpeed,
        HeroStat.Range,
        HeroStat.Crit,
        HeroStat.MoveSpeed,
        HeroStat.Defense,
        HeroStat.BlockChance,
    ];

    public static Node Template()
    {
        // Built from the bottom up, so that the name lies over the light.
        var showcase = Kit.Column(
                Kit.Column(
                        Kit.Tappable(out var poke, UnitFigure.OnPedestal(out var figure, out var shine))
                            .Add(
                                CampaignKit.Sparkles(out _, 560, 460),
                                CampaignKit.Fanfare(out var fanfare).Out(out var chest)
                            )
                            .Entering(0),
                        HeroHeadline.Template(out var headline).Entering(3)
                    )
                    .Gap(0),
                Kit.Caption(out var nickname).Tinted(Theme.Reward.Light).Entering(2),
                Kit.Title(out var name).Scaled(1.15f).Entering(1)
            )
            .Reversed();
        var mainPanel = HeroSheet.Template(
            out var main,
            isFull: false,
            Pair(HeroStat.Health, HeroStat.Attack),
            Pair(HeroStat.Defense, HeroStat.Range),
            Tabs(out var skillTab, out var infoTab, out var details),
            CharacterDetailSkills.Template(out var skills),
            Kit.Entry(Kit.Icon("book", 120), Kit.Body(out var info).LeftAligned().Flex()).Tall(302).Out(out var story)
        );
        var root = Kit.Screen(
            Kit.Backdrop("backdrops/hall"),
            Kit.Row(
                    showcase.Gap(0).Wide(760),
                    Kit.Stack(
                            mainPanel,
                            AllStats(out var full, out var closeDetails).Hidden(),
                            CharacterLevelUpgradeView.Template(out var levelUp).Wide(800)
                        )
                        .Sized(940, 850)
                        .Entering(1)
                )
                .Gap(60)
                .Padded(new Edges(Top: 80)),
            CampaignKit.WayOut(out var back, out var home)
        );
        var screen = new CharacterDetailScreen
        {
            m_characterName = name,
            m_characterDescription = nickname,
            m_characterInfo = info,
            m_headline = headline,
            m_characterImage = figure,
            m_chest = chest,
            m_shine = shine,
            m_mainPanel = main,
            m_characterDetailsBox = full,
            m_characterSkillsObject = skills,
            m_characterInfoScroll = story,
            m_characterLevelUpgradeView = levelUp,
            m_heroUpgrade = root.AddComponent(new TimelinePlayer()),
            m_backButton = back,
            m_figureButton = poke,
            SkillButton = skillTab,
            InfoButton = infoTab,
            DetailsButton = details,
            DetailsCloseButton = closeDetails,
            HomeButton = home,
            HUDElements = HUDElements.CurrencyHUD,
        };
        screen
            .m_heroUpgrade.At(0.1f, () => figure.Perform(UnitClips.ULTIMATE_SKILL))
            .At(0.8f, fanfare.Play)
            .At(0.9f, screen.OpenCharacterLevelUpView);
        return screen.On(root);
    }

    private static Node Tabs(out Button skills, out Button info, out Button allStats) =>
        Kit.Row(
                Tab("detail.skills", out skills).Named("SkillsTab"),
                Tab("detail.info", out info).Named("InfoTab"),
                Kit.Spacer(),
                Kit.SmallButton(ButtonStyle.Secondary, "detail.all_stats", out allStats)
                    .Named("AllStats")
                    .AlignedSelf(Align.Start),
                new Node("Rail").On("kit/tab-rail").Tall(16).Docked(Anchor.Bottom)
            )
            .Gap(2)
            .Aligned(Align.End)
            .Padded(new Edges(20, 0, 0, 8))
            .Tall(104);

    private static Node AllStats(out HeroSheet sheet, out Button close) =>
        HeroSheet
            .Template(
                out sheet,
                isFull: true,
                Kit.Column([.. s_allStats.Select(stat => HeroStatRow.Template(stat))]).Gap(5).Stretched()
            )
            .Add(Kit.CloseButton(out close).Pinned(Anchor.TopRight, -4, -4));

    private static Node Pair(HeroStat left, HeroStat right) =>
        Kit.Row(HeroStatRow.Template(left).Wide(433), HeroStatRow.Template(right).Wide(433)).Gap(10);

    private static Node Tab(string key, out Button button) =>
        Kit.Stack(Kit.Caption(key))
            .On("kit/tab-off")
            .Solid()
            .With(button = new Button(), Kit.ClickSound())
            .Padded(new Edges(Top: 14))
            .Sized(220, 76);
}
