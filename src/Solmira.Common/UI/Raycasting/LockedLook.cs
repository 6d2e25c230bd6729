namespace Solmira.Common.UI.Raycasting;

/// <summary>Greys a button while a tutorial keeps the pointer from it.</summary>
internal sealed class LockedLook(ButtonFace face) : Component
{
    // The lock also shuts for a moment between two steps, which must not make the buttons blink.
    private const float PATIENCE_SECONDS = 0.3f;

    [Inject(Optional = true)]
    private readonly IRaycastValidator? m_validator = null;

    private float m_lockedSeconds;

    private bool IsLocked =>
        m_validator?.Validate(Node) == false && Node.FindInParents<FennickGraphicRaycaster>() is not null;

    protected override void OnLateUpdate()
    {
        m_lockedSeconds = IsLocked ? m_lockedSeconds + Time.UnscaledDelta : 0;
        face.LooksDisabled = m_lockedSeconds > PATIENCE_SECONDS;
    }
}
