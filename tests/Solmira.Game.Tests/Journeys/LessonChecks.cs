using Solmira.Common.Tutorial;

namespace Solmira.Game.Tests.Journeys;

/// <summary>What must hold at every move of a lesson, and after the last.</summary>
internal static class LessonChecks
{
    /// <summary>The tip is on what is to be clicked, and no hint lies over it.</summary>
    public static void AssertTheArrowIsOnItsTarget(GameDriver game)
    {
        if (game.PointedAt is not { Destination: null, Target: { } target } shown)
            return;
        var arrow = game.Find<TutorialPointer>().m_arrowIcon;
        var area = Canvas.CameraOf(target) is { } camera
            ? Rect.Around(
                camera.WorldToScreen(target.Position + (shown.WorldOffset ?? default)),
                new Vector2(100 * Canvas.ScreenScale)
            )
            : target.WorldRect;
        Assert.True(area.Inflate(30 * Canvas.ScreenScale).Contains(arrow.Position), target.Path);
        Assert.True(new Rect(Vector2.Zero, game.Runtime.ScreenSize).Contains(arrow.WorldRect.Center), target.Path);
        Assert.False(HintOf(game).Contains(arrow.Position), $"The hint covers {target.Path}");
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

    private static Rect HintOf(GameDriver game) =>
        game.Runtime.Scenes.Find<DialogScreen>() is { m_minidialogScreenContainer.IsActive: true } hint
            ? hint.m_minidialogText.Node.WorldRect
            : default;
}
