namespace Solmira.Resort.Buildings.Actors;

/// <summary>A resident's portrait: the figure of a conversation, or else a still image on its node.</summary>
internal sealed class ActorUiView : Component
{
    public Skeleton? ActorSkeletonGraphic => Figure?.m_actorSkeletonGraphic;
    public bool HasSpine => Figure is not null;
    public string Expression => Figure?.Expression ?? "";

    /// <summary>True during the expression's first loop.</summary>
    public bool IsPlaying => Figure is { IsPlaying: true };

    private ActorDialogView? Figure => Node.Find<ActorDialogView>();

    public static Node Template(Rig rig) => ActorDialogView.Template(rig).With(new ActorUiView());

    public void SetupActorAnimation(bool isSpeaking)
    {
        if (Figure is { } figure)
            figure.SetupActorAnimation(isSpeaking);
        else
            Node.Find<Image>()?.Color = isSpeaking ? Color.White : new Color(0, 0, 1, 1);
    }

    public void Animate(string actorExpression)
    {
        if (ActorSkeletonGraphic is { Rig: not null })
            Figure!.Animate(actorExpression);
    }

    /// <param name="onCompleteCallback">Never called for a still image.</param>
    public void FadeAwakeSpineObject(Action? onCompleteCallback) =>
        Figure?.FadeOutSkeleton().OnComplete(onCompleteCallback);
}
