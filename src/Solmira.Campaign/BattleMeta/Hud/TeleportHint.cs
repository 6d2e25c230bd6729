using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Grid.Modifiers;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.UI.Dragging;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>Says how a hero gets through a teleport that has opened underfoot, until he has or the fight starts.</summary>
internal sealed class TeleportHint : Component
{
    [Inject]
    private readonly BattleGridService m_grid = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    internal required Node m_plate;
    internal required Label m_text;

    private bool m_isPreparing;
    private BattleUnit? m_hero;

    public static Node Template() =>
        Kit.Stack(
                Kit.Stack(
                        Kit.Plate(Theme.Ink).Fill(),
                        Kit.Text(Theme.Heading with { Size = 34, Color = Color.White }, out var text)
                    )
                    .Padded(28, 2)
                    .Hidden()
                    .Out(out var plate)
            )
            .Named(nameof(TeleportHint))
            .With(new TeleportHint { m_plate = plate, m_text = text });

    protected override void OnCreate() =>
        Listen<OnRoundStateStartedSignal>(signal => m_isPreparing = signal.CurrentState is PreparationState);

    protected override void OnUpdate()
    {
        var hero = m_isPreparing && DragNDrop.ActiveDrag is null ? FindHero() : null;
        if (hero == m_hero)
            return;
        m_hero = hero;
        m_plate.SetActive(hero is not null);
        if (hero is not null)
            m_text.Text = m_i18N.Get("grid_modifier.teleport.covered", m_i18N.GetCharacterName(hero.BattleUnitData));
    }

    private BattleUnit? FindHero()
    {
        foreach (var cell in m_grid.AllNodes)
            if (cell.Modifier is TeleportOrigin { IsCovered: true })
                return cell.NodeUnit;
        return null;
    }
}
