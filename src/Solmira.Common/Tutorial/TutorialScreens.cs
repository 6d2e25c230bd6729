namespace Solmira.Common.Tutorial;

/// <summary>How tutorials find screens: by key, the name of their node up to the word "Screen".</summary>
internal static class TutorialScreens
{
    public const string DIALOG = "Dialog";

    extension(ScreenManager screens)
    {
        public IUIScreen? FindOpen(string screenKey) =>
            screens.ScreensStack.FirstOrDefault(screen => screen.Key == screenKey);

        /// <summary>Shown, and not on its way out.</summary>
        public bool IsStaying(string screenKey) => screens.FindOpen(screenKey) is { IsClosing: false };

        public void CloseDialog() => screens.FindOpen(DIALOG)?.Hide();
    }
}
