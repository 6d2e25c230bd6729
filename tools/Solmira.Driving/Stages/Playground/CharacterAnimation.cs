using Solmira.Common.Core.Animation;

namespace QuenbyAssetPlayground;

/// <summary>Listens to a figure's events in one of four ways, and once more each time that A is pressed.</summary>
internal sealed class CharacterAnimation : Component
{
    private const string MISSING = "blablabla";

    internal required Character m_character;
    internal required TestType m_testType;

    [Inject]
    private readonly SpineService m_spineService = null!;

    internal enum TestType
    {
        AllEvents = 0,
        SpecificAnimation = 1,
        SpecificKey = 2,
        SpecificAnimationKey = 3,
    }

    public void PlayAnimation(string animationName) =>
        m_spineService.Core.PlayAnimation(m_character.SkeletonAnim, animationName, isLoop: false);

    public void ServiceTest()
    {
        var (events, skeleton) = (m_spineService.Events, m_character.SkeletonAnim);
        switch (m_testType)
        {
            case TestType.AllEvents:
                events.RegisterAllEventsCallback(skeleton, SpineEventType.Action, SpineAllEventsCallbacks);
                break;
            case TestType.SpecificAnimation:
                TryBoth(
                    "Skill",
                    name =>
                        events.RegisterAnimationEventsCallback(
                            skeleton,
                            SpineEventType.Action,
                            name,
                            SpineAnimationCallback
                        )
                );
                break;
            case TestType.SpecificKey:
                TryBoth(
                    "Damage",
                    key => events.RegisterKeyEventsCallback(skeleton, SpineEventType.Action, key, SpineKeyCallback)
                );
                break;
            case TestType.SpecificAnimationKey:
                events.RegisterSpecificAnimationKeyEventCallback(
                    skeleton,
                    SpineEventType.Action,
                    "Attack",
                    "Damage",
                    SpineSpecificAnimationKeyCallback
                );
                break;
        }
    }

    protected override void OnStart() => ServiceTest();

    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.A))
            ServiceTest();
    }

    /// <summary>Registers for what the figure has, and then for what it lacks.</summary>
    private static void TryBoth(string name, Action<string> register)
    {
        register(name);
        Log.Info("<color=blue> ERROR TEST </color>");
        register(MISSING);
    }

    private static void Announce(string callback) =>
        Log.Info($"<color=orange> {callback}\nFeel free to test some behavior here </color>");

    private static void SpineAllEventsCallbacks(Skeleton skeletonAnimation, string animation, string key)
    {
        Announce("ALL EVENTS CALLBACK WAS CALLED!");
        Log.Info(
            $"<color=orange> The Animation is: {animation} </color> and the key is: <color=orange>  and {key} </color>"
        );
    }

    private static void SpineAnimationCallback(Skeleton skeletonAnimation, string key)
    {
        Announce("SPECIFIC ANIMATION CALLBACK WAS CALLED!");
        Log.Info($"<color=orange> The Animation key trigged is: {key} </color>");
    }

    private static void SpineKeyCallback(Skeleton skeletonAnimation, string originAnim)
    {
        Announce("SPECIFIC KEY CALLBACK WAS CALLED!");
        Log.Info($"<color=orange> The Animation origin animation is trigged is: {originAnim} </color>");
    }

    private static void SpineSpecificAnimationKeyCallback(Skeleton skeletonAnimation) =>
        Announce("SPECIFIC ANIMATION KEY CALLBACK WAS CALLED YOU SHOULD KNOW WHO AM I (ANIMATION AND KEY)!");
}
