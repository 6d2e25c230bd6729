using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Production.Factories;

internal sealed partial class ShelvesItemView
{
    private const string JUMP = "ShelveJump";
    private const float WIDTH = 120;
    private const float LEAP_SECONDS = 0.5f;
    private const float LEAP_HEIGHT = 150;

    internal required ParticleEmitter m_sparks;
    internal required Node m_stand;

    public static Node Template(Harvest harvest)
    {
        var reward = ResortKit.Reward(out var rewardView, 116, isFramed: false).Pinned(Anchor.Center);
        reward.With(new Animator().Clip(JUMP, () => Jump(reward)), new EventBadge(rewardView.Face.EventIcon!));

        // The shelf hears the press, and not the cell, which would only explain itself.
        var product = Kit.Stack(
                Kit.Picture(FactoryRoom.ART + "glow").Pinned(Anchor.Center, 0, 10).Pulsing(1.12f, 0.8f),
                reward,
                Kit.Icon("effects/glint", 28).Pinned(Anchor.Center, 46, 52).Pulsing(0.5f, 0.6f)
            )
            .With(new CanvasGroup { BlocksPointer = false });
        var sparks = new ParticleEmitter
        {
            Sprites = [Art.Get("effects/glint")],
            PlayOnEnable = false,
            StartColor = Theme.Reward.Light,
            Lifetime = (0.3f, 0.5f),
            Speed = (160, 300),
            EndScale = 0.3f,
        };
        var stand = Kit.Stack(
                Kit.Picture(FactoryRoom.ART + "spot")
                    .Tinted(Color.White.WithAlpha(0.4f))
                    .Pinned(Anchor.Center, 0, -18)
                    .Out(out var spot),
                Kit.Picture(FactoryRoom.ART + "plate").Anchored(Anchor.Bottom),
                Kit.Stack(product.Pinned(Anchor.Center)).Pinned(Anchor.Center, 0, -26),
                new Node("Sparks").Pinned(Anchor.Center).With(sparks)
            )
            .Sized(WIDTH, 172)
            .Anchored(Anchor.Bottom);
        return Kit.Stack(stand)
            .Named("Shelf")
            .Solid()
            .With(
                new ShelvesItemView
                {
                    m_rewardView = rewardView,
                    m_harvest = harvest,
                    m_product = product,
                    m_emptySpot = spot,
                    m_sparks = sparks,
                    m_stand = stand,
                }
            );
    }

    /// <summary>The product comes flying from a point of the screen, and bounces.</summary>
    public void LeapIn(Vector2 from)
    {
        var start = m_product.Parent!.ToLocal(from);
        m_product.KillTweens();
        Place(0);
        Tween.Value(0, 1, LEAP_SECONDS, Place).Ease(Ease.Linear).For(m_product).OnComplete(AnimateItem);

        void Place(float t) =>
            m_product.AnchoredPosition = start * (1 - t) + new Vector2(0, 4 * LEAP_HEIGHT * t * (1 - t));
    }

    // On a crowded board everything is drawn smaller.
    protected override void OnRectChanged() => m_stand.LocalScale = new Vector2(MathF.Min(1, Node.Size.X / WIDTH));

    private static Tween Jump(Node node) =>
        Tween.Sequence(
            node.TweenAnchoredY(30, 0.14f).Ease(Ease.OutQuad),
            node.TweenAnchoredY(0, 0.36f).Ease(Ease.OutBounce)
        );
}
