namespace Solmira.Resort.Buildings.Actors;

/// <summary>A resident's portrait outside a conversation. It plays the same figure, or dims the same still picture.</summary>
internal sealed class ActorUiView(ActorDialogView figure) : Component
{
    public Skeleton? ActorSkeletonGraphic => figure.m_actorSkeletonGraphic;
    public bool HasSpine => figure.HasSkeleton;
    public string Expression => figure.Expression;

    /// <summary>True during the expression's first loop.</summary>
    public bool IsPlaying => figure.IsPlaying;

    public static Node Template(Rig rig) =>
        ActorDialogView.Template(rig).Out<ActorDialogView>(out var figure).With(new ActorUiView(figure));

    public void SetupActorAnimation(bool isSpeaking) => figure.SetupActorAnimation(isSpeaking);

    public void Animate(string actorExpression) => figure.Animate(actorExpression);

    /// <param name="onCompleteCallback">Never called for a still picture.</param>
    public void FadeAwakeSpineObject(Action? onCompleteCallback) => figure.FadeOutSkeleton(onCompleteCallback);
}
