using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>
/// Says what an open teleport does, or how those get through under whom one has opened, until the fight starts. It gives
/// way to all else that is said.
/// </summary>
internal sealed class TeleportHint : Component
{
    [Inject]
    private readonly BattleGridService m_grid = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    internal required Node m_plate;
    internal required Label m_text;

    private bool m_isPreparing;
    private Sight m_sight;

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
        var isFree = m_isPreparing && DragNDrop.ActiveDrag is null && !m_floatingTexts.HasNotice;
        var sight = isFree ? Look() : default;
        if (sight == m_sight)
            return;
        m_sight = sight;
        m_plate.SetActive(sight.Open > 0);
        m_text.Text = sight switch
        {
            { Hero: null } => m_i18N.Get("grid_modifier.teleport.open"),
            { Covered: 1 } => m_i18N.Get(
                "grid_modifier.teleport.covered",
                m_i18N.GetCharacterName(sight.Hero.BattleUnitData)
            ),
            _ => m_i18N.Get("grid_modifier.teleport.covered_several", sight.Covered),
        };
    }

    private Sight Look()
    {
        var sight = new Sight();
        foreach (var cell in m_grid.AllNodes)
            if (cell.Modifier is TeleportOrigin { IsOpen: true } teleport)
                sight = teleport.IsCovered
                    ? new(sight.Open + 1, sight.Covered + 1, cell.NodeUnit)
                    : sight with
                    {
                        Open = sight.Open + 1,
                    };
        return sight;
    }

    /// <param name="Open">How many teleports are open.</param>
    /// <param name="Covered">How many of these have a hero on them.</param>
    /// <param name="Hero">One of those heroes.</param>
    private readonly record struct Sight(int Open, int Covered, BattleUnit? Hero);
}
