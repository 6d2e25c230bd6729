namespace Solmira.Resort.Hud.Battle;

/// <summary>Brings the battle button back when its screen closes. The city itself ends with its scene.</summary>
internal sealed class ChangeSceneManager : Component
{
    internal required AutoChessOpenButton m_autoChessOpenButton;

    protected override void OnCreate() => Listen<OnScreenAfterHideSignal>(OnScreenAfterHide);

    private void OnScreenAfterHide(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen is AutoChessScreen)
            m_autoChessOpenButton.Node.SetActive(true);
    }
}
