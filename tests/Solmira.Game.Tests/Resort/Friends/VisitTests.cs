using System.Text.RegularExpressions;
using Corvane.Models.Entities;
using Corvane.SDK;
using Solmira.Engine.Storage;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Friends.Mailbox;
using Solmira.Resort.Friends.Statistics;
using Solmira.Resort.World.Layout;

namespace Solmira.Game.Tests.Resort.Friends;

public sealed class VisitTests
{
    [Theory]
    [InlineData(0, "Cappy's Cousin", 25, 9, "avatar_teapot")]
    [InlineData(1, "Marigold", 12, 5, "avatar_sun")]
    [InlineData(2, "Old Barnaby", 19, 7, "avatar_captain")]
    [InlineData(6, "Otto Shellby", 10, 4, "avatar_turtle")]
    public void EachResortOfTheContentStandsWholeOnTheMapUnderItsOwnersName(
        int resident,
        string name,
        int level,
        int rank,
        string avatar
    )
    {
        using var game = GameDriver.InResort();
        if (resident == 0)
            game.VisitShowplace();
        else
            game.VisitPlayer(VisitDriving.ResidentId(resident));

        Assert.Equal(
            (name, level, rank, avatar),
            (
                game.Visits.FriendNickname,
                game.Levels.CurrentLevel,
                game.Ranks.CurrentLevel,
                game.Resolve<ProfileAvatarManager>().PlayerAvatarKey
            )
        );
        Assert.True(game.Resolve<StatisticsManager>().GetStatisticsByType(StatisticType.DEALS_MADE_TP) > 50);
        var saved = game.Resolve<BuildingPersistence>()
            .Buildings.Where(building => building.Model.Type != BuildingType.Storage)
            .ToList();
        Assert.InRange(saved.Count, 150, 1000);
        Assert.Empty(saved.Where(building => building.View is null).Select(building => building.ModelKey));
    }

    [Fact]
    public void NoBuildingOfAFinishedResortOpensToAVisitor()
    {
        using var game = GameDriver.InResort();
        game.VisitShowplace();
        var buildings = game.Resolve<BuildingPersistence>().Buildings.Where(building => building.View is not null);
        foreach (var building in buildings.DistinctBy(building => building.Model.Type).ToList())
        {
            game.Tap(game.LookAt(building.View!.SpriteRenderer!.Bounds.Center));
            game.Wait(0.6);
            Assert.Equal((building.ModelKey, 0), (building.ModelKey, game.Resolve<ScreenManager>().ScreenStackCount));
        }
    }

    [Fact]
    public void AVisitorCanTouchNothingAndNeitherSaveChanges()
    {
        using var host = GameDriver.InResort();
        host.RestoreHarbour(level: 9);
        host.RestoreWagon();
        host.StartBuilding("sun_lounger");
        host.Wait(4);
        host.SaveOnServer();
        CorvaneSDK.AttributesController.SaveAttribute("deals_made_tp", 12, 0, null, null);
        host.Wait(0.2);
        using var guest = GameDriver.InResort(new() { Server = new Uri(host.Server.Address) });
        guest.ReceiveMailOf(level: 6);
        guest.Wait(4);
        guest.SaveOnServer();
        var (hostId, guestId) = (host.PlayerId, guest.PlayerId);
        (guest.OpensMail, guest.HearsOfQuests) = (true, true);

        guest.VisitPlayer(hostId);
        var before = Saves();
        Assert.Equal(12, guest.Resolve<StatisticsManager>().GetStatisticsByType(StatisticType.DEALS_MADE_TP));
        guest.Sleep(TimeSpan.FromDays(2));
        guest.SetMinimised(true);
        guest.SetMinimised(false);
        foreach (
            var key in "greenhouse storage_placebo resort_reception trading_post cargo_ship_1 drug_dealer tea_house sun_lounger".Split(
                ' '
            )
        )
        {
            guest.TapBuilding(key);
            Assert.Equal((key, 0), (key, guest.Resolve<ScreenManager>().ScreenStackCount));
        }
        guest.Lift(guest.ViewOf("bungalow"));
        Assert.False(guest.World.IsInEditMode);
        guest.FramesPerSecond = 10;
        guest.Wait(70);
        Assert.Equal(0, guest.Resolve<ScreenManager>().ScreenStackCount);
        Assert.False(guest.Find<HUDMail>().IsVisible);
        Assert.Equal(before, Saves());

        guest.RestartInResort();
        Assert.Equal((6, false), (guest.Levels.CurrentLevel, guest.Visits.IsFriendMode));
        host.SaveOnServer();

        string[] Saves() =>
            [
                .. host.Server.ReadSave(hostId).Values.OfType<string>(),
                .. host.Server.ReadSave(guestId).Values.OfType<string>(),
                .. host
                    .Server.ReadSave(guestId)
                    .Keys.Select(key => guest.Resolve<ILocalDataSaver>("PlayerLocalDataSaver").GetString(key, "")),
            ];
    }

    [Theory]
    [InlineData(int.MaxValue)]
    [InlineData(int.MinValue)]
    public void AHostsImpossibleFiguresTrapNoVisitor(int figure)
    {
        using var host = GameDriver.InResort();
        host.SaveOnServer();
        Send(
            host,
            new("ResortLevelPersistence", $$"""{"m_currentResortLevel":{{figure}}}"""),
            new("PlayerPersistence", $$$"""{"m_playerDataPersisted":{"m_currentLevel":{{{figure}}}}}"""),
            new("BuildingPersistence", With<BuildingPersistence>("Level")),
            new("BuildingsTilemapCellPersistable", With<BuildingsTilemapCellPersistable>("position_x"))
        );
        using var guest = GameDriver.InResort(new() { Server = new Uri(host.Server.Address) });
        guest.VisitPlayer(host.PlayerId);
        Assert.InRange(guest.Levels.CurrentLevel, 1, 1000);
        Assert.InRange(guest.Ranks.CurrentLevel, 1, 1000);
        guest.GoHome();
        Assert.Equal(1, guest.Levels.CurrentLevel);

        string With<T>(string member)
            where T : ILocalDataPersistable =>
            Regex.Replace(host.Resolve<T>().SerializedData, $"(?<=\"{member}\":)-?\\d+", $"{figure}");
    }

    [Theory]
    [InlineData("""{"requirements":[[{"$type":"DealItemRequirement","item_requirement":null}]]}""")]
    [InlineData("""{"requirements":null}""")]
    public void AResortThatCannotBeShownLeavesTheWayHome(string party)
    {
        using var host = GameDriver.InResort();
        host.SaveOnServer();
        Send(host, new PersistenceItem("PartyRoomPersistence", $$"""{"party_room":{{party}}}"""));
        using var guest = GameDriver.InResort(new() { Server = new Uri(host.Server.Address) });
        var hostId = host.PlayerId;
        guest.ToleratesErrors = true;
        guest.Visits.LoadGameAsFriendMode(hostId);
        guest.Until("Cancel", timeout: 10);
        guest.ChangeCity(() => guest.Tap("Cancel"));
        Assert.False(guest.Visits.IsFriendMode);
    }

    [Theory]
    [InlineData("BuildingPersistence")]
    [InlineData("BuildingsTilemapCellPersistable")]
    [InlineData("PlayerPersistence")]
    public void AVisitCanBeTriedAgainAndAHostsBrokenRecordStaysWithTheHost(string broken)
    {
        using var server = new OwnServer();
        using var host = GameDriver.InResort(server.Launch);
        host.SaveOnServer();
        Send(host, new PersistenceItem(broken, "{\"mangled"));
        var hostId = host.PlayerId;
        using var guest = GameDriver.InResort(server.Launch);
        guest.Give("lemon", 3);

        server.Stop();
        guest.ToleratesErrors = true;
        guest.Visits.LoadGameAsFriendMode(hostId);
        guest.Until("No visit today");
        server.Start();
        guest.Tap("Retry");
        guest.Until(() => guest.IsLoaded);
        Assert.NotNull(guest.ViewOf("greenhouse"));
        guest.GoHome();
        Assert.Equal(3, guest.Amount("lemon"));
        Assert.DoesNotContain(
            Directory.GetFiles(guest.DataDir, $"{Preferences.FILE_NAME}*"),
            file => File.ReadAllText(file).Contains("mangled")
        );
    }

    private static void Send(GameDriver host, params PersistenceItem[] records)
    {
        host.Resolve<PlayerPersistenceManager>().SyncSaveProgress(records, [], _ => { });
        host.Wait(0.2);
    }
}
