using Corvane.Models.Entities;
using Corvane.SDK;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Friends;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Game.Tests.Resort.World;

/// <summary>What stands where, across restarts and in a visit.</summary>
public sealed class SavedLayoutTests : IDisposable
{
    private const int TERRACES = 2;
    private const string TREE = "palm";
    private const string LODGE = "lantern_lodge";
    private const string BARN = "storage_placebo";
    private const string FIXED = "greenhouse";
    private const string RECORD = "BuildingsTilemapCellPersistable";
    private const string OLDER_RECORD = "BuildingsTilemapPersistable";

    private readonly GameDriver m_game = GameDriver.InResort();

    private BuildingsTilemapCellPersistable Record => m_game.Resolve<BuildingsTilemapCellPersistable>();

    private HashSet<(string Key, Int2 Cell, Guid Id, bool IsFlipped)> Layout =>
        [
            .. m_game
                .Placed.Where(placed => placed.IsoTile.IsBuilding)
                .Select(placed =>
                    (placed.IsoTile.ModelKey, placed.Position, placed.Guid, m_game.Map().IsFlipped(placed.Position))
                ),
        ];

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheLayoutOutlivesARestartAndTheLossOfTheDevicesSave()
    {
        var (gone, lodge) = (m_game.FreeLand(1, 1), m_game.FreeLand(2, 3));
        m_game.PutOnMap(TREE, gone);
        m_game.Tiles.RemoveTileAt(m_game.Map(), gone);
        var id = m_game.PutOnMap(LODGE, lodge, isFlipped: true);
        var before = Layout;

        m_game.RestartInResort();
        Assert.Equal(before, Layout);
        Assert.Equal(lodge, m_game.Map().OriginOf(lodge + new Int2(1, 2)));
        Assert.True(m_game.Resolve<IBuildingManager>().IsBuildingActive(id));
        Assert.Contains(
            $$"""
            "({{lodge.X}}, {{lodge.Y}}, 0)":{"$type":"PersistedCell","iso_tile":"{{m_game.TileOf(
                LODGE
            ).Guid}}","tile_instance_id":"{{id}}","is_flipped":true,"position_x":{{lodge.X}},"position_y":{{lodge.Y}},"is_designed":false}
            """,
            FennickPlayerPrefs.GetString(RECORD)
        );

        Sync();
        m_game.Saver.LockSave();
        FennickPlayerPrefs.Delete(RECORD);
        FennickPlayerPrefs.Delete(ScheduledSaver.LAST_SAVE_KEY);
        m_game.RestartInResort();
        Assert.Equal(before, Layout);
    }

    [Fact]
    public void WhatWasUnlockedBoughtMovedAndStoredOutlivesEveryWayOfLeaving()
    {
        Sync();
        var snapshot = TakeSnapshot();
        m_game.ReachLevelsFor(TERRACES);
        m_game.GiveCostsOf(TERRACES);
        m_game.Tap(m_game.LookAtLand(TERRACES));
        m_game.DoubleClick("UnlockButton");
        m_game.Until("ResortLevelUpScreen/Ok");
        m_game.Tap("ResortLevelUpScreen/Ok");
        m_game.Wait(5);
        var house = m_game.BuyBuilding("bungalow", m_game.FreeLand(3, 3));
        Assert.Equal(
            TERRACES,
            m_game.Land.GetNeighborhoodIdByCell(
                m_game.CellOf(m_game.Resolve<BuildingService>().GetBuildingView(house.Id)!)
            )
        );
        m_game.MoveBuilding(m_game.ViewOf(BARN), m_game.FreeLand(3, 3));
        var tree = m_game.ViewOf(TREE);
        m_game.Lift(tree);
        m_game.Tap("Store");
        m_game.Wait(1);
        Assert.True(m_game.Resolve<StorageBuilding>().IsBuildingStored(tree.TileInstanceId));
        var before = Estate();

        Visit(snapshot);
        m_game.ChangeCity(m_game.Resolve<FriendModeManager>().LoadGameAsDefaultMode);
        Assert.Equal(before, Estate());

        m_game.LeaveResort();
        m_game.EnterResort();
        Assert.Equal(before, Estate());

        m_game.Lift(m_game.ViewOf(BARN));
        m_game.Tap("Flip");
        m_game.SendTo(m_game.FreeLand(3, 3));
        m_game.RestartInResort();
        Assert.Equal(before, Estate());

        m_game.StartBuying(TREE);
        m_game.RestartInResort();
        Assert.Equal(before, Estate());
    }

    [Fact]
    public void ADamagedLayoutLosesNoBuilding()
    {
        var before = Layout;
        var greenhouse = before.Single(one => one.Key == FIXED);
        var water = m_game
            .Map(TilemapEnum.Slots)
            .CellBounds.First(cell =>
                m_game.Map(TilemapEnum.Slots).GetTile(cell) is WaterTile && !m_game.Map().HasTile(cell)
            );
        var free = m_game.FreeLand(4, 3);
        var (first, second, unknown) = (free + new Int2(3, 0), free + new Int2(3, 1), free + new Int2(3, 2));
        var (drowned, covered, twin, tree) = (Guid.NewGuid(), Guid.NewGuid(), Guid.NewGuid(), m_game.TileOf(TREE).Guid);
        var crowded = Guid.NewGuid();
        Save(tree, drowned, water);
        Save(tree, covered, greenhouse.Cell);
        Save(m_game.TileOf(FIXED).Guid, greenhouse.Id, free);
        Save(tree, twin, first);
        Save(tree, twin, second);
        Record.CellKeys["crowded"] = new(tree, crowded, false, first.X, first.Y, false);
        Save("statue.of.a.later.version", Guid.NewGuid(), unknown);

        m_game.ToleratesErrors = true;
        m_game.RestartInResort();

        Assert.Equal([.. before, (TREE, first, twin, false)], Layout);
        var storage = m_game.Resolve<StorageBuilding>();
        Assert.Equal(
            [true, true, true, false],
            new[] { drowned, covered, crowded, twin }.Select(storage.IsBuildingStored)
        );
        Assert.Equal(
            [false, false, false, true],
            new[] { water, free, second, unknown }.Select(cell => Record.GetPersistedCell(cell) is not null)
        );
        Assert.Contains("'statue.of.a.later.version' in TileDatabase", Assert.Single(m_game.Errors).Message);
        m_game.Until("Packed away");

        void Save(string tile, Guid id, Int2 cell) =>
            Record.SetCellUsingPersistedCell(new(tile, id, false, cell.X, cell.Y, false));
    }

    [Fact]
    public void AFixedBuildingThatTheSaveLacksComesBackWithItsRecord()
    {
        var before = Layout;
        var greenhouse = before.Single(one => one.Key == FIXED);
        m_game.Tiles.RemoveTileAt(m_game.Map(), greenhouse.Cell);

        m_game.RestartInResort();

        Assert.Equal(before, Layout);
        Assert.Equal(greenhouse.Id, Record.GetPersistedCell(greenhouse.Cell)?.TileInstanceID);
    }

    [Fact]
    public void UnlockingLandAddsWhatStandsOnItToTheSave()
    {
        var cell = m_game.FreeLand(1, 1);
        m_game.Map(TilemapEnum.Neighborhoods).SetTile(cell, new NeighborhoodTile(2));
        var id = Guid.NewGuid();
        m_game.Tiles.SetIsoTileAt(m_game.Map(), cell, m_game.TileOf(TREE), id, setAsDirty: false);
        Assert.Null(Record.GetPersistedCell(cell));

        m_game.Resolve<NeighborhoodManager>().Unlock(2);
        var before = Layout;
        m_game.RestartInResort();

        Assert.Equal(before, Layout);
        Assert.True(Record.GetPersistedCell(cell)?.IsDesigned);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AVisitShowsTheOtherCityAndLeavesTheOwnSaveAlone(bool isOlderFormat)
    {
        var cell = m_game.FreeLand(2, 3);
        var id = m_game.PutOnMap(LODGE, cell, isFlipped: true);
        Sync();
        if (isOlderFormat)
            SendToServer(
                new(RECORD, "{}"),
                new(OLDER_RECORD, "{}"),
                new($"{OLDER_RECORD}_{cell.X}_{cell.Y}", $"{cell.X}:{cell.Y}:{m_game.TileOf(LODGE).Guid}:{id}:True")
            );
        var snapshot = TakeSnapshot();
        m_game.Tiles.RemoveTileAt(m_game.Map(), cell);
        var own = Layout;

        Visit(snapshot);
        var save = OwnSave();
        Assert.All(
            ["Battle", "Build", "Storage", "Grow", "Settings", "Coins", "LevelBar"],
            widget => Assert.False(m_game.Sees(widget), widget)
        );
        Assert.Contains((LODGE, cell, id, true), Layout);
        Assert.Contains(Layout, one => one.Key == FIXED);
        Assert.DoesNotContain(["Build", "Battle"], (string button) => m_game.Sees(button));
        m_game.Lift(m_game.ViewOf(LODGE));
        m_game.Tap(m_game.LookAtLand(TERRACES));
        Assert.Equal((false, 0), (m_game.World.IsInEditMode, m_game.OpenScreens.Length));
        m_game.Wait(70);
        Assert.Equal(save, OwnSave());

        m_game.RestartInResort();
        Assert.Equal(own, Layout);
        Assert.False(FennickPlayerPrefs.HasKey($"{OLDER_RECORD}_{cell.X}_{cell.Y}"));
    }

    [Fact]
    public void AVisitThatTheServerDoesNotAnswerOffersTheWayHome()
    {
        var own = Layout;
        m_game.ToleratesErrors = true;
        m_game.Server.Dispose();

        m_game.Resolve<FriendModeManager>().LoadGameAsFriendMode("", npcSnapshotId: 1);
        m_game.Until("No visit today");
        m_game.Wait(1);
        m_game.Tap("Cancel");
        m_game.Until(() => m_game.IsLoaded);

        Assert.Equal(own, Layout);
    }

    private List<string> OwnSave() =>
        [.. m_game.Resolve<List<ILocalDataPersistable>>().Select(record => FennickPlayerPrefs.GetString(record.Key))];

    private void Sync()
    {
        m_game.Saver.TrySaveLocalAndServer();
        m_game.Until(() => m_game.IsSynced);
        m_game.Wait(1);
    }

    private void SendToServer(params PersistenceItem[] items)
    {
        var isSent = false;
        m_game.Resolve<PlayerPersistenceManager>().SyncSaveProgress(items, [], _ => isSent = true, null);
        m_game.Until(() => isSent);
    }

    private int TakeSnapshot()
    {
        var key = 0;
        CorvaneSDK.SnapshotController.CreateSnapshot("", answer => key = int.Parse(answer.SnapshotKey), null);
        m_game.Until(() => key > 0);
        return key;
    }

    /// <summary>A line for each building that the player has, standing or stored, and one for the purse.</summary>
    private List<string> Estate()
    {
        var (buildings, storage) = (m_game.Resolve<IBuildingManager>(), m_game.Resolve<StorageBuilding>());
        return
        [
            .. Layout.Select(one => $"{one} {buildings.GetBuilding(one.Id).Level}").Order(),
            .. buildings.BuildingModels.Values.SelectMany(model => storage.OfModel(model.Id)).Select(id => $"{id}"),
            $"{m_game.ResortCoins} coins",
        ];
    }

    private void Visit(int snapshot) =>
        m_game.ChangeCity(() => m_game.Resolve<FriendModeManager>().LoadGameAsFriendMode("", snapshot));
}
