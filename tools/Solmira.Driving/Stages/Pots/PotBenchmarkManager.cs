/*
 * Sets up a lawn, a counter and buttons that add pots or clear them away. The manager sits on the
 * world node and the pots are that node's children, so clearing means destroying the children
 * while the manager lives on. Count is kept by hand beside them, and AddPots and Clear each write
 * it to the label as they change it.
 */
using Solmira.Common.UI.Raycasting;

namespace Solmira.Driving.Stages.Pots;

/// <summary>A lawn to fill with animated pots, which shows how many skeletons a machine can draw.</summary>
internal sealed class PotBenchmarkManager : Component
{
    internal required Node m_world;
    internal required Label m_countText;

    public int Count { get; private set; }

    public static void Compose(Scene scene)
    {
        var world = new Node("World");
        var manager = new PotBenchmarkManager { m_world = world, m_countText = Counter(out var counter) };
        var controls = Kit.Row(
            counter,
            Control(ButtonStyle.Primary, "+1", () => manager.AddPots(1)),
            Control(ButtonStyle.Primary, "+10", () => manager.AddPots(10)),
            Control(ButtonStyle.Primary, "+100", () => manager.AddPots(100)),
            Control(ButtonStyle.Danger, "Clear", manager.Clear)
        );
        scene.Install(new RaycastInstaller());
        scene.Add(
            new Node("Camera").With(new Camera { Fit = new Vector2(38, 32), Background = Color.Hex(0x8ED64A) }),
            world.With(manager),
            Kit.Canvas(SortingLayers.HUD, 0, controls.Anchored(Anchor.Top, Theme.MARGIN))
        );
    }

    /// <summary>
    /// Gives the label its first text, 0, before a button is used.
    /// </summary>
    protected override void OnStart() => Clear();

    private static Label Counter(out Node node)
    {
        node = Kit.Pill(Kit.Number(out var count)).AtLeast(160, 68);
        return count;
    }

    private static Node Control(ButtonStyle style, string text, Action click) =>
        Kit.SmallButton(style, out _, Kit.Verbatim(Theme.Caption, text)).Set<Button>(button => button.Clicked += click);

    private void AddPots(int amount)
    {
        for (var i = 0; i < amount; i++)
        {
            // Spans 34 by 25 units against the camera's fit of 38 by 32. Places aren't compared
            // with each other, so pots may overlap.
            var place = new Vector2(Rng.Range(-17f, 17f), Rng.Range(-15f, 10f));
            // The pot starts as a bare node; its component adds the plant when it starts.
            m_world.Add(new Node("Pot") { LocalPosition = place }.With(new PotViewBenchmark()));
        }
        // Adds to Count and shows the new sum in one expression: 10 pots and another 100 read 110.
        m_countText.Text = $"{Count += amount}";
    }

    private void Clear()
    {
        m_world.DestroyChildren();
        m_countText.Text = $"{Count = 0}";
    }
}
