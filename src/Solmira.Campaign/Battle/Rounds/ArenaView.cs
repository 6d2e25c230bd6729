using Solmira.Campaign.Battle.Grid;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>
/// The scenery around the board, a place of its own for each stage. Its picture says in which light the cells lie, and
/// which tone the whole board takes on while a fight lasts, so that only the teams are coloured.
/// </summary>
internal sealed class ArenaView : Component
{
    private const int SORTING_ORDER = -1000;
    private const float FADE_SECONDS = 0.5f;
    private const float MIDDLE_LIGHT = 0.4f;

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
        Listen<OnRoundStartedSignal>(signal => Show(Art.Get($"arenas/{signal.BattleInfo.StageLevel}")));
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

    private void Show(Sprite arena)
    {
        (m_scenery.Sprite, m_tone) = (arena, Read("tone"));
        var print = arena.Data.TryGetValue("print", out var name) ? Art.Get($"board/print-{name}") : null;
        var rock = ArtAddresses.FindArt($"modifiers/rock-{name}");
        foreach (var cell in m_grid.AllNodes)
            (cell.Light, cell.Print, cell.Rock) = (Read("light"), print, rock);

        Color Read(string name) => arena.Data.TryGetValue(name, out var color) ? Color.Parse(color) : Color.White;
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
                cell.Calm(Color.Lerp(m_tone, Color.White, LightOn(cell)), reached);
        }
    }

    /// <summary>The middle of the board is a little brighter than its edges.</summary>
    private float LightOn(BattleGridNode cell)
    {
        var (x, y) = (cell.Index.X - (m_grid.Width - 1) / 2f, cell.Index.Y - (m_grid.Height - 1) / 2f);
        return MIDDLE_LIGHT * Math.Max(0, 1 - new Vector2(x / m_grid.Width, y / m_grid.Height).Length() * 2);
    }
}
