namespace Solmira.Common.UI;

/// <summary>Has Space and Enter, which go on in conversations, press its button wherever the pointer could.</summary>
internal sealed class ReadOnKeys : Component
{
    private static bool WentDown => Keyboard.WentDown(Key.Space) || Keyboard.WentDown(Key.Enter);

    protected override void OnUpdate()
    {
        if (WentDown && Pointer.NodesAt(Canvas.WorldToScreen(Node, Corner)) is [var front, ..] && front.IsWithin(Node))
            Node.Get<Button>().Click();
    }

    /// <summary>Where nothing of its own screen lies over it.</summary>
    private Vector2 Corner => Node.WorldRect.Inflate(-1).Min;
}
