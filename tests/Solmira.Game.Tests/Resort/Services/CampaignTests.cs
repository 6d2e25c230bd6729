using Solmira.Common.Platform.Engagement;
using Solmira.Common.Services.Analytics;
using Solmira.Resort.Services.Campaigns;

namespace Solmira.Game.Tests.Resort.Services;

public sealed class CampaignTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    private EngageManager Campaigns => m_game.Resolve<EngageManager>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ACampaignIsAskedForByLevelAndGroupAndGrantsItsRewards()
    {
        AnalyticsExtensions.GameDataAB = "b";
        Assert.Equal(
            [
                new("clientVersion", BuildInfo.Version),
                new("userLevel", 1),
                new("userXP", 0),
                new("gameDataABGroup", "b"),
            ],
            Campaigns.GetRequestCampaignEngagement().Parameters
        );
        var before = (m_game.ResortCoins, m_game.Amount("mint"));

        Campaigns.DoRequestCampaignEngagement();
        m_game.Wait(0.5);
        Assert.Equal((before.ResortCoins + 250, before.Item2 + 5), (m_game.ResortCoins, m_game.Amount("mint")));

        m_game.Resolve<LocalEngagementService>().File = "none";
        Campaigns.DoRequestCampaignEngagement();
        m_game.Wait(0.5);
        Assert.Equal(before.ResortCoins + 250, m_game.ResortCoins);
    }

    [Fact]
    public void ABrokenElementIsReportedAndTheOthersAreGranted()
    {
        m_game.ToleratesErrors = true;
        foreach (
            var (element, isReward) in new[]
            {
                ("""{"type":"LOOT_BOX","p1":1,"quantity":7}""", true),
                ("""{"type":"3","p1":1,"quantity":7}""", true),
                ("""{"type":"ItemReward","p1":1,"quantity":7}""", true),
                ("""{"type":"item","p1":1,"quantity":7}""", false),
                ("""{"type":"CURRENCY"}""", false),
                ("""{"type":"System.IO.FileInfo","OriginalPath":"x"}""", false),
                ("""{"type":"Item","p1":1}""", false),
                ("""{"type":"ITEM","p1":"many"}""", false),
                ("""{"type":"CHARACTER","p1":"fenna"}""", false),
                ("""{"type":{}}""", false),
                ("7", false),
            }
        )
        {
            var (coins, errors) = (m_game.ResortCoins, m_game.Errors.Count);
            Campaigns.OnRequestCampaignEngagement(
                new Dictionary<string, object>
                {
                    ["parameters"] = new Dictionary<string, object>
                    {
                        ["campaign_reward_json"] = $$"""[{{element}},{"type":"ITEM","p1":1,"quantity":100}]""",
                    },
                }
            );
            Assert.Equal(
                (element, coins + (isReward ? 107 : 100), errors + (isReward ? 0 : 1)),
                (element, m_game.ResortCoins, m_game.Errors.Count)
            );
        }
    }
}
