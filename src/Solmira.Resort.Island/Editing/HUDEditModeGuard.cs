namespace Solmira.Resort.Editing;

/// <summary>Edit mode's screen has no scrim, so meanwhile this part of the HUD takes no click, and may fade.</summary>
internal sealed class HUDEditModeGuard(float? editingAlpha) : Component
{
    private const float FADE_SECONDS = 0.15f;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    private CanvasGroup Group => field ??= Node.GetOrAdd<CanvasGroup>();

    protected override void OnLateUpdate()
    {
        var isEditing = m_worldManager.IsInEditMode;
        if (Group.BlocksPointer != isEditing)
            return;
        Group.BlocksPointer = !isEditing;
        if (editingAlpha is not { } alpha)
            return;
        Group.KillTweens();
        Group.TweenAlpha(isEditing ? alpha : 1, FADE_SECONDS);
    }
}
