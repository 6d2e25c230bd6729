using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post.Screens;

namespace Solmira.Game.Tests.Resort.Trade;

public sealed class SmallTalkTests
{
    [Fact]
    public void NobodyRepeatsTheVisitorBeforeAndEachKeepsToTheirLine()
    {
        var talk = new SmallTalk();
        var visitors = Enumerable.Range(0, 4).Select(NewDeal).ToList();
        List<string> lines = ["one", "two", "three"];

        var heard = visitors.ConvertAll(visitor => talk.Choose(visitor, lines));

        Assert.Equal(lines.Count, heard.Take(3).Distinct().Count());
        Assert.Equal(heard[0], heard[3]);
        Assert.Equal(heard, visitors.ConvertAll(visitor => talk.Choose(visitor, lines)));
        Assert.Empty(talk.Choose(NewDeal(0), []));
    }

    private static TradeDeal NewDeal(int visitor) => new(visitor, [], [], 0, default, -1, 0, 0, false);
}
