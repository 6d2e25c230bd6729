using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.World.Tiles.Sorting;
using static Solmira.Resort.Buildings.Attractions.AAttractionAnimationController;

namespace Solmira.Resort.Buildings.Attractions;

/// <summary>How each attraction shows that it works, and what its guests do meanwhile.</summary>
internal static class AttractionLooks
{
    private const string BATH = "mud_spa";

    /// <summary>Above guests who are a little lower than usual, and below the next building.</summary>
    private const int OVER_BATHERS = 4;

    private static readonly Dictionary<string, (Show Show, CharacterAnimations Pose)> s_attractions = new()
    {
        ["sun_lounger"] = (MovingParts, CharacterAnimations.LayDown),
        ["hammock_grove"] = (MovingParts, CharacterAnimations.LayDown),
        ["boat_dock"] = (MovingParts, CharacterAnimations.Sit),
        ["pool"] = (BeachBall, CharacterAnimations.LayDown),
        [BATH] = (MudBath, CharacterAnimations.LayDown),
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
            controller.CharacterSortingOrderOffset = modelKey == BATH ? -1 : 0;
            stage.With(controller).Add(controller.CharacterPosition);
            controllers.Add(controller);
        }

        // The look's own animator comes first, or the building would squash and drop by the stage's.
        look.With(new Animator()).Add(stage.With(new AttractionTimetable(controllers)));
        return true;
    }

    private static AttractionMecanimAnimationController MovingParts(Node stage, AnimatedSprite picture) =>
        MovingParts(stage, picture, []);

    /// <param name="props">Shown while it works.</param>
    private static AttractionMecanimAnimationController MovingParts(Node stage, AnimatedSprite picture, Node[] props)
    {
        var animator = new Animator()
            .Clip(IDLE_ANIMATION_KEY, () => Tween.Call(() => Switch(false)))
            .Clip(WORKING_ANIMATION_KEY, () => Tween.Call(() => Switch(true)));
        stage.With(animator);
        return new AttractionMecanimAnimationController(animator);

        void Switch(bool isWorking)
        {
            picture.IsWorking = isWorking;
            foreach (var prop in props)
                prop.SetActive(isWorking);
        }
    }

    /// <summary>Its guests are in it up to the chest.</summary>
    private static AttractionMecanimAnimationController MudBath(Node stage, AnimatedSprite picture)
    {
        Node[] mud = [.. picture.Sprite!.GetPoints("seat").Select(Mud)];
        stage.Add(mud);
        return MovingParts(stage, picture, mud);

        static Node Mud(Vector2 seat) =>
            Prop(seat, new AnimatedSprite { Sprite = Art.Get("resort/guests/mud") }, OVER_BATHERS).Hidden();
    }

    private static AttractionObjAnimationController BeachBall(Node stage, AnimatedSprite picture)
    {
        var ball = Prop(picture, new AnimatedSprite { Sprite = Art.Get("resort/guests/beach_ball") }).Hidden();
        stage.Add(ball);
        return new AttractionObjAnimationController { DynamicObjects = [new(WORKING_ANIMATION_KEY, [ball])] };
    }

    private static AttractionSkeletonAnimationController Singer(Node stage, AnimatedSprite picture)
    {
        var singer = new Skeleton { Rig = Rigs.Get("resort/singer"), DefaultClip = IDLE_ANIMATION_KEY };
        stage.Add(Prop(picture, singer));
        singer.State.Completed += entry => picture.IsWorking = entry.Clip.Name == WORKING_ANIMATION_KEY;
        return new AttractionSkeletonAnimationController(singer);
    }

    private static Node Prop(AnimatedSprite picture, Visual visual) =>
        Prop(picture.Sprite!.GetPoints("prop").First(), visual, order: 1);

    private static Node Prop(Vector2 position, Visual visual, int order) =>
        new Node("Prop") { LocalPosition = position }.With(visual, new SortingOrderOffset(order));
}
