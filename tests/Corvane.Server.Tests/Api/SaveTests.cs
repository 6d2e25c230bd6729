using System.Diagnostics;

namespace Corvane.Server.Tests.Api;

public sealed class SaveTests : ServerTest
{
    private const string OUTDATED = "IS_LOCAL_PERCISTENCE_OUTDATED";

    [Fact]
    public void LoginsOfOneDeviceFindOnePlayerWhateverIdTheyCarry()
    {
        var device = Stranger();
        device.PlayerId = "left-from-an-earlier-login";
        var players = Enumerable.Range(0, 4).AsParallel().Select(_ => device.Login()).ToList();

        var player = Assert.Single(players.Distinct());
        Assert.True(player.IsFTUE);
        Assert.Equal(default, player.LastSaveGame);
        Assert.NotEqual(player.PlayerId, NewPlayer().PlayerId);
    }

    [Fact]
    public void SavesMergeByKeyAndCanBeRepeated()
    {
        var device = NewPlayer();
        device.Save(new("city", "1"), new("battle", "1"), new("old", "1"));
        for (var i = 0; i < 2; i++)
            Assert.Equal(
                200,
                device.Save(new("battle", "2026-01-01T00:00:00+02:00"), new("old", null) { Deleted = true }).Status
            );

        var save = device.Load();
        Assert.Equal([new("battle", "2026-01-01T00:00:00+02:00"), new("city", "1")], save.Persistences);
        Assert.Equal(Clock.Now, save.Player!.LastSaveGame);
        Assert.False(save.Player.IsFTUE);
    }

    [Fact]
    public void ASaveThatIsRefusedHalfwayLeavesNothingBehind()
    {
        var (device, other) = (NewPlayer(), NewPlayer());
        AttributeItem[] attributes = [new() { Name = "level" }, new() { PlayerId = other.PlayerId, Name = "level" }];

        Assert.Equal(403, device.Try(new SyncSaveProgress.Request(null, [new("a", "1")], attributes, false)).Status);

        var save = device.Load();
        Assert.Empty(save.Persistences);
        Assert.Empty(save.Attributes);
        Assert.Empty(other.Load().Attributes);
    }

    [Fact]
    public void OnlyTheLanguageIsTakenFromAStalePlayerRecord()
    {
        var device = Stranger();
        var stale = device.Login() with
        {
            Nickname = "Old",
            IsHacker = true,
            IsLocalPersistenceOutdated = true,
            Language = "French",
        };
        device.Call(new UpdateNickname.Request("New"));
        var saved = device.Call(new SyncSaveProgress.Request(stale, [], [], false)).Player;
        var updated = device.Call(new UpdatePlayer.Request(default, default, 7, null, true, true, IsFTUE: true)).Player;

        Assert.Equal(saved, updated);
        Assert.True(
            updated
                is {
                    Nickname: "New",
                    Language: "French",
                    IsHacker: false,
                    IsFTUE: false,
                    IsLocalPersistenceOutdated: false
                }
        );
    }

    [Fact]
    public void ALoadedSnapshotCannotBeOverwrittenUntilTheDeviceHasStoredIt()
    {
        var device = NewPlayer();
        device.Save(new PersistenceItem("a", "1"));
        var key = int.Parse(device.Call(new CreateSnapshot.Request("before")).SnapshotKey);
        device.Save(new("a", "2"), new("b", "2"));
        device.Call(new LoadSnapshot.Request(key, null));

        device.Call(
            new UpdatePlayer.Request(default, default, null, null, IsLocalPersistenceOutdated: false, false, false)
        );
        Assert.Equal(OUTDATED, device.Save(new PersistenceItem("a", "3")).Message);
        Assert.True(device.Login().IsLocalPersistenceOutdated);

        var save = device.Load();
        Assert.Equal([new("a", "1")], save.Persistences);
        Assert.True(save.Player!.IsLocalPersistenceOutdated);
        Assert.Equal(OUTDATED, device.Save().Message);

        Assert.Equal(OUTDATED, device.Try(new SyncConfirmCopy.Request(save.Player.LastSaveGame.AddTicks(-1))).Message);
        device.Call(new SyncConfirmCopy.Request(save.Player.LastSaveGame));
        Assert.Equal(200, device.Save().Status);
    }

    [Theory]
    [InlineData(true, "first")]
    [InlineData(false, "second")]
    public void AMoveWhoseAnswerWasLostIsAnsweredAgainAndOnlyToTheDeviceThatMoved(bool keepCloudSave, string kept)
    {
        Options.TrustSocialIds = true;
        var (owner, mover, other) = (NewPlayer(), NewPlayer(), NewPlayer());
        owner.Save(new PersistenceItem("by", "first"));
        mover.Save(new PersistenceItem("by", "second"));
        owner.Call(new ConnectMedia.Request("me", SocialMediaPlatform.FACEBOOK));
        var move = new MigrateAccountWithSocialId.Request(mover.Id, "me", SocialMediaPlatform.FACEBOOK, keepCloudSave);

        var first = mover.Call(move);
        owner.Call(new SyncConfirmCopy.Request(owner.Load().Player!.LastSaveGame));
        owner.Save(new PersistenceItem("since", "then"));
        Options.TrustSocialIds = false;
        Assert.Equal((first, owner.PlayerId), (mover.Call(move), first.Device.PlayerId));
        Assert.Equal([new("by", kept), new("since", "then")], owner.Load().Persistences);

        // Neither the ids of both accounts nor the social id let anybody else in.
        foreach (var playerId in (string[])[owner.PlayerId, mover.PlayerId])
        foreach (var device in (TestDevice[])[Stranger(), other])
        foreach (var named in (string[])[device.Id, mover.Id])
        {
            var thief = new TestDevice(device.Address) { Id = device.Id, PlayerId = playerId };
            Assert.Equal(401, thief.Try(move with { DeviceId = named }).Status);
        }
        Assert.Equal(403, other.Try(move with { DeviceId = other.Id }).Status);
    }

    [Theory]
    [InlineData(true, "first")]
    [InlineData(false, "second")]
    public void TwoDevicesOfOneAccountTakeTurns(bool keepCloudSave, string kept)
    {
        Options.TrustSocialIds = true;
        var (first, second) = (NewPlayer(), NewPlayer());
        first.Save(new PersistenceItem("by", "first"));
        second.Save(new PersistenceItem("by", "second"));
        first.Call(new ConnectMedia.Request("me", SocialMediaPlatform.FACEBOOK));
        second.Call(
            new MigrateAccountWithSocialId.Request(second.Id, "me", SocialMediaPlatform.FACEBOOK, keepCloudSave)
        );

        Assert.Equal(keepCloudSave, second.Login().IsLocalPersistenceOutdated);
        var save = second.Load();
        Assert.Equal([new("by", kept)], save.Persistences);
        foreach (var device in (TestDevice[])[first, second])
            device.Call(new SyncConfirmCopy.Request(save.Player!.LastSaveGame));

        Assert.Equal(200, second.Save().Status);
        Assert.Equal(OUTDATED, first.Save().Message);
        Assert.Equal(200, second.Save().Status);
    }

    [Fact]
    public void OnlyTheOwnersNewIdOpensTheirAccountUntilTheyDeleteIt()
    {
        var (guest, first) = (NewPlayer(), NewPlayer());
        guest.Save();
        Clock.Now += TimeSpan.FromHours(1);
        first.Save();
        Options.OwnerIdFile = Path.Combine(Folder, "id");

        Assert.Equal(first.PlayerId, NewId().PlayerId);
        Clock.Now += TimeSpan.FromHours(1);
        guest.Save();
        var last = NewId();
        Assert.Equal(first.PlayerId, last.PlayerId);
        Assert.NotEqual(first.PlayerId, NewPlayer().PlayerId);

        last.Call(new DeletePlayer.Request());
        Assert.NotEqual(guest.PlayerId, last.Login().PlayerId);

        TestDevice NewId()
        {
            var device = Stranger();
            File.WriteAllText(Options.OwnerIdFile, device.Id);
            device.Login();
            return device;
        }
    }

    [Fact]
    public void AResidentsSocialIdCannotBeTakenOverEvenWhereIdsAreTrusted()
    {
        const SocialMediaPlatform platform = SocialMediaPlatform.FACEBOOK;
        Options.TrustSocialIds = true;
        var (device, id) = (NewPlayer(), ResidentSocialIds.Of(1));

        Assert.Equal(403, device.Try(new ConnectMedia.Request(id, platform)).Status);
        Assert.Equal(403, device.Try(new DisconnectSocialMedia.Request(id, platform)).Status);
        Assert.Equal(403, device.Try(new MigrateSocialMedia.Request(id, platform, device.PlayerId)).Status);
        Assert.Equal(403, device.Try(new MigrateAccountWithSocialId.Request(device.Id, id, platform, true)).Status);
        Assert.Single(device.Call(new GetPlayerIds.Request([new(id, platform)])).Identifiers);
    }

    [Fact]
    public void AnInvalidCacheStopsSavesUntilTheDeviceReportsItCleared()
    {
        var device = NewPlayer();
        Server.InvalidateDeviceCaches(device.PlayerId);

        Assert.Equal("INVALID_LOCAL_DEVICE_CACHE", device.Save().Message);
        Assert.True(device.Login().DeviceCacheInvalid);
        device.Call(new UpdatePlayer.Request(default, default, null, null, false, DeviceCacheInvalid: false, false));
        Assert.Equal(200, device.Save().Status);
    }

    [Fact]
    public void AResetEmptiesTheSaveForGoodAndADeletionForgetsThePlayer()
    {
        var device = NewPlayer();
        var id = device.PlayerId;
        device.Save(new PersistenceItem("a", "1"));
        device.Call(new ResetPlayer.Request());

        Assert.Equal(OUTDATED, device.Save(new PersistenceItem("late", "1")).Message);
        var reset = device.Login();
        Assert.Equal((id, true, default(DateTime)), (reset.PlayerId, reset.IsFTUE, reset.LastSaveGame));
        Assert.Empty(device.Load().Persistences);

        device.Save(new PersistenceItem("a", "2"));
        Twice(device, new DeletePlayer.Request());
        Assert.Empty(Server.ReadSave(id));
        Assert.NotEqual(id, device.Login().PlayerId);
    }

    [Fact]
    public void AnAcknowledgedSaveSurvivesTheServerBeingKilled()
    {
        var start = new ProcessStartInfo(
            Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet",
            [typeof(CorvaneServer).Assembly.Location, "--data-dir", Options.DataDirectory, "--DebuggerTime", "90"]
        )
        {
            RedirectStandardOutput = true,
        };
        var device = new TestDevice("");
        using (var process = Process.Start(start)!)
        {
            try
            {
                device.Address = process.StandardOutput.ReadLine()!.Split(' ')[^1];
                Assert.StartsWith("http://127.0.0.1:", device.Address);
                device.Login();
                Assert.Equal(90, device.Call(new PlayerDebugger.Request()).PlayerDebuggerTTL);
                Assert.Equal(200, device.Save(new PersistenceItem("a", "1")).Status);
            }
            finally
            {
                process.Kill();
                process.WaitForExit();
            }
        }

        device.Address = Server.Address;
        Assert.Equal([new("a", "1")], device.Load().Persistences);
    }
}
