using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Friends.Likes;
using Solmira.Resort.Friends.Messages;
using Solmira.Resort.Friends.Statistics;

namespace Solmira.Game.Tests.Resort.Friends;

public sealed class LikeTests
{
    private const string ALREADY_LIKED = "You have liked this resort today";
    private const string NO_MORE_LIKES = "You have no more likes to give until tomorrow";

    [Fact]
    public void ALikeIsGivenOnceADayRewardsItsSenderOnceAndFloatsOverItsReceiver()
    {
        using var host = GameDriver.InResort();
        host.SaveOnServer();
        var hostId = host.PlayerId;
        using var guest = GameDriver.InResort(new() { Server = new Uri(host.Server.Address) });
        guest.Resolve<ProfileAvatarPersistence>().SetPlayerAvatar(new() { ID = 3, Key = "avatar_parrot" });
        guest.SaveOnServer();
        var purse = Purse(guest);

        guest.VisitPlayer(hostId);
        Assert.True(CanLike(guest));
        guest.LikeResort();
        Assert.Equal(1, Likes(guest));
        AssertRefused(guest, ALREADY_LIKED);
        guest.GoHome();
        Assert.Contains(
            Purse(guest),
            new[] { purse with { Coins = purse.Coins + 80 }, purse with { Gems = purse.Gems + 1 } }
        );
        purse = Purse(guest);
        guest.SaveOnServer();
        Assert.Contains(hostId, host.Server.ReadSave(guest.PlayerId)["StatisticsPersistence"]);

        guest.RestartInResort();
        Assert.Equal(purse, Purse(guest));
        guest.VisitPlayer(VisitDriving.ResidentId(1));
        AssertRefused(guest, NO_MORE_LIKES);
        guest.GoHome();
        guest.VisitPlayer(hostId);
        AssertRefused(guest, ALREADY_LIKED);
        guest.Quit();
        host.Sleep(TimeSpan.FromHours(23.9));
        guest.RestartInResort();
        guest.VisitPlayer(hostId);
        Assert.Equal((true, 1), (CanLike(guest), Likes(guest)));
        guest.Quit();

        purse = Purse(host);
        host.FetchMessages();
        var balloon = Assert.Single(host.LikeBalloons);
        Assert.EndsWith("avatar_parrot", balloon.m_avatar.Sprite!.Name);
        host.Lift(host.ViewOf("bungalow"));
        Assert.Empty(host.LikeBalloons);
        host.Key(Key.Escape);
        host.Until(() => host.LikeBalloons.Count == 1);
        host.RestartInResort();
        host.Wait(0.5);
        host.Pop(Assert.Single(host.LikeBalloons));
        AssertGift(purse, host);
        host.RestartInResort();
        host.Wait(0.5);
        Assert.Equal((0, 1), (host.LikeBalloons.Count, Likes(host)));
    }

    // With the second seed, late balloons find no place on the circle.
    [Theory]
    [InlineData(1)]
    [InlineData(303)]
    public void OfTenLikesEightFloatOverTheFirstLandAndTheRestFollow(int seed)
    {
        using var game = GameDriver.InResort(new() { Seed = seed });
        for (var number = 1; number <= 10; number++)
            ((LikeManager)game.Resolve<MessageManager>().GetHandler<Like>()!).SendLike(VisitDriving.ResidentId(number));
        game.Wait(1);
        game.Sleep(TimeSpan.FromMinutes(8));
        game.FetchMessages();
        game.FetchMessages();
        Assert.Equal((8, 10), (game.LikeBalloons.Count, Likes(game)));
        Assert.All(game.LikeBalloons, balloon => Assert.True(game.Land.IsUnlocked(balloon.Node.Position)));

        for (var left = 10; left > 0; left--)
        {
            Assert.Equal(Math.Min(left, 8), game.LikeBalloons.Count);
            game.LookAt(game.LikeBalloons[0].Node.Position);
            game.Wait(0.5);
            game.Pop(game.LikeBalloons.First(balloon => game.Sees(balloon.m_button)));
        }
        Assert.Empty(game.LikeBalloons);
    }

    [Fact]
    public void TheShowplaceTakesTheDaysLikeAndAResidentReturnsOne()
    {
        using var game = GameDriver.InResort();
        var before = Purse(game);
        game.VisitShowplace();
        var (requests, likes) = (game.RequestsTo(""), Likes(game));
        game.LikeResort();
        game.Until("Your like is on its way!", timeout: 1);
        AssertRefused(game, ALREADY_LIKED);
        Assert.Equal((requests, true, likes + 1), (game.RequestsTo(""), likes > 100, Likes(game)));
        game.GoHome();
        Assert.NotEqual(before, Purse(game));
        game.VisitPlayer(VisitDriving.ResidentId(1));
        AssertRefused(game, NO_MORE_LIKES);
        game.GoHome();

        game.RestartInResort(away: TimeSpan.FromDays(1));
        game.VisitShowplace();
        Assert.Equal((true, likes + 1), (CanLike(game), Likes(game)));
        game.GoHome();

        game.OpenFriends();
        game.LogIn();
        game.PassWelcome();
        var card = game.FriendCards.Single(card => card.m_name.Text == "Old Barnaby");
        game.ChangeCity(() => game.Tap(card.VisitFriendButton));
        game.Until("Old Barnaby");
        game.LikeResort();
        game.GoHome();
        Assert.Empty(game.LikeBalloons);

        game.FramesPerSecond = 10;
        game.Sleep(TimeSpan.FromMinutes(7));
        game.Until(() => game.LikeBalloons.Count == 1, timeout: 310);
        Assert.EndsWith("avatar_captain", game.LikeBalloons[0].m_avatar.Sprite!.Name);
        var purse = Purse(game);
        game.Pop(game.LikeBalloons[0]);
        AssertGift(purse, game);
        Assert.Equal((0, 1), (game.LikeBalloons.Count, Likes(game)));
    }

    [Fact]
    public void TheThanksForALikeAreSavedTogetherWithTheNoteThatTheyArePaid()
    {
        using var game = GameDriver.InResort();
        var purse = Purse(game);
        game.VisitPlayer(VisitDriving.ResidentId(1));
        game.LikeResort();
        game.GoHome();
        Assert.NotEqual(purse, Purse(game));
        Assert.Matches(@"\+(80 Coins|1 Gem)\b", $"{game.See()}");

        game.Saver.LockSave(); // As if it were killed here.
        game.RestartInResort();
        Assert.NotEqual(purse, Purse(game));
    }

    [Fact]
    public void ABalloonThatIsPoppedAsTheSceneEndsComesBackAndPaysOnce()
    {
        using var game = GameDriver.InResort();
        ((LikeManager)game.Resolve<MessageManager>().GetHandler<Like>()!).SendLike(VisitDriving.ResidentId(1));
        game.Wait(1);
        game.Sleep(TimeSpan.FromMinutes(8));
        game.FetchMessages();
        var (purse, balloon) = (Purse(game), Assert.Single(game.LikeBalloons));

        game.ChangeCity(() =>
        {
            game.Visits.LoadGameAsFriendMode(VisitDriving.ResidentId(1));
            balloon.CollectBallon();
            // However quick the server is, its answer finds the manager gone.
            game.Resolve<MessageManager>().Dispose();
        });
        game.GoHome();
        game.Pop(Assert.Single(game.LikeBalloons));
        game.VisitShowplace();
        game.GoHome();

        AssertGift(purse, game);
        Assert.Empty(game.LikeBalloons);

        // The game's clock may run ahead of the backend's, which then still lists the like.
        var (clock, likes) = (game.Resolve<ITimeManager>(), Likes(game));
        clock.AddTimeOffset((float)TimeSpan.FromDays(2).TotalSeconds);
        game.FetchMessages();
        clock.ResetTimeOffset();
        game.FetchMessages();
        Assert.Equal((0, likes), (game.LikeBalloons.Count, Likes(game)));
    }

    [Fact]
    public void ALikeCountsThoughItsSenderLeavesAtOnce()
    {
        using var game = GameDriver.InResort();
        var (resident, purse) = (VisitDriving.ResidentId(3), Purse(game));
        game.VisitPlayer(resident);
        ((LikeManager)game.Resolve<MessageManager>().GetHandler<Like>()!).SendLike("");
        game.GoHome();
        Assert.Equal([resident], game.Resolve<StatisticsManager>().PlayerIdsLiked);
        Assert.NotEqual(purse, Purse(game));
    }

    [Fact]
    public void ALikeThatDoesNotGetThroughCanBeTriedAgain()
    {
        using var server = new OwnServer();
        using var game = GameDriver.InResort(server.Launch);
        var host = VisitDriving.ResidentId(1);
        game.VisitPlayer(host);
        game.ToleratesErrors = true;
        server.Stop();
        game.Tap("FriendInfo/Like");
        game.Until("Your like did not get through");

        server.Start();
        game.LikeResort();
        Assert.Equal([host], game.Resolve<StatisticsManager>().PlayerIdsLiked);
    }

    [Fact]
    public void WithoutTheRewardTableALikeTravelsEmptyHanded()
    {
        using var server = new OwnServer();
        server.RemoveTable("friend like rewards");
        using var host = GameDriver.InResort(server.Launch);
        using var guest = GameDriver.InResort(server.Launch);
        var purse = Purse(guest);
        guest.VisitPlayer(host.PlayerId);
        guest.LikeResort();
        guest.GoHome();
        host.FetchMessages();
        host.Pop(Assert.Single(host.LikeBalloons));
        Assert.Equal((purse, purse, 0), (Purse(guest), Purse(host), host.LikeBalloons.Count));
    }

    private static (int Coins, int Gems, int Planks) Purse(GameDriver game) =>
        (game.ResortCoins, game.Gems, game.Amount("planks"));

    private static void AssertGift((int Coins, int Gems, int Planks) before, GameDriver game) =>
        Assert.Contains(
            Purse(game),
            new[] { before with { Coins = before.Coins + 50 }, before with { Planks = before.Planks + 1 } }
        );

    private static int Likes(GameDriver game) =>
        game.Resolve<StatisticsManager>().GetStatisticsByType(StatisticType.LIKES_AMOUNT);

    private static void AssertRefused(GameDriver game, string reason)
    {
        game.LikeResort();
        game.Until(reason, timeout: 1);
    }

    private static bool CanLike(GameDriver game)
    {
        var statistics = game.Resolve<StatisticsManager>();
        statistics.SetRemainingLikesAmount();
        return statistics.CanLike();
    }
}
