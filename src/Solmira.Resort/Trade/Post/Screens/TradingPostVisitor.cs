namespace Solmira.Resort.Trade.Post.Screens;

/// <summary>
/// A visitor at the post's counter. Mirrored or not, the figure walks the way that it faces, and turns to the goods.
/// </summary>
internal sealed class TradingPostVisitor : Component
{
    /// <summary>The skin of a guest who leaves at the door what would get in the way, such as a balloon.</summary>
    private const string AT_COUNTER = "Counter";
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
            Skin = rig.HasSkin(AT_COUNTER) ? AT_COUNTER : "Front",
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
        Figure.LocalScale = Vector2.One;
        m_animator.Play("Walking", loop: true);
        Figure
            .TweenAnchoredX(0, STROLL_SECONDS)
            .From(-STROLL)
            .Ease(Ease.OutSine)
            .Unscaled()
            .OnComplete(() =>
            {
                FaceGoods();
                m_animator.Play("Idle", loop: true);
            });
    }

    public void Cheer()
    {
        Figure.KillTweens(complete: true);
        m_animator.Play("Clapping", loop: true);
    }

    // They lie on the left.
    private void FaceGoods() => Figure.LocalScale = new Vector2(-MathF.Sign(Node.LocalScale.X), 1);

    protected override void OnEnable() => Arrive();
}
