using System.Diagnostics.CodeAnalysis;

namespace Solmira.Common.Story.Conversations;

/// <summary>A character's portrait in a conversation: a rig that plays an expression, or a still picture. It is dimmed while another speaks.</summary>
internal sealed class ActorDialogView : Component
{
    public const string DEFAULT_EXPRESSION = "idle";
    public const string EXCLAMATION_EXPRESSION = "exclamation";

    private const float FADE_SECONDS = 0.5f;

    // No colours: the portrait's look reads green as brightness.
    private static readonly Color s_listening = new(1, 0, 1, 1);
    private static readonly Color s_pictureListening = new(0, 0, 1, 1);

    internal Skeleton? m_actorSkeletonGraphic;
    internal Image? m_picture;

    private TrackEntry? m_trackEntry;

    [MemberNotNullWhen(true, nameof(m_actorSkeletonGraphic))]
    public bool HasSkeleton => m_actorSkeletonGraphic is not null;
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

    public static Node Template(Sprite sprite)
    {
        var node = Kit.Picture(out var picture).Named(sprite.Name).Fill();
        (picture.Sprite, picture.Look) = (sprite, new Look { ColorCode = ColorCode.GreenIsBrightness });
        return node.With(new ActorDialogView { m_picture = picture });
    }

    public void SetupActorAnimation(bool isSpeaking)
    {
        m_actorSkeletonGraphic?.Color = isSpeaking ? Color.White : s_listening;
        m_picture?.Color = isSpeaking ? Color.White : s_pictureListening;
    }

    public void Animate(string actorExpression)
    {
        if (!HasSkeleton)
            return;
        Expression = actorExpression;
        if (m_actorSkeletonGraphic.Rig?.FindClip(Expression) is null)
        {
            Log.Warning($"[ActorDialogView][Animate] Expression {Expression} not find");
            Expression = DEFAULT_EXPRESSION;
        }
        m_trackEntry = m_actorSkeletonGraphic.Play(Expression, loop: true);
    }

    /// <summary>A still picture does not fade, and never calls back.</summary>
    public void FadeOutSkeleton(Action? onCompleteCallback = null) =>
        m_actorSkeletonGraphic?.TweenAlpha(0, FADE_SECONDS).From(1).Unscaled().OnComplete(onCompleteCallback);

    /// <summary>Makes the portrait of an actor's key under a parent; nothing for an actor who has none.</summary>
    public sealed class Factory(AssetService assetService, TavishInstantiator instantiator)
    {
        public ActorDialogView? Create(Node parent, string actorKey) =>
            assetService.GetActorDialogAvatar(actorKey) is { } template
                ? instantiator.Instantiate<ActorDialogView>(template(), parent)
                : null;
    }
}
