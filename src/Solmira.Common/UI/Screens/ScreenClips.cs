namespace Solmira.Common.UI.Screens;

/// <summary>The ways in which screens come and go. They run on real time, so they work over a paused fight.</summary>
public static class ScreenClips
{
    public const string SHOW = "Show";
    public const string HIDE = "Hide";

    private const float OPEN_SECONDS = 0.26f;
    private const float FADE_SECONDS = 0.14f;
    private const float SMALL = 0.8f;

    extension(Node screen)
    {
        /// <summary>For a dialog over a scrim: the screen fades while its panel springs open and shrinks away.</summary>
        public Node Popping(Node panel) =>
            screen.With(
                new Animator { Unscaled = true }
                    .Clip(
                        SHOW,
                        () =>
                            Tween.Together(
                                FadeIn(screen),
                                panel.TweenScale(1, OPEN_SECONDS).From(SMALL).Ease(Ease.OutBack)
                            )
                    )
                    .Clip(
                        HIDE,
                        () => Tween.Together(FadeOut(screen), panel.TweenScale(SMALL, FADE_SECONDS).Ease(Ease.InQuad))
                    )
            );

        /// <summary>For a screen that covers the window.</summary>
        public Node Fading() =>
            screen.With(
                new Animator { Unscaled = true }
                    .Clip(SHOW, () => FadeIn(screen))
                    .Clip(HIDE, () => FadeOut(screen))
            );
    }

    private static Tween FadeIn(Node screen) => screen.GetOrAdd<CanvasGroup>().TweenAlpha(1, FADE_SECONDS).From(0);

    private static Tween FadeOut(Node screen) =>
        screen.GetOrAdd<CanvasGroup>().TweenAlpha(0, FADE_SECONDS).Ease(Ease.InQuad);
}
