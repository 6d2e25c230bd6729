using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.World.Tiles.Sorting;
using static Solmira.Resort.Buildings.Attractions.AAttractionAnimationController;

namespace Solmira.Resort.Buildings.Attractions;

/// <summary>How each attraction shows that it works, and what its guests do meanwhile.</summary>
internal static class AttractionLooks
{
    private static readonly Dictionary<string, (Show Show, CharacterAnimations Pose)> s_attractions = new()
    {
        ["sun_lounger"] = (MovingParts, CharacterAnimations.LayDown),
        ["hammock_grove"] = (MovingParts, CharacterAnimations.LayDown),
        ["boat_dock"] = (MovingParts, CharacterAnimations.Sit),
        ["pool"] = (BeachBall, CharacterAnimations.LayDown),
        ["mud_spa"] = (MovingParts, CharacterAnimations.LayDown),
        ["bandstand"] = (Singer, CharacterAnimations.Sit),
        ["carousel"] = (MovingParts, CharacterAnimations.Sit),
        ["ferris_wheel"] = (MovingParts, CharacterAnimations.Clapping),
    };

    /// <summary>Adds its props to the stage, and gives their controller.</summary>
    private delegate AAttractionAnimationController Show(Node stage, AnimatedSprite picture);

    public static bool Has(string modelKey) => s_attractions.ContainsKey(modelKey);

    /// <returns>Whether the model is an attraction.</returns>
    public static bool TryFurnish(Node look, string modelKey)
    {
        if (!s_attractions.TryGetValue(modelKey, out var attraction))
            return false;
        var (stage, picture) = (new Node("Attraction"), look.Get<AnimatedSprite>());
        List<AAttractionAnimationController> controllers = [];
        foreach (var (position, facing) in Seat.AllOf(picture.Sprite!))
        {
            // A controller has one seat; the first runs the show as well.
            var controller = controllers is []
                ? attraction.Show(stage, picture)
                : new AttractionObjAnimationController();
            controller.CharacterPosition = new Node(nameof(Seat)) { LocalPosition = position };
            (controller.CharacterFacing, controller.CharacterAnimation) = (facing, attraction.Pose);
            stage.With(controller).Add(controller.CharacterPosition);
            controllers.Add(controller);
        }

        // The look's own animator comes first, or the building would squash and drop by the stage's.
        look.With(new Animator()).Add(stage.With(new AttractionTimetable(controllers)));
        return true;
    }

    private static AttractionMecanimAnimationController MovingParts(Node stage, AnimatedSprite picture)
    {
        var animator = new Animator()
            .Clip(IDLE_ANIMATION_KEY, () => Tween.Call(() => picture.IsWorking = false))
            .Clip(WORKING_ANIMATION_KEY, () => Tween.Call(() => picture.IsWorking = true));
        stage.With(animator);
        return new AttractionMecanimAnimationController(animator);
    }

    private static AttractionObjAnimationController BeachBall(Node stage, AnimatedSprite picture)
    {
        var ball = Prop(stage, picture, new AnimatedSprite { Sprite = Art.Get("resort/guests/beach_ball") }).Hidden();
        return new AttractionObjAnimationController { DynamicObjects = [new(WORKING_ANIMATION_KEY, [ball])] };
    }

    private static AttractionSkeletonAnimationController Singer(Node stage, AnimatedSprite picture)
    {
        var singer = new Skeleton { Rig = Rigs.Get("resort/singer"), DefaultClip = IDLE_ANIMATION_KEY };
        Prop(stage, picture, singer);
        singer.State.Completed += entry => picture.IsWorking = entry.Clip.Name == WORKING_ANIMATION_KEY;
        return new AttractionSkeletonAnimationController(singer);
    }

    private static Node Prop(Node stage, AnimatedSprite picture, Visual visual)
    {
        var prop = new Node("Prop") { LocalPosition = picture.Sprite!.GetPoints("prop").First() };
        stage.Add(prop.With(visual, new SortingOrderOffset(1)));
        return prop;
    }
}
