namespace Solmira.Common.Core;

public static partial class Extensions
{
    /// <summary>Fades a node's skeleton, or else all its sprites. A start of -1 is the alpha that they have.</summary>
    public static void DoFade(
        this Node node,
        float endAlpha,
        float duration,
        float delay = 0,
        Ease ease = Ease.OutSine,
        Action? onCompleted = null,
        float startAlpha = -1
    )
    {
        IEnumerable<Visual> visuals = node.FindInChildren<Skeleton>() is { } skeleton
            ? [skeleton]
            : node.FindAll<SpriteRenderer>();
        foreach (var visual in visuals)
        {
            if (startAlpha != -1)
                visual.Alpha = startAlpha;
            visual.TweenAlpha(endAlpha, duration).Delay(delay).Ease(ease).OnComplete(onCompleted);
            onCompleted = null;
        }
    }
}
