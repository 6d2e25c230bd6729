namespace Solmira.Common.Story.Conversations;

/// <summary>A character's portrait in a conversation: it plays an expression, and is dimmed while another speaks.</summary>
internal sealed class ActorDialogView : Component
{
    public const string DEFAULT_EXPRESSION = "idle";
    public const string EXCLAMATION_EXPRESSION = "exclamation";

    private const float FADE_SECONDS = 0.5f;

    // No colour: the portrait's look reads green as brightness.
    private static readonly Color s_listening = new(1, 0, 1, 1);

    internal required Skeleton m_actorSkeletonGraphic;

    private TrackEntry? m_trackEntry;

    public string Expression { get; private set; } = "";

    /// <summary>True during the expression's first loop.</summary>
    public bool IsPlaying => m_trackEntry is { IsComplete: false };

    public static Node Template(Rig rig)
    {
        var skeleton = new Skeleton
        {
            Rig = rig,
            Unscaled = true,
            Look = new Look { ColorCode = ColorCode.GreenIsBrightness },
        };
        return new Node(rig.Key).With(skeleton, new ActorDialogView { m_actorSkeletonGraphic = skeleton }).Fill();
    }

    public void SetupActorAnimation(bool isSpeaking) =>
        m_actorSkeletonGraphic.Color = isSpeaking ? Color.White : s_listening;

    public void Animate(string actorExpression)
    {
        Expression = actorExpression;
        if (m_actorSkeletonGraphic.Rig?.FindClip(Expression) is null)
        {
            Log.Warning($"[ActorDialogView][Animate] Expression {Expression} not find");
            Expression = DEFAULT_EXPRESSION;
        }
        m_trackEntry = m_actorSkeletonGraphic.Play(Expression, loop: true);
    }

    public void FadeOutSkeleton() => m_actorSkeletonGraphic.TweenAlpha(0, FADE_SECONDS).From(1).Unscaled();

    /// <summary>Makes the portrait of an actor's key under a parent; nothing for an actor who has none.</summary>
    public sealed class Factory(AssetService assetService, TavishInstantiator instantiator)
    {
        public ActorDialogView? Create(Node parent, string actorKey) =>
            assetService.GetActorDialogAvatar(actorKey) is { } template
                ? instantiator.Instantiate<ActorDialogView>(template(), parent)
                : null;
    }
}
