/*
 * Each tween wraps one property in a getter and a setter, and reads its start value through the
 * getter when it starts, unless From has set one. For makes the component the target, which is
 * what KillTweens goes by.
 */
using Solmira.Engine.Drawing;

namespace Solmira.Engine.Tweens;

/// <summary>Tweens of how something is drawn. The component is their target, not its node.</summary>
public static class VisualTweens
{
    public static Tween<float> TweenAlpha(this Visual visual, float end, float seconds) =>
        Tween.To(() => visual.Alpha, value => visual.Alpha = value, end, seconds).For(visual);

    public static Tween<float> TweenAlpha(this CanvasGroup group, float end, float seconds) =>
        Tween.To(() => group.Alpha, value => group.Alpha = value, end, seconds).For(group);

    public static Tween<Color> TweenColor(this Visual visual, Color end, float seconds) =>
        Tween.To(() => visual.Color, value => visual.Color = value, end, seconds).For(visual);

    public static Tween<float> TweenFill(this Image image, float end, float seconds) =>
        Tween.To(() => image.FillAmount, value => image.FillAmount = value, end, seconds).For(image);

    /// <summary>
    /// Also ends tweens made elsewhere with this component as target, such as the glide of a
    /// ControlMotion.
    /// </summary>
    public static void KillTweens(this Component component, bool complete = false) =>
        Tween.KillAll(component, complete);
}
