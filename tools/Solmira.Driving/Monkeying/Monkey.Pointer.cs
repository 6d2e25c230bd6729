using Solmira.Campaign.Battle.Mana;
using Solmira.Hosting.Seeing;
using Solmira.Resort.Editing.Screen;

namespace Solmira.Driving.Monkeying;

// Unlike the driver's steps, these wait for nothing: they hit things that are still sliding in, or already closing.
internal sealed partial class Monkey
{
    private const int CHEAPEST_HERO = 3;

    /// <summary>How a keen monkey likes controls, by the first word of their names. All others count 1.</summary>
    private static readonly Dictionary<string, double> s_leanings = new()
    {
        ["Play"] = 12,
        ["Start"] = 12,
        ["NextStage"] = 6,
        ["Retry"] = 8,
        ["Heroes"] = 5,
        ["Upgrade"] = 20,
        ["Buy"] = 6,
        ["Enhance"] = 40,
        ["Cell"] = 4,
        ["Spell"] = 6,
        ["Ready"] = 10,
        ["Stage"] = 0.3,
        ["Pause"] = 0.1,
    };

    private InputSystem Input => game.Runtime.Get<InputSystem>();

    private static string KindOf(Sighting control) => control.Node.Name.Split(' ')[0];

    /// <summary>Whether it throws a fight away or ends the game.</summary>
    private static bool IsWayOut(Sighting control) =>
        control.Node.Name is "Exit" or "Confirm" && control.Node.FindInParents<EditToolbar>() is null;

    private void UseControl()
    {
        if (Chance(m_isWild ? 0.15 : 0.5) && FollowPointer())
            return;
        var controls = game.See().Controls.Where(IsAllowed).ToList();
        if (controls.Count == 0)
        {
            Note("find nothing to press");
            Pass(0.3);
            return;
        }

        var control = Choose(controls);
        var isDraggable = control.Node.Components.Any(component => component is IDragHandler);
        if (Chance(isDraggable ? 0.4 : 0.04))
            Drag(control, m_isWild && Chance(0.5) ? AnyPoint() : Destination());
        else
            Click(control.Node.Name == "Map" ? AnyPoint() : Sight.ToScreen(control.Point), control.ToString());
    }

    /// <returns>False if no lesson points at anything.</returns>
    private bool FollowPointer()
    {
        var sight = game.See();
        if (
            game.PointedAt is not { Target: { } node } shown
            || shown.IsDue?.Invoke() == false
            || sight.Examine(node) is not { Reach: Reach.Tappable } target
        )
            return false;
        if (shown.Destination is { } destination) // It may show only once the drag has begun.
            Drag(
                target,
                sight.Examine(destination) is { } end
                    ? Sight.ToScreen(end.Point)
                    : Canvas.WorldToScreen(destination, destination.Position)
            );
        else
            Click(Sight.ToScreen(target.Point), target.ToString());
        return true;
    }

    private double LeaningTo(string kind) =>
        PrefersResort && kind == "Resort" ? 200
        : !PrefersResort && kind == "Battle" ? 20
        : game.IsInResort ? s_resortLeanings.GetValueOrDefault(kind, 1)
        : m_isWild ? 1
        : kind == "Ready" && game.IsInBattleMode && game.Resolve<BattleManaManager>().CurrentMana >= CHEAPEST_HERO ? 0.3
        : s_leanings.GetValueOrDefault(kind, 1);

    private bool IsAllowed(Sighting control) =>
        (m_isWild || control.Reach == Reach.Tappable) && (!IsWayOut(control) || (MayLeave && Chance(0.1)));

    /// <summary>First a kind and then one of it, or forty cells would drown out one button.</summary>
    private Sighting Choose(List<Sighting> controls)
    {
        var kind = Weighted(controls.GroupBy(KindOf), kind => LeaningTo(kind.Key));
        return OneOf([.. kind]);
    }

    private void Click(Vector2 point, string what)
    {
        var count = Chance(m_isWild ? 0.25 : 0.03) ? m_random.Next(2, 4) : 1;
        var hold = Chance(0.05) ? Between(0.3, 1.5) : OneOf([-1, 0, 0.08]);
        Note($"click x{count} {what}");
        for (; count > 0 && game.IsRunning; count--)
        {
            Input.PressPointer(point);
            // Otherwise the press and the release fall into one frame.
            if (hold >= 0)
                Pass(hold);
            Release(point);
            if (Chance(0.8))
                Pass(OneOf([0, 0.1]));
        }
    }

    private void Drag(Sighting control, Vector2 to) => Drag(control.ToString(), Sight.ToScreen(control.Point), to);

    private void Drag(string what, Vector2 from, Vector2 to, double hold = 0)
    {
        Note($"hold for {hold:F1} s and drag {what} to {to.X:F0},{game.Runtime.ScreenSize.Y - to.Y:F0}");
        Input.PressPointer(from);
        Pass(hold);
        Glide(from, to);
        if (m_isWild && game.IsRunning && Chance(game.IsInResort ? 0.6 : 0.25))
            Disturb();
        Release(to);
    }

    private void Glide(Vector2 from, Vector2 to)
    {
        var frames = m_random.Next(1, 12);
        for (var frame = 1; frame <= frames && game.IsRunning; frame++)
        {
            Input.MovePointer(Vector2.Lerp(from, to, (float)frame / frames));
            Pass(0);
        }
    }

    /// <summary>Cells count even while a lesson keeps the pointer from them, since it may free one for the drop.</summary>
    private Vector2 Destination()
    {
        var sight = game.See();
        var isOnBoard = game.IsInBattleMode && game.Battle.RoundState is not null && Chance(0.7);
        var cell = isOnBoard ? sight.Find($"Cell {m_random.Next(m_isWild ? 8 : 4)},{m_random.Next(5)}") : null;
        var place = cell ?? (sight.Controls.ToList() is [_, ..] controls ? Choose(controls) : null);
        return place is null || Chance(0.1) ? AnyPoint() : Sight.ToScreen(place.Point);
    }

    private void Release(Vector2 point)
    {
        if (game.IsRunning)
            Input.ReleasePointer(point);
    }

    /// <summary>Also a little outside the window, where a drag can end.</summary>
    private Vector2 AnyPoint() =>
        game.Runtime.ScreenSize * new Vector2((float)Between(-0.03, 1.03), (float)Between(-0.03, 1.03));
}
