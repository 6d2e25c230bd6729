using Solmira.Campaign.BattleMeta.Hud;

namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

internal sealed partial class FinishBattleScreen
{
    private static readonly ConditionalElementsSettings s_victory = new(
        ButtonStyle.Reward,
        Color.Hex(0x38A8FF),
        Theme.Reward.Light
    );
    private static readonly ConditionalElementsSettings s_defeat = new(
        ButtonStyle.Stone,
        Theme.Night.Base,
        Theme.Night.Light.WithAlpha(0.25f)
    );

    /// <summary>After a victory, the tip's bubble stands beside it, and ends below the stage's name.</summary>
    private const float TIP_CLEARANCE = 24;

    public static Node Template()
    {
        var victory = Victory(out var rewards, out var home, out var heroes, out var next);
        var defeat = Defeat(
            out var hearts,
            out var defeatCause,
            out var defeatText,
            out var defeatHome,
            out var defeatHeroes,
            out var retry
        );
        var root = Kit.Screen(
            CampaignKit.Rays(out var smoke, x: -445, y: 85),
            CampaignKit.Sparkles(out var sparkles, 1900, 1000),
            Kit.Row(
                    Kit.Column(
                            UnitFigure
                                .OnPedestal(out var figure, out var shine)
                                .Add(CampaignKit.Fanfare(out var fanfare)),
                            BestUnitPlate(out var name, out var share).Entering(3).Out(out var plate)
                        )
                        .Gap(-20)
                        .Entering(0),
                    Kit.Dialog(
                            out var frame,
                            Kit.Title(out var title).Out(out Image ribbon).Scaled(1.35f),
                            Kit.Heading(out var level),
                            Kit.Space(TIP_CLEARANCE).Out(out var clearance),
                            FinishScreenTipsView.Template(out var tips),
                            // A reward's bubble ends below the tip.
                            victory.Padded(new Edges(Top: TIP_CLEARANCE)).Stretched(),
                            defeat.Stretched()
                        )
                        .Padded(new Edges(56, 0, 56, 60))
                        .Wide(780)
                        .Entering(1)
                )
                .Gap(110)
        );
        frame.Fill(new Edges(Top: 64));
        return new FinishBattleScreen
        {
            m_titleText = title,
            m_ribbon = ribbon,
            m_levelText = level,
            m_tipClearance = clearance,
            m_victoryRoot = victory,
            m_defeatRoot = defeat,
            m_rewardsRoot = rewards,
            m_defeatCause = defeatCause,
            m_defeatText = defeatText,
            m_hearts = hearts,
            m_mvpImage = figure,
            m_mvpPlate = plate,
            m_mvpName = name,
            m_overallDamageValueText = share,
            m_smoke = smoke,
            m_runes = [shine, sparkles],
            m_fanfare = fanfare,
            m_finishScreenTipsView = tips,
            MainActionButton = next,
            HomeButton = home,
            HeroesButton = heroes,
            DefeatRetryButton = retry,
            DefeatHomeButton = defeatHome,
            DefeatHeroesButton = defeatHeroes,
            DestroyAfterHide = true,
        }.On(root);
    }

    private static Node Victory(out Node rewards, out Button home, out Button heroes, out Button next) =>
        Kit.Column(
                Kit.Inset(Kit.Text(Theme.Subheading, "finish.rewards"), Kit.Row().Out(out rewards).Scaled(1.35f))
                    .Gap(12),
                Buttons(
                    out home,
                    out heroes,
                    Kit.Button(ButtonStyle.Primary, "button.next_stage", out next).Named("NextStage")
                )
            )
            .Named("Victory")
            .Gap(28);

    private static Node Defeat(
        out HeartRow hearts,
        out Label cause,
        out Label text,
        out Button home,
        out Button heroes,
        out Button retry
    ) =>
        Kit.Column(
                Kit.Inset(
                        HeartRow.Template(104).Out(out hearts),
                        Kit.Column(
                                Kit.Text(Theme.Subheading, out cause).Wrapped().Wide(620),
                                Kit.Body(out text).Wide(620)
                            )
                            .Gap(12)
                    )
                    .Gap(16),
                Buttons(
                    out home,
                    out heroes,
                    Kit.Button(
                            ButtonStyle.Primary,
                            out retry,
                            Kit.Icon("refresh", 52),
                            Kit.Text(Theme.Number, "finish.retry")
                        )
                        .Named("Retry")
                )
            )
            .Named("Defeat")
            .Gap(28);

    private static Node Buttons(out Button home, out Button heroes, Node main) =>
        Kit.Row(
                Kit.IconButton(ButtonStyle.Secondary, "home", out home).Named("Home"),
                Kit.IconButton(ButtonStyle.Secondary, "cards", out heroes).Named("Heroes"),
                main.Tall(110).Wide(400)
            )
            .Gap(16);

    private static Node BestUnitPlate(out Label name, out Label share) =>
        Kit.Panel(
                Kit.Row(
                        FinishScreenCharacterView.Template(),
                        Kit.Icon("trophy", 60),
                        Kit.Text(Theme.HeadingOnDark, "finish.best_hero"),
                        Kit.Text(Theme.Title, out name)
                    )
                    .Gap(14),
                Kit.Row(
                        Kit.Number(out share).Tinted(Theme.Primary.Light),
                        Kit.Text(Theme.BodyOnDark, "finish.damage_share")
                    )
                    .Gap(12)
            )
            .Named("BestUnit")
            .Gap(0)
            .AtLeast(520);

    /// <summary>What differs in look between a victory and a defeat.</summary>
    private sealed record ConditionalElementsSettings(ButtonStyle Ribbon, Color SmokeColor, Color RuneColors);
}
