namespace Solmira.Common.Story.Conversations;

/// <summary>A place for a character's living portrait, which stays as long as the character does.</summary>
internal sealed class DialogScreenAvatar : Component
{
    [Inject]
    private readonly ActorDialogView.Factory m_factory = null!;

    private string m_actorExpression = ActorDialogView.DEFAULT_EXPRESSION;

    public string ActorKey { get; private set; } = "";
    public ActorDialogView? ActorDialogView { get; private set; }

    public void SetAvatar(string actorKey, bool isSpeaking, string actorExpression)
    {
        m_actorExpression = actorExpression;
        if (actorKey != ActorKey)
        {
            ActorDialogView?.Node.Destroy();
            ActorDialogView = m_factory.Create(Node, actorKey);
        }
        ActorKey = actorKey;
        ActorDialogView?.SetupActorAnimation(isSpeaking);
        if (Node.IsActive)
            ActorDialogView?.Animate(m_actorExpression);
    }

    protected override void OnEnable() => ActorDialogView?.Animate(m_actorExpression);

    protected override void OnDisable() => ActorKey = "";
}

/// <summary>The speaker's head in a mini dialog.</summary>
internal sealed class MinidialogScreenAvatar : Component
{
    [Inject]
    private readonly AssetService m_assetService = null!;

    internal required Image m_avatarIcon;

    public void SetAvatar(string actorKey) => m_avatarIcon.Sprite = m_assetService.GetCharacterImage(actorKey);
}
