namespace Solmira.Common.Tutorial.Steps.Screens;

/// <summary>Ends whatever conversation is open.</summary>
internal sealed class CloseDialogTutorialStep : InstantTutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void Execute() => m_screenManager.CloseDialog();
}
