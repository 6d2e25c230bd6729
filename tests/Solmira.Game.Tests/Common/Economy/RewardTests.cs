using Solmira.Campaign.Battle.Progress;

namespace Solmira.Game.Tests.Common.Economy;

public sealed class RewardTests : IDisposable
{
    private static readonly RewardClaimerInfo s_info = new(default, ActionType.Other, AnalyticsOrigin.None);

    private readonly GameDriver m_game = GameDriver.Loaded();
    private readonly List<Reward> m_claimed = [];

    public RewardTests() =>
        m_game.Resolve<SignalBus>().Subscribe<RewardClaimedSignal>(signal => m_claimed.Add(signal.Reward));

    private IRewardService Service => m_game.Resolve<IRewardService>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void RewardsAreReadAsTheKindsThatTheyName()
    {
        var rewards = m_game
            .Resolve<IJsonNetConverter>()
            .Deserialize<List<Reward>>(
                """
                [
                  { "$type": "ShopItemReward", "p1": 7, "p2": "3" },
                  { "$type": "ProfileAvatarReward", "key": "level_4", "p1": "fox" }
                ]
                """
            )!;

        Assert.Equal(["shop_item_reward", "avatar"], rewards.Select(reward => reward.RewardType));
        Assert.True(rewards[0] is ShopItemReward { ShopItemId: 7, Level: 3 });
        Assert.Equal(("level_4", "fox"), (rewards[1].Key, ((ProfileAvatarReward)rewards[1]).Key));
    }

    [Fact]
    public void UnlocksAreAnnouncedInOrderAndOutliveARestart()
    {
        Reward[] rewards =
        [
            new CharacterReward { CharacterKey = "oru" },
            new PlayerSkillReward { PlayerSkillKey = "frost" },
        ];
        Assert.True(Service.CanClaim(rewards));

        Service.Claim(rewards, s_info);
        Assert.Equal(rewards, m_claimed);
        m_game.Restart();
        m_game.Load();

        Assert.All(rewards, reward => Assert.False(Service.CanClaim(reward)));
    }

    [Fact]
    public void AListOfHeroesPassesOverThoseOwned()
    {
        m_game.Resolve<CharacterPersistence>().AddUnlockedCharacter("pemba");
        CharacterReward[] rewards =
        [
            .. new[] { "oru", "pemba", "skulk" }.Select(key => new CharacterReward { CharacterKey = key }),
        ];

        m_game.Resolve<CharacterRewardCollectionClaimer.Factory>().Create(rewards).Claim();

        Assert.Equal([rewards[0], rewards[2]], m_claimed);
    }

    [Fact]
    public void AKindWithoutAClaimerStopsTheList()
    {
        Reward[] rewards = [new CharacterReward { CharacterKey = "oru" }, new RateMeReward(), new CharacterReward()];

        var error = Assert.Throws<KeyNotFoundException>(() => Service.Claim(rewards, s_info));

        Assert.Contains(nameof(RateMeReward), error.Message);
        Assert.Equal([rewards[0]], m_claimed);
    }
}
