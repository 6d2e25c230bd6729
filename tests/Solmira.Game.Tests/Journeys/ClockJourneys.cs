using Solmira.Driving.Monkeying;

namespace Solmira.Game.Tests.Journeys;

public sealed class ClockJourneys
{
    [Theory]
    [InlineData(-1)]
    [InlineData(3653)]
    public void AClockThatIsSetWrongAndThenRightLosesNothingAndHoldsNothingUp(int days)
    {
        using var game = GameDriver.InResort();
        game.Give("soft_currency", 321);
        var estate = Estate.Of(game);

        foreach (var change in (int[])[days, -days])
        {
            game.StartJobs("mint");
            game.RestartWithClockSet(TimeSpan.FromDays(change));
            game.Load();
            game.EnterResort();
            Assert.Null(Estate.Of(game).ChangeSince(estate, []));

            game.LetWork(30);
            Assert.Equal(["mint"], game.ShelvesOf("greenhouse"));
            game.OpenFactory("greenhouse");
            game.CollectShelves();
            game.CloseFactory();
            game.Saver.TrySaveLocalAndServer(); // A game does so every minute.
            game.Wait(1);
        }

        // Closed for an hour.
        game.StartJobs("mint");
        game.RestartWithClockSet(TimeSpan.FromHours(1));
        game.Load();
        game.EnterResort();
        Assert.Equal(["mint"], game.ShelvesOf("greenhouse"));
    }
}
