namespace Solmira.Common.Story.Conversations;

/// <summary>Hides what the box of a conversation would cover in part, and leave shreds of. A small box covers nothing.</summary>
internal sealed class HiddenDuringTalk : Component
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private CanvasGroup Group => field ??= Node.GetOrAdd<CanvasGroup>();

    private bool IsTalk =>
        m_screenManager.GetLastScreen() is DialogScreen { CurrentDialog.DialogType: DialogType.Dialog };

    protected override void OnLateUpdate() => Group.Alpha = IsTalk ? 0 : 1;
}
