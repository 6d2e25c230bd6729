/*
 * Lays out three capsules and fills them from a hero's data. Template keeps the labels and the
 * class icon, which change with the hero, while the star and mana icons are fixed. Show may be
 * called again for another hero, but only after injection has supplied the texts and the assets.
 */
namespace Solmira.Game.BattleMeta.Heroes;

/// <summary>A hero's rarity, class and mana cost, on three capsules.</summary>
internal sealed class HeroHeadline : Component
{
    internal required Label m_rarityText;
    internal required Image m_classIcon;
    internal required Label m_classNameText;
    internal required Label m_manaCost;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public static Node Template(out HeroHeadline headline) =>
        Kit.Row(
                Kit.Pill(Kit.Icon("star", 48), Kit.Caption(out var rarity)),
                Kit.Pill(Kit.Icon(out var classIcon, 48), Kit.Caption(out var className)),
                Kit.Pill(Kit.Icon("mana", 48), Kit.Caption(out var mana))
            )
            .Named("Headline")
            .Gap(12)
            .With(
                headline = new HeroHeadline
                {
                    m_rarityText = rarity,
                    m_classIcon = classIcon,
                    m_classNameText = className,
                    m_manaCost = mana,
                }
            );

    public void Show(PlayerBattleUnitData hero)
    {
        m_rarityText.Text = m_i18N.RarityName(hero.Rarity);
        // The colour comes from the theme of the rarity's grade, so the text and its colour change
        // together.
        m_rarityText.TextColor = Theme.Of(CampaignKit.GradeOf(hero.Rarity)).Light;
        m_classIcon.Sprite = m_assetService.GetClassIconSprite(hero.Category);
        m_classNameText.Text = m_i18N.ClassName(hero.Category);
        // Only the first of the mana costs is shown; an empty sequence gives the element type's
        // default, which is 0 for a number.
        m_manaCost.SetNumber(hero.ManaCost.FirstOrDefault());
    }
}
