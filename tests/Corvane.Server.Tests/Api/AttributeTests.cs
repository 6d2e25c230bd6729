namespace Corvane.Server.Tests.Api;

public sealed class AttributeTests : ServerTest
{
    [Fact]
    public void TimedAttributesExpireAndKeepTheirExpiryWhenIncremented()
    {
        var device = NewPlayer();
        device.Call(new AddAttribute.Request(1, "boost/x", TimedToLive: 60));
        device.Call(new AddAttribute.Request(5, "level", TimedToLive: 0));

        var raised = device.Call(new IncrementAttributeItems.Request(new() { ["boost/x"] = 2, ["absent"] = 1 }, false));
        Assert.Equal(3, Assert.Single(raised.Attributes).Value);
        Assert.True(device.Call(new HasTimedAttribute.Request(false, "boost/x")).HasTimedAttribute);

        Clock.Now = Clock.Now.AddSeconds(60);
        Assert.False(device.Call(new HasTimedAttribute.Request(false, "boost/x")).HasTimedAttribute);
        Assert.Equal("level", Assert.Single(device.Call(new GetAttributesByPlayer.Request(null)).Attributes).Name);
    }

    [Fact]
    public void AResentLikeOrReportCountsOnce()
    {
        var (giver, friend) = (NewPlayer(), NewPlayer());
        var like = new IncrementOtherPlayerAttribute.Request(friend.PlayerId, "likes_amount", 1, true);
        giver.Call(like);
        Assert.Equal(1, giver.Call(like).Attributes!.Value);
        Clock.Now = Clock.Now.AddDays(1);
        Assert.Equal(2, giver.Call(like).Attributes!.Value);

        var report = new ReportNickname.Request(friend.PlayerId);
        giver.Call(report);
        Assert.Equal(1, giver.Call(report).ReportCount);
        Assert.Equal(2, NewPlayer().Call(report).ReportCount);
    }
}
