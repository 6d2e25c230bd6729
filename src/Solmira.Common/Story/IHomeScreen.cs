namespace Solmira.Common.Story;

/// <summary>A screen on which the player rests. The battle mode has one open whenever no fight runs, so the story plays over it.</summary>
internal interface IHomeScreen;

internal static class HomeScreens
{
    extension(ScreenManager screens)
    {
        /// <summary>Whether no screen is open that the player has yet to finish with.</summary>
        public bool IsAtHome => screens.ScreensStack.All(static screen => screen is IHomeScreen);
    }
}
