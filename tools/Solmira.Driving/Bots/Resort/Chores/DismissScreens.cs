using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.Shop.DailyRewards;
using Solmira.Resort.Shop.Offers;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Takes what is given, hears out who speaks and closes the rest, until the map is in front or a lesson begins.</summary>
internal sealed class DismissScreens(GameDriver game) : IChore
{
    private const int MOST_MOVES = 60;

    public bool TryDo()
    {
        var moves = 0;
        for (; game.Lesson is null && game.FrontScreen is { } screen; moves++)
        {
            if (moves == MOST_MOVES)
                throw new DriverException($"{screen.GetType().Name} will not close. On the screen:\n{game.See()}");
            if (
                Array.Find(WaysOn(screen), name => ((Target)name).In(game.See()) is { CanBeTapped: true }) is { } button
            )
                game.Tap(((Target)button).In(game.See())!.Point);
            else if (screen is not LootBoxScreen)
                game.Key(Key.Escape);
            game.Wait(0.4);
        }
        return moves > 0;
    }

    private static string[] WaysOn(IUIScreen screen) =>
        screen switch
        {
            DialogScreen => ["DialogScreen/Next", "DialogScreen/OK", "Mini dialog"],
            ActScreen => ["NextClip", "Onward"],
            LootBoxScreen => ["Chest"],
            DailyRewardsScreen => ["Claim", "OK"],
            RetroactiveScreen or LevelUpScreen or ResortLevelUpScreen => ["Ok"],
            SpecialOfferScreen => ["NoThanks"],
            // Its quest is only completed by this button.
            BuyExpiredRewardsScreen => ["BuyExpiredRewardsScreen/Close"],
            OneTimeOfferDeclineScreen => ["LetItGo"],
            _ => [],
        };
}
