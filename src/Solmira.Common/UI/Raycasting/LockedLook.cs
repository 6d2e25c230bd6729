namespace Solmira.Common.UI.Raycasting;

/// <summary>Changes the look of a node while a tutorial keeps the pointer from it.</summary>
internal abstract class LockedLook : Component
{
    // The lock also shuts for a moment between two steps, which must not make anything blink.
    private const float PATIENCE_SECONDS = 0.3f;

    [Inject(Optional = true)]
    private readonly IRaycastValidator? m_validator = null;

    private float m_lockedSeconds;

    /// <summary>What the player would click.</summary>
    protected virtual Node Target => Node;

    public bool IsLocked =>
        m_validator?.Validate(Target) == false && Target.FindInParents<FennickGraphicRaycaster>() is not null;

    protected abstract void Show(bool isLocked);

    protected override void OnLateUpdate()
    {
        m_lockedSeconds = IsLocked ? m_lockedSeconds + Time.UnscaledDelta : 0;
        Show(isLocked: m_lockedSeconds > PATIENCE_SECONDS);
    }
}

/// <summary>Greys a button.</summary>
internal sealed class GreyWhileLocked(ButtonFace face) : LockedLook
{
    protected override void Show(bool isLocked) => face.LooksDisabled = isLocked;
}

/// <summary>Hides a mark that invites to a click, on itself or on another node.</summary>
internal sealed class HiddenWhileLocked(Node? target = null) : LockedLook
{
    protected override Node Target => target ?? Node;

    protected override void Show(bool isLocked) => Node.Get<CanvasGroup>().Alpha = isLocked ? 0 : 1;
}
