namespace Corvane.Server.Tests;

public sealed class SteadyClockTests : ServerTest
{
    /// <summary>Hours that the machine's clock shows at each start, and those that the server then tells.</summary>
    [Theory]
    [InlineData("set ahead, right, closed for 8 hours and set ahead again", "0 9000 1 9 9010", "0 9000 9000 9008 9010")]
    [InlineData("set back, closed for 8 hours and set right", "10 -90 -82 18 20", "10 10 18 18 20")]
    public void TimeNeverGoesBackAndNoHourCountsTwice(string clock, string shown, string told)
    {
        var (start, latest) = (Clock.Now, DateTimeOffset.MinValue);
        var times = shown
            .Split(' ')
            .Select(hour =>
            {
                Clock.Now = start.AddHours(int.Parse(hour));
                latest = new SteadyClock(Clock, Path.Combine(Folder, "lead"), latest).GetUtcNow();
                return (latest - start).TotalHours;
            });
        Assert.Equal((clock, told), (clock, string.Join(' ', times)));
    }

    [Theory]
    [InlineData("10675199.02:48:05")]
    [InlineData("-1.00:00:00")]
    public void ADamagedLeadIsNone(string lead)
    {
        var file = Path.Combine(Folder, "lead");
        File.WriteAllText(file, lead);
        Assert.Equal(Clock.Now, new SteadyClock(Clock, file, latest: Clock.Now.AddHours(-1)).GetUtcNow());
    }

    [Fact]
    public void TimePassesForARunningServerAsForTheGamesThatAskedItOnce()
    {
        var start = Clock.Now;
        var clock = new SteadyClock(Clock, Path.Combine(Folder, "lead"), latest: start.AddHours(24));
        Assert.Equal(start.AddHours(24), clock.GetUtcNow());
        Clock.Now = start.AddHours(30);
        Assert.Equal(start.AddHours(54), clock.GetUtcNow());
    }
}
