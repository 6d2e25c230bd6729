using Solmira.Common.Tutorial;
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Game.Tests.Journeys;

/// <summary>What must hold at every move of a lesson, and after the last.</summary>
internal static class LessonChecks
{
    public const double SECONDS_TO_THINK = 2.5;

    /// <summary>The tip is on what is to be clicked, and no arrow, hint, bubble or message covers that.</summary>
    public static void AssertTheArrowIsOnItsTarget(GameDriver game)
    {
        if (game.PointedAt is not { Destination: null, Target: { } target } shown)
            return;
        var arrow = game.Find<TutorialPointer>().m_arrowIcon;
        var area =
            target.Size == Vector2.Zero
                ? Rect.Around(
                    Canvas.WorldToScreen(target, target.Position + (shown.WorldOffset ?? default)),
                    new Vector2(100 * Canvas.ScreenScale)
                )
                : OnScreen(target);
        Assert.True(area.Inflate(30 * Canvas.ScreenScale).Contains(arrow.Position), target.Path);
        Assert.True(new Rect(Vector2.Zero, game.Runtime.ScreenSize).Contains(arrow.WorldRect.Center), target.Path);
        if (target.Find<ButtonFace>() is not null)
            Assert.False(
                area.Inflate(-20 * Canvas.ScreenScale).Contains(arrow.Position),
                $"The arrow covers {target.Path}"
            );
        Assert.False(HintOf(game).Overlaps(area), $"The hint covers {target.Path}");
        Assert.False(HintOf(game).Overlaps(arrow.WorldRect), $"The hint lies under the arrow to {target.Path}");
        foreach (var guest in BubblesAndMessages(game))
            Assert.False(
                guest.WorldRect.Overlaps(area.Inflate(-20 * Canvas.ScreenScale)),
                $"{guest} covers {target.Path}"
            );
        foreach (var headline in Headlines(game))
            Assert.False(HintOf(game).Overlaps(OnScreen(headline)), $"The hint covers {headline.Path}");
        foreach (var button in Screen(game)?.Node.FindAll<ButtonFace>() ?? [])
            Assert.False(
                HintOf(game).Overlaps(button.Node.WorldRect.Inflate(-12 * Canvas.ScreenScale)),
                $"The hint touches {button.Node.Path}"
            );
    }

    public static void AssertTheHintLeavesTheBoardFree(GameDriver game)
    {
        if (Screen(game) is null)
            Assert.False(HintOf(game).Overlaps(game.Grid.FieldInSight), $"The hint covers cells: {game.LessonStep}");
    }

    public static void AssertNothingIsHeldOrPointedAt(GameDriver game)
    {
        Assert.Null(game.Lesson);
        Assert.Null(game.PointedAt);
        Assert.Null(game.Runtime.Scenes.Find<Spotlight>());
        Assert.Equal(1, Time.Scale);
        Assert.False(game.Resolve<LockManager>().IsClickBlocked);
        Assert.True(game.Resolve<ScreenManager>().AllowHideUsingEscape);
        Assert.True(game.Resolve<ScheduledSaver>().CanSave);
    }

    /// <summary>Restarts the game ever later in a lesson, until the player gets through it.</summary>
    /// <param name="away">How long the game stays closed each time.</param>
    public static void AssertItSurvivesEveryInterruption(GameDriver game, string lesson, TimeSpan away)
    {
        for (var patience = 1; game.Lesson?.TutorialName == lesson; patience += 3)
        {
            game.FollowLessons(until: () =>
                game.Lesson is not { } running || running.TutorialName != lesson || HasBegun(running)
            );
            var (moves, before) = (0, Belongings(game));
            game.FollowLessons(until: () => moves == patience || game.Lesson?.TutorialName != lesson, () => moves++);
            if (game.Lesson?.TutorialName != lesson)
                break;
            game.RestartInResort(away);
            Assert.Equal((lesson, before), (game.Lesson?.TutorialName, Belongings(game)));
        }
    }

    /// <summary>Clicks all over the window between any two moves, tries the back key, and looks away.</summary>
    public static void FidgetThrough(GameDriver game, Random random)
    {
        var start = Time.UnscaledNow;
        while (game.Lesson is not null)
        {
            // Where they are free, the clicks may have opened anything.
            while (game.Lesson is not null && !game.IsLessonAsking)
            {
                if (!game.Resolve<LockManager>().IsClickBlocked)
                    game.Key(Key.Escape);
                game.Wait(0.3);
            }
            for (var click = 0; click < 8; click++)
                game.Tap(new Int2(random.Next(1280), random.Next(720)));
            game.Key(Key.Escape);
            game.SetFocus(false);
            game.SetFocus(true);
            game.FollowLesson();
            Assert.InRange(Time.UnscaledNow - start, 0, 900);
        }
    }

    /// <summary>What the player gains while a lesson still waits for its turn is theirs.</summary>
    private static bool HasBegun(Solmira.Common.Tutorial.Tutorial lesson) =>
        lesson.TutorialSteps.Take(lesson.CurrentStepIndex).Any(step => step is SaveBeforehandTutorialStep);

    private static string Belongings(GameDriver game) =>
        $"level {game.Levels.CurrentLevel} with {game.Levels.CurrentXp}, {game.ResortCoins} coins, {game.Gems} gems, "
        + $"{game.Amount("planks")} planks, {game.Amount("axe")} axes, {game.Amount("mint")} mint, "
        + $"{game.Amount("mint_tea")} tea, {game.Placed.Count} buildings, {game.Fixables.Count} fixables";

    /// <summary>What the screen under the hint must leave readable.</summary>
    private static IEnumerable<Node> Headlines(GameDriver game) =>
        Screen(game)?.Node.Descendants().Where(node => node is { IsActive: true, Name: "Title" or "TeamPower" }) ?? [];

    /// <summary>The one under the hint.</summary>
    private static Component? Screen(GameDriver game) =>
        game.Resolve<ScreenManager>()
            .ScreensStack.OfType<Component>()
            .LastOrDefault(static screen => screen is not DialogScreen);

    private static IEnumerable<Node> BubblesAndMessages(GameDriver game) =>
        [
            .. game.Runtime.Scenes.FindAll<FloatingText>().Select(text => text.m_plate).Where(plate => plate.IsActive),
            .. game.Runtime.Scenes.FindAll<TooltipGenericScreen>().Select(screen => screen.m_bubble),
        ];

    private static Rect HintOf(GameDriver game) =>
        game.Runtime.Scenes.Find<DialogScreen>() is { m_minidialogScreenContainer.IsActive: true } hint
            ? hint.m_minidialogScreenContainer.WorldRect
            : default;

    private static Rect OnScreen(Node node) =>
        Rect.Between(Canvas.WorldToScreen(node, node.WorldRect.Min), Canvas.WorldToScreen(node, node.WorldRect.Max));
}
