using Corvane.Server.Storage;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Corvane.Server.Tests.Api;

public sealed class MessageTests : ServerTest
{
    private const string RESIDENT = "00000000-0000-0000-0000-000000000001";

    [Fact]
    public void ALikeArrivesOnceADayWithTheServersDatesAndOnlyItsReceiverCollectsIt()
    {
        var (giver, receiver) = (NewPlayer(), NewPlayer());
        var like = Like(giver, receiver.PlayerId) with
        {
            Expiration = long.MaxValue,
            AvailableDate = DateTime.MaxValue,
        };
        giver.Call(like);
        giver.Call(like);
        var message = Assert.Single(Box(receiver));
        Assert.Equal((Clock.Now, TimeSpan.FromDays(7)), (message.CreationDate, message.Expiration));
        Assert.Equal([new Gift(1, "1", 50)], message.Gifts);

        var collect = new CollectPlayerMessages.Request([message.Id]);
        Assert.Equal(404, giver.Try(collect).Status);
        receiver.Call(collect);
        receiver.Call(collect);
        giver.Call(like);
        Assert.Equal(message.Id, Assert.Single(Box(receiver)).Id);

        Clock.Now += TimeSpan.FromHours(12);
        giver.Call(like with { Expiration = 2, Gifts = null });
        Assert.Equal(2, Box(receiver).Count);
        Clock.Now += TimeSpan.FromHours(2);
        Assert.Single(Box(receiver));
        receiver.Call(new DeletePlayer.Request());
        Assert.Equal(404, giver.Try(like).Status);
    }

    [Fact]
    public void NothingButAnHonestLikeCanBeSent()
    {
        var (giver, receiver) = (NewPlayer(), NewPlayer());
        var like = Like(giver, receiver.PlayerId);
        CreatePlayerMessage.Request[] dishonest =
        [
            Like(giver, giver.PlayerId),
            Like(giver, "nobody"),
            Like(receiver, receiver.PlayerId),
            like with
            {
                Message = "Dear player",
            },
            like with
            {
                Message = like.Message.Replace("Like", "Mail"),
            },
            like with
            {
                Message = like.Message.Replace("avatar_sun", new string('a', 200)),
            },
            like with
            {
                Title = new string('a', 200),
            },
            like with
            {
                ExternalLink = "http://example.test",
            },
            like with
            {
                ImageUrl = "http://example.test",
            },
            like with
            {
                Gifts = [new(1, "1", 51)],
            },
            like with
            {
                Gifts = [new(1, "2", 1)],
            },
            like with
            {
                Gifts = [.. like.Gifts!, .. like.Gifts!],
            },
        ];

        Assert.All(dishonest, request => Assert.InRange(giver.Try(request).Status, 400, 404));
        Assert.Empty(Box(receiver).Concat(Box(giver)));
    }

    [Fact]
    public void AResidentLikesBackOnceSomeMinutesLater()
    {
        var player = NewPlayer();
        player.Call(Like(player, RESIDENT));
        player.Call(Like(player, RESIDENT));
        Assert.Empty(Box(player));
        Clock.Now += TimeSpan.FromMinutes(7);
        Assert.Contains(RESIDENT, Assert.Single(Box(player)).Msg);
        Assert.Equal(1, player.Load().Attributes.Single(item => item.Name == "likes_amount").Value);
    }

    [Fact]
    public void ResidentsWhoAreTurnedOffAreNobodysFriendsThoughTheirAccountsRemain()
    {
        var player = NewPlayer();
        var lookUp = new GetPlayerIds.Request([new(ResidentSocialIds.Of(1), SocialMediaPlatform.FACEBOOK)]);
        Assert.Equal(RESIDENT, Assert.Single(player.Call(lookUp).Identifiers).PlayerId);
        Options.HasResidents = false;
        Assert.Empty(player.Call(lookUp).Identifiers);
    }

    [Fact]
    public void EachLetterReachesAPlayerOnceAndItsPagesAreServed()
    {
        var player = NewPlayer();
        Assert.Empty(Box(player));
        player.Call(new AddAttribute.Request(6, "current_level", 0));
        var letters = Box(player);
        Assert.Equal(4, letters.Count);
        foreach (
            var path in letters.SelectMany(letter => new[] { letter.ExternalLink, letter.ImageURL }).OfType<string>()
        )
            Assert.Equal(200, Stranger().Get(path).Status);
        Assert.Equal(404, Stranger().Get("/news/..%5Chelp").Status);

        player.Call(new CollectPlayerMessages.Request([letters[0].Id]));
        Assert.Equal(4, Box(player).Count);
        player.Call(new ResetPlayer.Request());
        Assert.Equal(letters.Skip(1).Select(letter => letter.Id), Box(player).Select(letter => letter.Id));
        Clock.Now += TimeSpan.FromDays(400);
        Assert.Empty(Box(player));
    }

    [Fact]
    public void WhatAnEarlierBuildNotedAsCollectedIsListedNoMore()
    {
        var player = NewPlayer();
        player.Call(new AddAttribute.Request(6, "current_level", 0));
        var letters = Box(player);
        player.Call(new CollectPlayerMessages.Request([letters[0].Id]));
        Server.Dispose();
        var file = Path.Combine(Options.DataDirectory, "corvane.db");
        using (var earlier = new SqliteConnection($"Data Source={file};Pooling=False"))
            earlier.Execute("PRAGMA user_version = 7");

        using var database = new Database(Options.DataDirectory);
        var listed = database.Transact(tables => tables.Messages.Active(player.PlayerId, Clock.Now));
        Assert.Equal(letters.Skip(1).Select(letter => letter.Id), listed.Select(letter => letter.Id));
    }

    [Fact]
    public void APublishedSnapshotIsForAllToReadAndNobodyToRestore()
    {
        var player = NewPlayer();
        Assert.NotEmpty(player.Call(new GetSnapshotPersistence.Request(1476, "live")).Items);
        Assert.Equal(404, player.Try(new GetSnapshotPersistence.Request(1476, "test")).Status);
        Assert.Equal(404, player.Try(new LoadSnapshot.Request(1476, "live")).Status);
    }

    [Fact]
    public void EveryResidentHasAResortToShow()
    {
        var player = NewPlayer();
        for (var number = 1; number <= 30; number++)
            Assert.Contains(
                player
                    .Call(new GetPlayerPersistenceFromRoute.Request($"{RESIDENT[..^2]}{number:D2}"))
                    .PlayerPersistences,
                item => item.Key == "BuildingsTilemapCellPersistable"
            );
    }

    private static List<Message> Box(TestDevice player) => player.Call(new GetActivePlayerMessages.Request()).Messages;

    private static CreatePlayerMessage.Request Like(TestDevice sender, string receiverId) =>
        new(
            receiverId,
            "A like",
            $$"""{"$type":"Like, Game","SenderId":"{{sender.PlayerId}}","SenderAvatar":"avatar_sun"}""",
            24,
            true,
            "",
            "",
            [new(1, "1", 50)],
            default
        );
}
