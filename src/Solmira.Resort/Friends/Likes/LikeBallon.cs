using Solmira.Common.Core.Audio;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.Friends.Messages;
using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.Friends.Likes;

/// <summary>A like that floats over the resort with its sender's face, and a gift for whoever pops it.</summary>
internal sealed class LikeBallon : Component
{
    private const string POP_SOUND = "play_like_balloon_pop";

    internal required Button m_button;
    internal required Image m_avatar;

    [Inject]
    private readonly MessageManager m_messageManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly Factory m_factory = null!;

    /// <summary>Null while it is a spare.</summary>
    private CustomMessage? m_message;

    public static Node Template()
    {
        var picture = Kit.Stack(
                Kit.Picture("resort/balloons/like"),
                Kit.Avatar(out var avatar, 84).Pinned(Anchor.Top, 0, -78)
            )
            .Named("Like");
        return Balloon
            .Holding(
                out _,
                Kit.Stack(Kit.Tappable(out var button, picture).Drifting(0, 12, Rng.Range(1.6f, 2.4f))),
                order: 1
            )
            .With(new LikeBallon { m_button = button, m_avatar = avatar });
    }

    public void SetBallon(CustomMessage message)
    {
        m_message = message;
        m_avatar.Sprite = m_assetService.GetAvatarSprite((message.Content as Like)?.SenderAvatar ?? "");
        m_button.Interactable = true;
        Node.SetActive(!m_screenManager.GetScreen<DragObjectScreen>().IsShown());
    }

    public void CollectBallon()
    {
        if (m_message is not { } message)
            return;
        m_button.Interactable = false;
        m_messageManager.CollectMessage(message, () => OnCollected(message), () => m_button.Interactable = true);
    }

    public void PopBallonSound() => m_audioManager.PostEvent(POP_SOUND, m_audioManager.Node);

    protected override void OnCreate()
    {
        m_button.Clicked += CollectBallon;
        Listen<OnEnterEditModeSignal>(() => Node.SetActive(false));
        Listen<OnScreenAfterHideSignal>(signal =>
        {
            if (signal.Screen is DragObjectScreen)
                Node.SetActive(m_message is not null);
        });
    }

    private void OnCollected(CustomMessage message)
    {
        m_message = null;
        Node.SetActive(false);
        PopBallonSound();
        m_factory.Release(this);
        m_messageManager.GrantGifts(message.GiftRewards(m_itemManager), m_button.Node.Position);
        m_signalBus.Fire(new OnMessageInfoSignal(MessageInfoActionType.LikeCollected, message));
        ((LikeManager)m_messageManager.GetHandler<Like>()!).CollectLike(message);
    }

    /// <summary>Uses popped balloons again.</summary>
    public sealed class Factory : TavishFactory<Vector2, LikeBallon>
    {
        private readonly Queue<LikeBallon> m_unusedBallons = [];

        public void Release(LikeBallon ballon) => m_unusedBallons.Enqueue(ballon);

        protected override LikeBallon OnCreate(Vector2 position)
        {
            var ballon = m_unusedBallons.TryDequeue(out var spare)
                ? spare
                : Container.Instantiate<LikeBallon>(Template());
            ballon.Node.Position = position;
            return ballon;
        }
    }
}
