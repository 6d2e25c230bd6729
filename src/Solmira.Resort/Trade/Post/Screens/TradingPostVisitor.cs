namespace Solmira.Resort.Trade.Post.Screens;

/// <summary>A visitor at the post's counter. Mirrored or not, the figure walks the way that it faces.</summary>
internal sealed class TradingPostVisitor : Component
{
    private const float STROLL = 170;
    private const float STROLL_SECONDS = 0.35f;

    internal required Skeleton m_animator;

    public required int ID { get; init; }

    private Node Figure => m_animator.Node;

    public static Node Template(int id, Rig rig, float size)
    {
        var skeleton = new Skeleton
        {
            Rig = rig,
            Skin = "Front",
            Unscaled = true,
        };
        return new Node($"Visitor{id}")
            .Sized(size)
            .Pinned(Anchor.Center)
            .With(new TradingPostVisitor { ID = id, m_animator = skeleton })
            .Add(new Node("Figure").Sized(size).Pinned(Anchor.Center).With(skeleton));
    }

    /// <summary>Takes the last few steps up to the counter.</summary>
    public void Arrive()
    {
        Figure.KillTweens();
        m_animator.Play("Walking", loop: true);
        Figure
            .TweenAnchoredX(0, STROLL_SECONDS)
            .From(-STROLL)
            .Ease(Ease.OutSine)
            .Unscaled()
            .OnComplete(() => m_animator.Play("Idle", loop: true));
    }

    public void Cheer()
    {
        Figure.KillTweens(complete: true);
        m_animator.Play("Clapping", loop: true);
    }

    protected override void OnEnable() => Arrive();
}
