using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Map;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.Hud.Buttons;

/// <summary>Glides to the greenhouse, and points at it until the player presses anything. A building site explains itself.</summary>
internal sealed class HUDGreenhouse : HUDWidget
{
    private const float POINTING_SECONDS = 6;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    [Inject]
    private readonly Scene m_scene = null!;

    [Inject]
    private readonly ITutorialPointerManager m_pointers = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    public required Button Button { get; init; }
    public required Node Target { get; init; }

    /// <summary>Looked for again when it has been moved, since that makes a new object of it.</summary>
    public Node? Greenhouse =>
        field.Exists()
            ? field
            : field = m_scene.Root.Descendants().FirstOrDefault(node => node.Tag == TileCatalogue.GREENHOUSE);

    public static Node Template(out HUDGreenhouse widget) =>
        HudKit
            .Tile("grow", "hud.grow", out var button)
            .AsWidget("Grow", widget = new HUDGreenhouse { Button = button, Target = button.Node });

    protected override void Wire() => Button.Clicked += MoveToGreenhouse;

    private static Vector2 CenterOf(Node greenhouse)
    {
        if (greenhouse.FindInChildren<SpriteRenderer>() is { } picture)
            return picture.Bounds.Center;
        Log.Error("The greenhouse has no sprite renderer; its position is used.");
        return greenhouse.Position;
    }

    private void MoveToGreenhouse()
    {
        if (Greenhouse is not { } greenhouse)
            return;
        var view = greenhouse.Get<BuildingView>();
        if (view?.Building is { IsCountingDown: true } site)
            GlideTo(greenhouse, () => site.Behaviour.OnExternalViewClick(Vector2.Zero, view));
        else
        {
            var pointer = m_pointers.GetTutorialPointer();
            Coroutiner.DoCoroutine(PointAt(greenhouse, pointer));
            GlideTo(
                greenhouse,
                () =>
                {
                    if (pointer.Node.IsActive)
                        SayWhatToDo(greenhouse, pointer.Face, view);
                }
            );
        }
    }

    /// <summary>One whose site is finished calls for a click by itself.</summary>
    private void SayWhatToDo(Node greenhouse, Node arrow, BuildingView? view)
    {
        if (view is { Building.IsUpgrading: false })
            m_announcer.SayOf(greenhouse, arrow, "floating_text.grow");
    }

    private void GlideTo(Node greenhouse, Action onArrival) =>
        m_cameraManager.MoveAndZoom(CenterOf(greenhouse), CameraZoom.Near, onArrival, CameraTweenSpeed.Slow);

    private static IEnumerator<Wait> PointAt(Node greenhouse, TutorialPointer pointer)
    {
        var end = Time.UnscaledNow + POINTING_SECONDS;
        pointer.ShowPointer(MapPointing.ToBalloonOf(greenhouse));
        yield return Wait.Frame;
        yield return Wait.Until(() => Pointer.WentDown || !greenhouse.Exists() || Time.UnscaledNow > end);
        pointer.HidePointer();
    }
}
