using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Economy.Gifts;

/// <summary>
/// An item's cell as a card that flies from one anchor to another and turns face up on the way. Nothing calls this yet.
/// </summary>
internal abstract class LootBoxCard(float endScale, float startDepth, float endDepth) : Component
{
    private const float FLIP_SECONDS = 0.6f;
    private const float FLIGHT_SECONDS = 0.4f;
    private const float FACE_DOWN = 180;
    private const float RESTING_DEPTH = -250;

    private (Node From, Node To)? m_anchors;
    private Tween? m_animation;

    /// <summary>A child of the card's node. It narrows as the card turns.</summary>
    public required ItemView ItemView { get; init; }

    /// <summary>Degrees about the upright axis; the back shows between 90 and 270.</summary>
    public float RotationY
    {
        get;
        set
        {
            field = value;
            ItemView.SetCardFace(isOnTheBack: value is > 90 and < 270);
            ItemView.Node.LocalScale = new(MathF.Abs(MathF.Cos(float.DegreesToRadians(value))), 1);
        }
    }

    public float Depth { get; private set; }
    public bool IsPlayingAnimation => m_animation is { IsPlaying: true };

    public void Initialize() => (RotationY, Depth) = (FACE_DOWN, RESTING_DEPTH);

    public void SetAnchor(Node fromAnchor, Node toAnchor) => m_anchors = (fromAnchor, toAnchor);

    public void PlayAnimation(Action? animationComplete = null)
    {
        if (m_anchors is not var (from, to))
            return;
        m_animation?.Kill();
        (Node.Position, Node.LocalScale) = (from.Position, Vector2.Zero);
        m_animation = Tween
            .Together(
                Tween.Value(FACE_DOWN, 0, FLIP_SECONDS, angle => RotationY = angle).Ease(Ease.InOutQuint),
                Node.TweenScale(endScale, FLIP_SECONDS).Ease(Ease.OutQuint),
                Tween.Value(startDepth, endDepth, FLIGHT_SECONDS, depth => Depth = depth).Ease(Ease.OutQuart),
                Node.TweenPosition(to.Position, FLIGHT_SECONDS).Ease(Ease.OutQuart)
            )
            .For(this)
            .OnComplete(animationComplete);
    }

    /// <summary>Jumps to the end.</summary>
    public void StopAnimation() => m_animation?.Complete();

    protected override void OnCreate() => Initialize();

    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.S))
            PlayAnimation();
        if (Keyboard.WentDown(Key.A))
            StopAnimation();
        if (Keyboard.WentDown(Key.Z))
            Initialize();
    }
}

/// <summary>A card with a picture alone. Nothing calls this yet.</summary>
internal sealed class LootBoxRewardView() : LootBoxCard(1, -50, -400)
{
    public void SetCard(IItem item, int quantity) => ItemView.Construct(item);
}

/// <summary>A large card with an amount. Nothing calls this yet.</summary>
internal sealed class LootBoxItemView() : LootBoxCard(1.8f, 50, 400)
{
    public void SetItem(IItem item, int quantity) => ItemView.Construct(item, $"x{quantity:N0}");

    public void SetShopItem(IShopItem shopItem, int quantity) =>
        ItemView.ConstructForLootboxScreen(quantity, shopItem, null);

    public void SetFeatureUnlock(FeatureUnlockReward feature, int quantity) =>
        ItemView.ConstructForLootboxScreen(quantity, null, feature);

    public void SetEventData(IEventData eventData) => ItemView.ConstructForLootboxScreen(eventData);
}
