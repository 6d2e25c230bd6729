using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.UI;

namespace Solmira.Resort.Friends.Profile;

/// <summary>A framed portrait on the studio's wall.</summary>
internal sealed class AvatarView : Component
{
    private static readonly Color s_lockedColor = Color.Hex(0xB4AED0);

    internal required Button m_selectButton;
    internal required Image m_avatarImage;
    internal required Node m_border;
    internal required Node m_disabledOverlay;
    internal required Node m_newAvatarTag;
    internal required Node m_checkmark;
    internal required Node m_timerBar;
    internal required Label m_timerText;

    [Inject]
    private readonly ProfileAvatarPersistence m_persistence = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    private Action<AvatarView, Sprite?>? m_onCardSelected;
    private bool m_isSelected;

    public ProfileAvatarData Data { get; private set; } = null!;

    /// <summary>The running event during which an avatar that the player lacks is on sale.</summary>
    public IEvent? Event { get; private set; }

    public static Node Template()
    {
        var frame = Kit.Stack(
            Kit.Picture("resort/places/profile/frame"),
            Kit.Highlight().Fill(new Edges(-4, 18, -4, -2)).Tinted(Theme.Reward.Base).Out(out var border),
            Kit.Framed(Kit.Icon(out var image, 144)).Pinned(Anchor.Center, 0, -8),
            Kit.Icon("lock", 58).Pinned(Anchor.BottomRight, -24, 34).Out(out var locked),
            Kit.Icon("check", 68).Pinned(Anchor.BottomRight, -24, 34).Out(out var check),
            ResortKit.NewTag().Pinned(Anchor.TopLeft, 44, -36).Out(out var tag),
            Kit.Tag(out var time).Named("Timer").Pinned(Anchor.Bottom, -22, 14).Out(out var timer)
        );
        return Kit.Tappable(out var button, frame)
            .With(
                new AvatarView
                {
                    m_selectButton = button,
                    m_avatarImage = image,
                    m_border = border,
                    m_disabledOverlay = locked,
                    m_newAvatarTag = tag,
                    m_checkmark = check,
                    m_timerBar = timer,
                    m_timerText = time,
                }
            );
    }

    public void Setup(
        ProfileAvatarData row,
        bool isNew,
        bool isSelected,
        bool playerHas,
        IEvent? currentEvent,
        Action<AvatarView, Sprite?> onCardSelected
    )
    {
        (Data, Event, m_onCardSelected) = (row, playerHas ? null : currentEvent, onCardSelected);
        Node.Named(row.Key);
        m_avatarImage.Sprite = m_assetService.GetAvatarSprite(row.Key);
        m_newAvatarTag.SetActive(isNew);
        m_checkmark.SetActive(row.Key == m_persistence.GetPlayerAvatarKey());
        m_timerBar.SetActive(Event is not null);
        SetLocked(!playerHas);
        Deselect();
        if (isSelected)
            OnSelected();
    }

    public void OnSelected()
    {
        if (m_isSelected)
            return;
        m_isSelected = true;
        m_border.SetActive(true);
        m_newAvatarTag.SetActive(false);
        if (m_persistence.PlayerHasTheAvatar(Data.Key))
            m_persistence.AddViewedProfile(Data.Key);
        m_onCardSelected?.Invoke(this, m_avatarImage.Sprite);
    }

    public void Deselect()
    {
        m_isSelected = false;
        m_border.SetActive(false);
    }

    public void SetLocked(bool locked)
    {
        m_avatarImage.Color = locked ? s_lockedColor : Color.White;
        m_disabledOverlay.SetActive(locked);
    }

    public void OnUseClicked() => m_checkmark.SetActive(true);

    public void UnmarkAsUsing() => m_checkmark.SetActive(false);

    protected override void OnCreate() => m_selectButton.Clicked += OnSelected;

    protected override void OnUpdate()
    {
        if (Event is null)
            return;
        var left = Event.DateRange.End - m_timeManager.UtcNow;
        if (left > TimeSpan.Zero)
        {
            m_timerText.Text = left.FormatTimeWithZeros();
            return;
        }
        Event = null;
        m_timerBar.SetActive(false);
    }
}
