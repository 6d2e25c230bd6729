namespace Solmira.Common.Tutorial;

/// <summary>
/// What the lessons of both modes are written in. An interrupted lesson begins again at its first step, with the game as
/// it was at its start, so each must be able to begin on the bare map.
/// </summary>
internal static class Teaching
{
    public static Tutorial Lesson(string name, string next, TutorialBaseStep[] steps) =>
        new(name, steps) { NextTutorialName = next, TutorialCategory = TutorialCategory.FTUE };

    /// <summary>A conversation, or a hint along the top edge that stays while the player acts.</summary>
    /// <param name="x">From the middle, to keep clear of what the hint is about.</param>
    public static DialogTutorialStep Say(string key, float x = 0) => AlongTheTop($"lesson.{key}", x);

    public static DialogTutorialStep AlongTheTop(string dialogKey, float x = 0) =>
        new(dialogKey, AnchorPoint.Top, new Vector2(x, -84));

    /// <summary>A hint along the bottom edge, for screens that need their top.</summary>
    /// <inheritdoc cref="Say"/>
    public static DialogTutorialStep SayBelow(string key, float x = 0) =>
        new($"lesson.{key}", AnchorPoint.Bottom, new Vector2(x, 110));

    /// <summary>A hint at a spot chosen for it, where it stays: for screens that are full of things.</summary>
    /// <param name="x">From the middle of the screen, as is <paramref name="y"/>.</param>
    public static DialogTutorialStep SayAt(float x, float y, string key) =>
        new($"lesson.{key}", AnchorPoint.Center, new Vector2(x, y)) { IsFixed = true };

    /// <summary>Leaves out what the player has made impossible while they were free to do as they like.</summary>
    public static TutorialBaseStep[] OnlyIf<TService>(Func<TService, bool> isPossible, TutorialBaseStep[] steps)
        where TService : class
    {
        var past = new TutorialCommentTutorialStep("Done or left out");
        return [new JumpIfTutorialStep<TService>(service => !isPossible(service), goTo: past), .. steps, past];
    }

    /// <summary>One of two passages, by the answer to a question that is put to a service.</summary>
    public static TutorialBaseStep[] Either<TService>(
        Func<TService, bool> isFirst,
        TutorialBaseStep[] first,
        TutorialBaseStep[] second
    )
        where TService : class =>
        [.. OnlyIf(isFirst, first), .. OnlyIf<TService>(service => !isFirst(service), second)];
}
