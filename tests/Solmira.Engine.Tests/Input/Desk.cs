namespace Solmira.Engine.Tests.Input;

/// <summary>A game with a canvas, a camera and a hand on the mouse. Points count from the middle of the screen.</summary>
internal sealed class Desk : IDisposable
{
    private readonly List<LogEntry> m_logged = [];

    public Desk()
    {
        Runtime = new Runtime(new HostServices { WriteLog = m_logged.Add });
        World.Add(new Node("Camera").With(new Camera(), WorldRays), Screen.With(new Canvas(), ScreenRays));
    }

    public Runtime Runtime { get; }
    public Node Screen { get; } = new("Screen");
    public CanvasRaycaster ScreenRays { get; } = new();
    public WorldRaycaster WorldRays { get; } = new();
    public Node World => Runtime.Scenes.Active.Root;
    public InputSystem Input => Runtime.Get<InputSystem>();

    public static Vector2 At(float x, float y) => new(960 + x, 540 + y);

    public static Node Box(string name, float side, params Component[] components) =>
        new Node(name).Sized(side).With(new PointerArea()).With(components);

    public Desk Show(params Node[] nodes)
    {
        Screen.Add(nodes);
        return Step();
    }

    public Desk Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            Runtime.Step(1 / 60.0);
        return this;
    }

    public Desk Move(float x, float y) => Do(() => Input.MovePointer(At(x, y)));

    public Desk Press(float x, float y) => Do(() => Input.PressPointer(At(x, y)));

    public Desk Release(float x, float y) => Do(() => Input.ReleasePointer(At(x, y)));

    public Desk Click(float x, float y) => Press(x, y).Release(x, y);

    public Desk Click(Node node)
    {
        var point =
            (PointerTargets.PointOn(node) ?? throw new InvalidOperationException($"{node} is out of reach."))
            - At(0, 0);
        return Click(point.X, point.Y);
    }

    public Desk Type(string text) => Do(() => Input.TypeText(text));

    public Desk Stroke(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Input.PressKey(key, modifiers);
        return Do(() => Input.ReleaseKey(key));
    }

    public void Dispose()
    {
        Runtime.Dispose();
        Assert.Empty(m_logged);
    }

    private Desk Do(Action report)
    {
        report();
        return Step();
    }
}
