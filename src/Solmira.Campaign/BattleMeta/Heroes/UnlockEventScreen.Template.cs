using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Common.Hud;

namespace Solmira.Campaign.BattleMeta.Heroes;

internal sealed partial class UnlockEventScreen
{
    /// <summary>Where the pedestal goes to make room for the details.</summary>
    private const float STAGE_ASIDE = -540;

    /// <summary>Of the stage there, so that the longest weapon can be thrust without reaching the details.</summary>
    private const float STAGE_SCALE_ASIDE = 0.85f;

    /// <summary>The details come when the pedestal has made room.</summary>
    private const float REVEAL_TURN = 4;

    private static readonly Color s_hiddenColor = Color.Hex(0x120A24);

    public static Node Template()
    {
        var stage = UnitFigure
            .OnPedestal(out var figure, out var shine)
            .Add(Medal(out var spell).Out(out var medal), CampaignKit.Fanfare(out var fanfare));
        var heroInfo = HeroInfo(out var nickname, out var headline, out var skills);
        var spellInfo = SpellInfo(out var description, out var effect, out var duration);
        var root = Kit.Screen(
            CampaignKit.Rays(out var rays),
            CampaignKit.Sparkles(out _, 1900, 1000),
            Kit.Stack(Kit.Text(Theme.Huge with { Size = 76 }, out var title))
                .With(new CanvasGroup())
                .Pinned(Anchor.Center, 0, 386)
                .Out(out var phase1),
            Kit.Stack(stage.Scaled(1.15f)).Pinned(Anchor.Center, 0, -50).Out(out var stagePlace),
            Kit.Dialog(
                    Kit.Title(out var phaseTwoTitle, ButtonStyle.Reward),
                    Kit.Text(Theme.Huge, out var name).Tinted(Theme.Reward.Base),
                    heroInfo.Stretched(),
                    spellInfo.Stretched(),
                    Kit.Row(
                            Kit.Button(ButtonStyle.Secondary, "tooltip.details", out var information).Named("Details"),
                            Kit.Button(ButtonStyle.Primary, "detail.continue", out var next)
                                .Named("Continue")
                                .Wide(380)
                                .With(new ReadOnKeys())
                        )
                        .Padded(new Edges(Top: 16))
                )
                .Gap(4)
                .Wide(880)
                .Pinned(Anchor.Center, 480, -30)
                .Entering(REVEAL_TURN)
                .Out(out var phase2)
        );
        return new UnlockEventScreen
        {
            m_phase1 = phase1,
            m_phase2 = phase2,
            m_unlockedCanvasGroup = phase1.Get<CanvasGroup>(),
            m_titleText = title,
            m_phaseTwoTitleText = phaseTwoTitle,
            m_nameText = name,
            m_rarityImage = rays,
            m_shine = shine,
            m_stage = stagePlace,
            m_fanfare = fanfare,
            m_characterImage = figure,
            m_skillImage = spell,
            m_spellMedal = medal,
            m_characterInfoContainer = heroInfo,
            m_descriptionText = nickname,
            m_headline = headline,
            m_skills = skills,
            m_informationButton = information,
            m_spellInfoContainer = spellInfo,
            m_spellEffectDescription = description,
            m_spellEffectText = effect,
            m_spellEffectDuration = duration,
            NextButton = next,
            HUDElements = HUDElements.CurrencyHUD,
        }.On(root);
    }

    /// <summary>Stands in for a spell, which has no figure.</summary>
    private static Node Medal(out Image spell) =>
        Kit.Stack(
                Kit.Picture("kit/skill-magic").Sized(420),
                Kit.Text(Theme.Huge with { Size = 220 }, "unlock.mystery").Pinned(Anchor.Center, 0, 18),
                Kit.Icon(out spell, 350)
            )
            .Pinned(Anchor.Center, 0, 100)
            .Drifting(0, 24, 1.4f);

    private static Node HeroInfo(out Label nickname, out HeroHeadline headline, out CharacterDetailSkills skills) =>
        Kit.Column(
                Kit.Body(out nickname),
                HeroHeadline.Template(out headline).Entering(REVEAL_TURN + 2),
                CharacterDetailSkills.Template(out skills).Entering(REVEAL_TURN + 3)
            )
            .Gap(14);

    private static Node SpellInfo(out Label description, out Label effect, out Label duration) =>
        Kit.Column(
                Kit.Pill(
                        Kit.Icon(CampaignKit.RARITY_ICON, 48),
                        Kit.Caption("unit.rare.rarity").Tinted(Theme.Secondary.Light)
                    )
                    .Entering(REVEAL_TURN + 2),
                Kit.Body(out description),
                Fact("energy", "unlock.effect", out effect).Entering(REVEAL_TURN + 3),
                Fact("clock", "unlock.duration", out duration).Entering(REVEAL_TURN + 4)
            )
            .Gap(14);

    private static Node Fact(string icon, string key, out Label value) =>
        Kit.Entry(Kit.Icon(icon), Kit.Body(key), Kit.Spacer(), Kit.Heading(out value));
}
