namespace Corvane.Server.Tests.Api;

public sealed class GuildTests : ServerTest
{
    [Fact]
    public void OnlyTheLeaderRunsAGuild()
    {
        var (leader, member, asker, stranger) = (NewPlayer(), NewPlayer(), NewPlayer(), NewPlayer());
        var id = leader.FoundGuild("Seagulls", member);
        leader.Call(new UpdateGuild.Request(id, "", "", null, GuildAccessPolicy.PRIVATE));
        asker.Call(new JoinGuild.Request(id));
        var before = State();

        foreach (var intruder in new[] { member, asker, stranger })
            Assert.All(
                [
                    intruder.Try(new UpdateGuild.Request(id, "Mine", "", 1, GuildAccessPolicy.PUBLIC)),
                    intruder.Try(new UpdateGuildName.Request(id, "Mine")),
                    intruder.Try(new DeleteGuild.Request(id)),
                    intruder.Try(new TransferGuild.Request(id, member.PlayerId)),
                    intruder.Try(new TransferGuild.Request(id, leader.PlayerId)),
                    intruder.Try(new LeaveGuild.Request(id, leader.PlayerId)),
                    intruder.Try(new GetGuildJoinRequests.Request(id)),
                    intruder.Try(new AcceptGuildJoinRequest.Request(id, asker.PlayerId)),
                    intruder.Try(new DeclineGuildJoinRequest.Request(id, asker.PlayerId)),
                ],
                answer => Assert.Equal(403, answer.Status)
            );
        Assert.Equal(403, stranger.Try(new LeaveGuild.Request(id, member.PlayerId)).Status);
        Assert.Equal(404, leader.Try(new AcceptGuildJoinRequest.Request(id, stranger.PlayerId)).Status);
        Assert.Equal(400, leader.Try(new UpdateGuildName.Request(id, new string('x', 65))).Status);
        Assert.Equal(400, leader.Try(new UpdateGuild.Request(id, new string('x', 257), "", null, null)).Status);
        Assert.Equal("PLAYER_NOT_IN_GUILD", leader.Try(new TransferGuild.Request(id, asker.PlayerId)).Message);
        Assert.Equal("CANNOT_REMOVE_THE_LEADER", leader.Try(new LeaveGuild.Request(id, leader.PlayerId)).Message);
        Assert.Equal("PLAYER_HAS_GUILD", member.Try(Founding("Rivals")).Message);
        Assert.Equal("PLAYER_HAS_GUILD", member.Try(new JoinGuild.Request(Search(member, "driftwood")[0].Id)).Message);
        Assert.Equal(before, State());

        string State() =>
            leader.Try(new GetGuildInfo.Request(id)).Text + leader.Try(new GetGuildJoinRequests.Request(id)).Text;
    }

    [Fact]
    public void ARequestSentTwiceActsOnce()
    {
        var (founder, heir) = (NewPlayer(), NewPlayer());
        var id = Twice(founder, Founding("Seagulls", GuildAccessPolicy.PRIVATE, claimedLeader: heir.PlayerId)).GuildId;
        Assert.Equal(id, Assert.Single(Search(heir, "AGUL")).Id);

        Twice(heir, new JoinGuild.Request(id));
        Assert.Single(founder.Call(new GetGuildJoinRequests.Request(id)).JoinRequests);
        Twice(founder, new DeclineGuildJoinRequest.Request(id, heir.PlayerId));
        heir.Call(new JoinGuild.Request(id));
        Assert.True(Twice(founder, new AcceptGuildJoinRequest.Request(id, heir.PlayerId)).Success);
        Assert.Equal(heir.PlayerId, Twice(founder, new TransferGuild.Request(id, heir.PlayerId)).Guild.LeaderId);
        Twice(heir, new LeaveGuild.Request(id, founder.PlayerId));
        Assert.Equal([heir.PlayerId], heir.Call(new GetGuildInfo.Request(id)).Members);

        Twice(heir, new LeaveGuild.Request(id, heir.PlayerId));
        Twice(founder, new DeleteGuild.Request(founder.FoundGuild("Seagulls")));
        Assert.Empty(Search(heir, "Seagulls"));
        Assert.Null(GuildOf(founder));
    }

    [Fact]
    public void JoiningAndAcceptingMindLevelAndRoom()
    {
        Options.RemoteSettings["members_max_quantity"] = "2";
        var (leader, first, second) = (NewPlayer(), NewPlayer(), NewPlayer());
        var id = leader.Call(Founding("Seagulls", GuildAccessPolicy.PRIVATE)).GuildId;
        first.Call(new JoinGuild.Request(id));
        second.Call(new JoinGuild.Request(id));
        leader.Call(new UpdateGuild.Request(id, "", "", 5, null));

        Assert.Equal(409, first.Try(new JoinGuild.Request(id)).Status);
        Assert.Equal(409, leader.Try(new AcceptGuildJoinRequest.Request(id, first.PlayerId)).Status);
        Reach(first, 5);
        Reach(second, 5);
        leader.Call(new AcceptGuildJoinRequest.Request(id, first.PlayerId));
        Assert.Equal(409, leader.Try(new AcceptGuildJoinRequest.Request(id, second.PlayerId)).Status);
        Assert.Equal(409, second.Try(new JoinGuild.Request(id)).Status);

        second.FoundGuild("Elsewhere");
        Assert.Empty(leader.Call(new GetGuildJoinRequests.Request(id)).JoinRequests);
    }

    [Fact]
    public void ADeletedLeadersGuildPassesToTheOldestMember()
    {
        var (leader, older, younger) = (NewPlayer(), NewPlayer(), NewPlayer());
        leader.FoundGuild("Seagulls", older, younger);

        leader.Call(new DeletePlayer.Request());

        var listed = younger.Call(new GetPlayersWithAttributesAndGuild.Request([older.PlayerId], [])).Players[0];
        Assert.Equal(("Seagulls", older.PlayerId), (listed.Guild!.Name, listed.Guild.LeaderId));
    }

    [Fact]
    public void ALeaderWhoMovesToAnotherAccountStillLeadsUnlessThatHasAGuild()
    {
        Options.TrustSocialIds = true;
        var (home, other, mover, member) = (NewPlayer(), NewPlayer(), NewPlayer(), NewPlayer());
        var id = mover.FoundGuild("Seagulls", member);

        Assert.Equal(home.PlayerId, LeaderAfterMoveTo(home));
        other.FoundGuild("Pelicans");
        Assert.Equal(member.PlayerId, LeaderAfterMoveTo(other));
        Assert.Equal("Pelicans", GuildOf(mover)!.Name);

        string LeaderAfterMoveTo(TestDevice owner)
        {
            owner.Call(new ConnectMedia.Request(owner.Id, SocialMediaPlatform.FACEBOOK));
            owner.Call(new RemoveDevice.Request(owner.Id));
            mover.Call(new MigrateAccountWithSocialId.Request(mover.Id, owner.Id, SocialMediaPlatform.FACEBOOK, false));
            mover.Login();
            return mover.Call(new GetGuildInfo.Request(id)).LeaderId;
        }
    }

    [Fact]
    public void APrivateGuildOfResidentsAnswersAfterAMinute()
    {
        var player = NewPlayer();
        Reach(player, 9);
        Assert.Equal(6, Search(player, "").Count(guild => guild.MembersCount == 5));
        player.Call(new JoinGuild.Request(Search(player, "secret")[0].Id));

        Clock.Now += TimeSpan.FromSeconds(59);
        Assert.Null(GuildOf(player));
        Clock.Now += TimeSpan.FromSeconds(1);
        Assert.Equal("Secret Garden", GuildOf(player)!.Name);
    }

    [Fact]
    public void AVisitorLearnsTheHostsGuildAndNothingElseOfIt()
    {
        var (host, visitor) = (NewPlayer(), NewPlayer());
        var id = host.FoundGuild("Seagulls");
        host.Save(new PersistenceItem("GuildPersistence", """{"guild_id":"old","players_id_join_requests":["x"]}"""));

        var shown = visitor.Call(new GetPlayerPersistenceFromRoute.Request(host.PlayerId)).PlayerPersistences;

        Assert.Equal($$"""{"guild_id":"{{id}}"}""", Assert.Single(shown).Value);
    }

    private static CreateGuild.Request Founding(
        string name,
        GuildAccessPolicy policy = GuildAccessPolicy.PUBLIC,
        string claimedLeader = ""
    ) => new(new GuildDTO(name, "", "", claimedLeader, 1, policy));

    private static List<GuildHubDTO> Search(TestDevice device, string filter) =>
        device.Call(new ListGuildsHub.Request(filter, 99, 1, 0, 50)).Guilds;

    private static GuildDTO? GuildOf(TestDevice device) =>
        device.Call(new PlayerIsMemberTo.Request(device.PlayerId)).Guild;

    private static void Reach(TestDevice device, int level) =>
        device.Call(new SyncSaveProgress.Request(null, [], [new() { Name = "current_level", Value = level }], false));
}

internal static class GuildFounding
{
    /// <summary>A public guild that anybody may join, as the members then do. Answers its id.</summary>
    public static string FoundGuild(this TestDevice leader, string name, params TestDevice[] members)
    {
        var id = leader.Call(new CreateGuild.Request(new(name, "", "", "", 1, GuildAccessPolicy.PUBLIC))).GuildId;
        Array.ForEach(members, member => member.Call(new JoinGuild.Request(id)));
        return id;
    }
}
