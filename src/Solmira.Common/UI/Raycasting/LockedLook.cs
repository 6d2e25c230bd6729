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

    public virtual bool IsLocked =>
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

/// <summary>Greys all that a node shows, for a control without a face of the kit.</summary>
internal sealed class PaleWhileLocked : LockedLook
{
    private readonly List<Part> m_parts = [];

    protected override void Show(bool isLocked)
    {
        if (isLocked && m_parts.Count == 0)
            m_parts.AddRange(Node.FindAll<Visual>(includeInactive: true).Select(static visual => new Part(visual)));
        foreach (var part in m_parts)
            part.Show(isLocked);
        if (!isLocked)
            m_parts.Clear();
    }

    private sealed class Part(Visual visual)
    {
        private static readonly Look s_plain = new();

        private Look? m_look;
        private Look? m_pale;

        private bool IsPale => m_pale is not null && ReferenceEquals(visual.Look, m_pale);

        /// <summary>What is given another look meanwhile turns grey again, and keeps that look afterwards.</summary>
        public void Show(bool isPale)
        {
            if (isPale && !IsPale)
            {
                m_look = visual.Look;
                visual.Look = m_pale = (m_look ?? s_plain) with { Grey = 1, Glare = 0.25f, Tint = Theme.Stone.Light };
            }
            else if (!isPale && IsPale)
                visual.Look = m_look;
        }
    }
}

/// <summary>Hides a mark that invites to a click, on itself or on another node.</summary>
internal class HiddenWhileLocked(Node? target = null) : LockedLook
{
    protected override Node Target => target ?? Node;

    protected override void Show(bool isLocked) => Node.Get<CanvasGroup>().Alpha = isLocked ? 0 : 1;
}

/// <summary>Hides words while a tutorial speaks, even where it lets the pointer through.</summary>
internal sealed class SilentWhileLocked : HiddenWhileLocked
{
    [Inject(Optional = true)]
    private readonly IInputLock? m_lock = null;

    public override bool IsLocked => m_lock is { IsClickBlocked: true };
}
