namespace Solmira.Driving;

/// <summary>The player's way through conversations, title cards and cinematics. They need a game that is loaded.</summary>
internal static class StoryDriving
{
    /// <summary>What ends a line of each kind.</summary>
    private static readonly string[] s_lineButtons = ["DialogScreen/Next", "DialogScreen/OK", "Mini dialog"];

    extension(GameDriver game)
    {
        public bool IsInConversation => game.Resolve<ScreenManager>().IsShown<DialogScreen>();

        public void ShowConversation(string key, Action? callback = null) =>
            game.Resolve<ScreenManager>()
                .GetScreen<DialogScreen>()
                .Show(game.Resolve<DialogScreenController.Factory>().Create(new(key, callback)));

        public void NextLine()
        {
            game.Until(() => s_lineButtons.Any(button => game.Sees(button)));

            // A hint that any click hides has nothing to click.
            if (game.Find<DialogScreen>().Controller.CanHideWithClick)
                game.Key(Key.Escape);
            else
                game.Tap(s_lineButtons.First(button => game.Sees(button)));
        }

        /// <summary>Moves the story on by one click; false if none of it is being told.</summary>
        public bool FollowStory()
        {
            game.Wait(0.5);
            if (game.Resolve<ScreenManager>().IsShown<ActScreen>())
                game.Tap(game.Sees("NextClip") ? "NextClip" : "Onward");
            else if (game.IsInConversation)
                game.NextLine();
            else
                return false;
            return true;
        }
    }
}
