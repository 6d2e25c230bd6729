namespace Solmira.Common.UI.Motion;

/// <summary>Moves an element of the interface by its anchored position, and any other node through the world.</summary>
public sealed class EasyTweenPositionComponent : EasyTweenComponent<EasyTweenPositionData>
{
    private Vector2? m_defaultPos;
    private Routine? m_waitForLayout;

    /// <summary>Always begins where the node was created, not where the last move left it.</summary>
    public bool UseOriginalPosition { get; init; }

    private bool IsInterface => Node.FindInParents<Canvas>() is not null;

    private Vector2 Position => IsInterface ? Node.AnchoredPosition : Node.Position;

    public override void StopAndKillTween()
    {
        m_waitForLayout?.Stop();
        base.StopAndKillTween();
    }

    protected override void OnCreate()
    {
        RebuildLayout();
        m_defaultPos = Position;
    }

    protected override void Begin()
    {
        if (RebuildLayout())
            m_waitForLayout = StartRoutine(MoveAfterLayout());
        else
            Move();
    }

    /// <summary>False when no layout places the node.</summary>
    private bool RebuildLayout()
    {
        if (!IsInterface || Node.Parent?.FindInParents<Layout>() is not { } layout)
            return false;
        Layout.Rebuild(layout.Node);
        return true;
    }

    private IEnumerator<Wait> MoveAfterLayout()
    {
        yield return Wait.EndOfFrame;
        Move();
    }

    private void Move()
    {
        var origin = UseOriginalPosition ? m_defaultPos ??= Position : Position;
        var (start, end) = (origin + Data.StartPosition, origin + Data.EndPosition);
        if (IsInterface)
        {
            Node.AnchoredPosition = origin;
            Play(Node.TweenAnchoredPosition(end, Data.Base.Duration), start);
        }
        else
        {
            Node.Position = origin;
            Play(Node.TweenPosition(end, Data.Base.Duration), start, raisesCompleted: false);
        }
    }
}
