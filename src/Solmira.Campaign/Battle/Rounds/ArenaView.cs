using Solmira.Campaign.Battle.Grid;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>
/// The scenery around the board, which follows the campaign across the island. While a fight lasts, the whole board takes
/// on its tone, so that only the teams are coloured.
/// </summary>
internal sealed class ArenaView : Component
{
    private const int SORTING_ORDER = -1000;
    private const float FADE_SECONDS = 0.5f;

    [Inject]
    private readonly BattleGridService m_grid = null!;

    internal required SpriteRenderer m_scenery;

    private Color m_tone;
    private float m_calm;

    public static Node Template() =>
        new Node("Arena")
            .Add(
                new Node("Scenery") { LocalScale = BattleSpace.ArtScale }
                    .With(new SpriteRenderer { SortingOrder = SORTING_ORDER })
                    .Out(out SpriteRenderer scenery)
            )
            .With(
                new BoxCollider(BattleSpace.View * 2),
                new BackgroundRaycaster(),
                new ArenaView { m_scenery = scenery }
            );

    protected override void OnCreate()
    {
        Listen<OnRoundStartedSignal>(signal =>
        {
            var arena = ArenaOf(signal.BattleInfo.StageLevel);
            (m_scenery.Sprite, m_tone) = (Art.Get($"arenas/{arena}"), ToneOf(arena));
        });
        Listen<OnRoundStateStartedSignal>(signal =>
        {
            if (signal.CurrentState is InitializeState or BattleState)
                Calm(signal.CurrentState is BattleState ? 1 : 0);
        });
        Listen<OnScreenAfterShowSignal>(signal =>
        {
            // Drawing a whole screen of scenery behind the map would be wasted.
            if (signal.Screen is IRootScreen)
                m_scenery.Sprite = null;
        });
    }

    private void Calm(float share)
    {
        this.KillTweens();
        if (share != m_calm)
            Tween.Value(m_calm, share, FADE_SECONDS, Show).For(this);

        void Show(float reached)
        {
            m_calm = reached;
            foreach (var cell in m_grid.AllNodes)
                cell.Calm(m_tone, reached);
        }
    }

    private static Color ToneOf(string arena) =>
        arena switch
        {
            "grove" => Color.Hex(0xB9C795),
            "bridge" => Color.Hex(0xDDC299),
            "ruins" => Color.Hex(0xB3C3CE),
            "volcano" => Color.Hex(0x9A8DB6),
            _ => Color.Hex(0xE0CDA2),
        };

    private static string ArenaOf(string stageKey) =>
        stageKey switch
        {
            "stage_fp_03" or "stage_fp_04" => "grove",
            "stage_fp_05" => "bridge",
            "stage_fp_06" or "stage_fp_07" or "stage_fp_08" => "ruins",
            "stage_fp_09" or "stage_fp_10" => "volcano",
            _ => "shore",
        };
}
