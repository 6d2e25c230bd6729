namespace Solmira.Common.UI.Screens;

/// <summary>Makes the button on its node close the screen that it lies in, unless it is disabled.</summary>
public sealed class UIScreenCloseButton : Component
{
    private Action? m_callback;

    /// <summary>Runs after the screen has been told to hide.</summary>
    public void SetCallback(Action? callback) => m_callback = callback;

    protected override void OnCreate() => Node.Get<Button>().Clicked += Close;

    private void Close()
    {
        if (!Enabled || Node.FindInParents<IUIScreen>() is not { } screen)
            return;
        screen.Leave();
        m_callback?.Invoke();
    }
}
