namespace Solmira.Common.UI.Motion;

/// <summary>Fades the node's canvas group, which it adds if need be.</summary>
public sealed class EasyTweenFadeComponent : EasyTweenComponent<EasyTweenFadeData>
{
    protected override void Begin() =>
        Play(Node.GetOrAdd<CanvasGroup>().TweenAlpha(Data.EndAlpha, Data.Base.Duration), Data.StartAlpha);
}

/// <summary>
/// Fades a sprite renderer, by default the node's own. Without one it removes itself. Nothing calls this yet.
/// </summary>
public sealed class EasyTweenFadeSpriteRendererComponent : EasyTweenComponent<EasyTweenFadeData>
{
    public SpriteRenderer? SpriteRenderer { get; init; }

    protected override void Begin()
    {
        if ((SpriteRenderer ?? Node.Find<SpriteRenderer>()) is { } renderer)
            Play(renderer.TweenAlpha(Data.EndAlpha, Data.Base.Duration), Data.StartAlpha);
        else
            DestroyComponent();
    }
}

/// <summary>
/// Turns the node. The turn always begins at the start rotation, whatever the node's was. Nothing calls this yet.
/// </summary>
public sealed class EasyTweenRotationComponent : EasyTweenComponent<EasyTweenRotationData>
{
    protected override void Begin()
    {
        var start = Data.StartRotation;
        var turn = Tween.To(() => start, degrees => Node.LocalRotation = degrees, Data.EndRotation, Data.Base.Duration);
        Play(turn.For(Node), start);
        if (Data.Base.SetStartValue)
            Node.Rotation = start;
    }
}

/// <summary>Scales the node.</summary>
public sealed class EasyTweenScaleComponent : EasyTweenComponent<EasyTweenScaleData>
{
    protected override void Begin() => Play(Node.TweenScale(Data.EndScale, Data.Base.Duration), Data.StartScale);
}
