using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>A hero's rarity, class and mana cost, on three capsules.</summary>
internal sealed class HeroHeadline : Component
{
    internal required Label m_characterRarity;
    internal required Image m_characterClassImage;
    internal required Label m_characterClass;
    internal required Label m_characterMana;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public static Node Template(out HeroHeadline headline) =>
        Kit.Row(
                Kit.Pill(Kit.Icon(CampaignKit.RARITY_ICON, 48), Kit.Caption(out var rarity)),
                Kit.Pill(Kit.Icon(out var classIcon, 48), Kit.Caption(out var className)),
                Kit.Pill(Kit.Icon("mana", 48), Kit.Caption(out var mana))
            )
            .Named("Headline")
            .Gap(12)
            .With(
                headline = new HeroHeadline
                {
                    m_characterRarity = rarity,
                    m_characterClassImage = classIcon,
                    m_characterClass = className,
                    m_characterMana = mana,
                }
            );

    public void Show(PlayerBattleUnitData hero)
    {
        m_characterRarity.Text = m_i18N.GetCharacterRarity(hero.Rarity);
        m_characterRarity.TextColor = Theme.Of(CampaignKit.GradeOf(hero.Rarity)).Light;
        m_characterClassImage.Sprite = m_assetService.GetClassIconSprite(hero.Category);
        m_characterClass.Text = m_i18N.GetCharacterClass(hero.Category);
        m_characterMana.SetNumber(hero.ManaCost.FirstOrDefault());
    }
}
