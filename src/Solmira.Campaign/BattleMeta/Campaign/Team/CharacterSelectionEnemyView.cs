using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Team;

/// <summary>The portrait of one kind of enemy in the stage ahead. Holding it says who that is.</summary>
internal sealed class CharacterSelectionEnemyView : Component
{
    private const string LEVEL_LOCALIZED_KEY = "character_selection.enemy_level";

    internal required ItemSlot m_slot;
    internal required TooltipGenericShower m_tooltip;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    public required bool IsBossPortrait { get; init; }

    public static Node Template(bool isBoss)
    {
        var portrait = Kit.Item(out var slot).Solid();
        var view = new CharacterSelectionEnemyView
        {
            m_slot = slot,
            m_tooltip = new() { PointsAtEdge = true },
            IsBossPortrait = isBoss,
        };
        return portrait.With(view, view.m_tooltip);
    }

    public void Setup(EnemyBattleUnitData enemy)
    {
        var key = enemy.PrefabKey;
        Node.Name = $"Enemy {enemy.Key}";

        // A boss has no merge level to show, and the first one would say nothing.
        var level = enemy.UnitStatsList.FirstOrDefault()?.MergeLevel ?? 1;
        var tag =
            IsBossPortrait ? m_i18N.Get("character_selection.boss")
            : level > 1 ? m_i18N.Get(LEVEL_LOCALIZED_KEY, level)
            : "";
        m_slot.Show(null, tag, IsBossPortrait ? Grade.Legendary : Grade.Common);
        m_slot.ShowPortrait(m_assetService.GetCharacterImage(key));
        m_tooltip.SetInfo($"unit.{key}.name", $"unit.{key}.description", localized: true);
    }
}
