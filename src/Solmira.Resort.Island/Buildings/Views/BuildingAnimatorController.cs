using static Solmira.Resort.Buildings.Views.BuildingViewAnimationController;

namespace Solmira.Resort.Buildings.Views;

/// <summary>The clips of a building whose look brings none. Each sets the whole pose, so any can follow any.</summary>
internal sealed class BuildingAnimatorController
{
    public const string LIFT_UP_ANIMATION_KEY = "LiftUpEditMode";

    /// <summary>How far above the ground a lifted building floats.</summary>
    public const float LIFT = 0.3f;
    private const string REST = "rest";

    /// <summary>Gives an animator the clips that it lacks.</summary>
    public void Fill(Animator animator)
    {
        var node = animator.Node;
        Add(REST, () => Tween.Call(() => Pose(0, 0)), then: null);
        Add(IDLE_ANIMATION_KEY, () => Work(false), then: null);
        Add(WORKING_ANIMATION_KEY, () => Tween.Sequence(Work(true), Squash(0.03f, 0.7f)), REST);
        Add(CLICK_ANIMATION_KEY, () => Squash(0.09f, 0.35f), REST);
        Add(DROPING_FROM_SKY_ANIMATION_KEY, () => Drop(0.7f, 0.14f, 0.1f), REST);
        Add(GIFT_DROPING_FROM_SKY_ANIMATION_KEY, () => Drop(4, 0.4f, 0.2f), REST);
        Add(LIFT_UP_ANIMATION_KEY, () => Tween.Value(0, LIFT, 0.2f, y => Pose(y, 0)).Ease(Ease.OutBack), then: null);

        void Add(string name, Func<Tween> clip, string? then)
        {
            if (!animator.HasClip(name))
                animator.Clip(name, clip, then);
        }

        void Pose(float height, float squash) =>
            (node.LocalPosition, node.LocalScale) = (new(0, height), new(1 + squash * 0.6f, 1 - squash));

        Tween Work(bool isWorking) =>
            Tween.Call(() =>
            {
                Pose(0, 0);
                node.FindAll<AnimatedSprite>().ForEach(picture => picture.IsWorking = isWorking);
            });

        Tween Squash(float depth, float seconds) =>
            Tween.Value(0, 1, seconds, t => Pose(0, depth * MathF.Sin(3 * MathF.PI * t) * (1 - t))).Ease(Ease.Linear);

        Tween Drop(float height, float seconds, float depth) =>
            Tween.Sequence(
                Tween.Value(height, 0, seconds, y => Pose(y, -depth / 3)).Ease(Ease.InQuad),
                Squash(depth, 0.5f)
            );
    }
}
