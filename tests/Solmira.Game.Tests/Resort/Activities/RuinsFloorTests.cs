using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Activities.Ruins;

namespace Solmira.Game.Tests.Resort.Activities;

/// <summary>Digs in floors that are drawn for the purpose, and under broken tables.</summary>
public sealed class RuinsFloorTests : IDisposable
{
    /// <summary>By block id from 1: entrance, hole, dirt, clay, stone, rock, explosive, coins; and H is a chest.</summary>
    private const string LEGEND = "E.dcs#*o?????????H";

    private readonly OwnServer m_server = new();
    private readonly List<OnRuinsBlockDestroyedSignal> m_destroyed = [];
    private GameDriver m_game = null!;

    public void Dispose()
    {
        m_game?.Dispose();
        m_server.Dispose();
    }

    [Theory]
    [InlineData("dynamite", "ddd dsd ddd E.d d.d ddd", "333 323 303 003 303 303")]
    [InlineData("dynamite", "ddd d#d ddd E.d dcd ddd", "333 3#3 303 003 313 333")]
    [InlineData("tnt", "ddd ddd dsd E.s dsd ddd", "333 333 013 001 013 333")]
    [InlineData("tnt", "ddd ddd d#d E.c d#s ddd", "333 333 0#0 000 0#1 333")]
    public void ABlastStopsAtWhatItCannotBreak(string tool, string floor, string left)
    {
        Enter(floor);
        m_game.UseTool(tool, 3, 1);
        Assert.Equal(
            left,
            string.Join(
                ' ',
                Enumerable
                    .Range(0, 6)
                    .Select(line => string.Concat(Enumerable.Range(0, 3).Select(column => State(line, column))))
            )
        );

        // The health that is left, but 3 for any block that is whole.
        string State(int line, int column) =>
            m_game.BlockAt(line, column) switch
            {
                { BlockData.IsIndestructible: true } => "#",
                { IsEmpty: false } block when block.Health == block.BlockData.MaxHealth => "3",
                var block => $"{block.Health}",
            };
    }

    [Fact]
    public void ABlastThatIsCutShortGoesOnAfterTheRestart()
    {
        Enter("sss sss sss E.s sss sss");
        m_game.AimTool("tnt", 3, 1);
        m_game.Release();
        m_game.Until(() => m_game.Amount("tnt") == 1);
        Assert.Equal(3, m_game.BlockAt(2, 0).Health);

        m_game.RestartInResort();
        m_game.OpenRuins();
        m_game.Wait(1);
        Assert.Equal((1, 1), (m_game.Amount("tnt"), m_game.BlockAt(2, 0).Health));
    }

    [Fact]
    public void ExplosiveBlocksSetEachOtherOffOnce()
    {
        Enter("sssss sssss E**ss s**ss sssss sssss");
        m_game.UseTool("pickaxe", 2, 1);
        Assert.Equal(
            ["SingleBlock", "Area", "Area", "Area"],
            m_destroyed.Where(signal => signal.BlockType == "TOOL_BLOCKS").Select(signal => signal.ToolUsed)
        );
        Assert.Equal(2, m_game.BlockAt(1, 0).Health); // Only the first blast reaches it.
        Assert.Equal(
            m_game
                .DigGrid.RuinsColumns.SelectMany(column => column.Blocks)
                .Count(block => block is { IsEmpty: true, BlockData.MaxHealth: > 0 }),
            m_destroyed.Count
        );
    }

    [Fact]
    public void AnExplosiveBlockBeyondTheWorkingAreaWaitsForTheSlide()
    {
        Enter("ssssssss sssssssc E......* ssssssss ssssssss ssssssss");
        var clay = m_game.BlockAt(1, 7);
        m_game.AimTool("pickaxe", 2, 7);
        m_game.Release();
        m_game.Wait(1);
        Assert.True(m_game.IsDigSliding);
        Assert.Equal(2, clay.Health);
        m_game.Wait(1);
        Assert.Equal((1, 6), (clay.Health, clay.ColumnIndex));
    }

    [Fact]
    public void FindsAreCollectedOnceAndAChestLeavesTheToolsWorking()
    {
        Enter("sos sos E.H sos sos sos");
        var coins = m_game.ResortCoins;
        m_game.UseTool("dynamite", 2, 1);
        m_game.CollectFind(0, 1);
        m_game.CollectFind(0, 1);
        Assert.Equal(coins + 200, m_game.ResortCoins);
        m_game.Drag(m_game.PointOfBlock(5, 1), m_game.PointOfBlock(0, 1));
        Assert.Equal(coins + 1000, m_game.ResortCoins);
        Assert.Empty(m_game.DigGrid.GetDroppedRewards());

        m_game.UseTool("tnt", 2, 1);
        m_game.CollectFind(2, 2);
        m_game.OpenGift();
        m_game.UseTool("pickaxe", 0, 0);
        Assert.Equal(2, m_game.BlockAt(0, 0).Health);
    }

    [Fact]
    public void ASlideThatIsLeftBehindEndsWithoutThePlayer()
    {
        Enter("ssssssss osssssss E......d ssssssss ssssssss ssssssss");
        var coins = m_game.ResortCoins;
        m_game.UseTool("pickaxe", 1, 0);
        m_game.AimTool("pickaxe", 2, 7);
        m_game.Release();
        m_game.Until(() => m_game.IsDigSliding);
        m_game.Key(Key.Escape);
        m_game.Wait(2);
        Assert.Equal(coins + 200, m_game.ResortCoins);

        m_game.OpenRuins();
        Assert.Equal("00001", m_game.DigScreen.DepthText);
        m_game.DigOn();
        Assert.Equal(17, m_game.Amount("pickaxe"));
    }

    [Fact]
    public void BrokenRowsAreLoggedAndTheRestIsDug()
    {
        Enter("sss sss Ecs sss sss sss");
        m_game.UseTool("pickaxe", 1, 0);
        m_server.EditTable(
            "ruinsblockscontent",
            rows =>
            {
                rows[3]["id"] = 5; // Clay is gone, and stands before the stone whose id it repeats.
                rows[7]["rewards"] = null;
            }
        );
        m_server.EditTable(
            "ruinsfloors",
            rows =>
            {
                rows.Add(rows[1].DeepClone());
                rows[2]["code"] = new JArray(3, 3);
            }
        );
        m_game.ToleratesErrors = true;
        m_game.RestartInResort();
        m_game.OpenRuins();

        Assert.All(
            ["BLOCK WITH ID 4 DOES NOT EXIST", "repeats the id 5", "porch is there twice", "cloakroom has no column"],
            problem => Assert.Contains(m_game.Errors, error => error.Message.Contains(problem))
        );
        Assert.True(m_game.BlockAt(2, 1).IsEmpty && m_game.BlockAt(2, 2).IsInteractable);
        Assert.Equal(("clay", 2), (m_game.BlockAt(1, 0).BlockData.Key, m_game.BlockAt(1, 0).Health));
        Assert.DoesNotContain("cloakroom", m_game.Dig.FloorsOnPool.Keys.Concat(m_game.Dig.FloorsOnCooldown.Keys));
    }

    [Theory]
    [InlineData("ruinsfloors", " RuinsGridSeedData is empty!")]
    [InlineData("ruinsblockscontent", "BLOCK WITH ID 2 DOES NOT EXIST")]
    public void WithoutFloorsOrTheEmptyBlockThereIsNoGrid(string table, string error)
    {
        if (table == "ruinsfloors")
            m_server.RemoveTable(table);
        else
            m_server.EditTable(table, rows => rows.RemoveAt(1));
        Start(toleratesErrors: true);
        m_game.Drag("Tray/pickaxe/Tool", "Depth");
        m_game.Key(Key.Escape);
        m_game.Until("Build");

        Assert.Equal(error, m_game.Errors[0].Message);
        Assert.Equal(2, m_game.Errors.Count);
        Assert.Empty(m_game.Dig.RuinsGrid);
    }

    [Theory]
    [InlineData("ruinsfloors", "code")]
    [InlineData("ruinsblockscontent", "health")]
    public void AMalformedTableOffersARetry(string table, string member)
    {
        m_server.EditTable(table, rows => rows[0][member] = "deep");
        m_game = GameDriver.Loaded(m_server.Launch);
        m_game.ToleratesErrors = true;
        m_game.Tap("Resort");
        m_game.Until("Failed to load the ruins");
        Assert.True(m_game.Sees("Retry"));
    }

    [Fact]
    public void WithTheServerGoneTheDigGoesOnAndIsSaved()
    {
        Enter("sss sos E.c sss sss sss");
        var coins = m_game.ResortCoins;
        m_game.ToleratesErrors = true;
        m_server.Stop();
        m_game.UseTool("pickaxe", 1, 1);
        m_game.CollectFind(1, 1);
        m_game.Wait(90);
        m_game.UseTool("pickaxe", 2, 2);
        var dig = m_game.Dig.SerializedData;
        m_server.Start();

        m_game.RestartInResort();
        Assert.Equal((18, coins + 200), (m_game.Amount("pickaxe"), m_game.ResortCoins));
        m_game.OpenRuins();
        Assert.Equal(dig, m_game.Dig.SerializedData);
    }

    [Fact]
    public void RestoringTheTempleBringsTheFirstToolsAndOpensTheDig()
    {
        m_game = GameDriver.InResort(m_server.Launch);
        m_game.Land.Unlock(RuinsDriving.JUNGLE);
        m_game.ReachLevelsFor(RuinsDriving.JUNGLE);
        m_game.Ranks.DebugSetResortLevel(4);
        m_game.Give(m_game.ModelOf(RuinsDriving.TEMPLE).GetBuildingUpgrade(1).Requirements);
        m_game.RestartInResort();
        var pickaxes = m_game.Amount("pickaxe");

        m_game.TapBuilding(RuinsDriving.TEMPLE);
        Assert.False(m_game.DigScreen.IsShown());
        m_game.Tap("UpgradeBuildingScreen/Upgrade");
        m_game.Wait(1);
        m_game.Sleep(TimeSpan.FromMinutes(3));
        m_game.Wait(5);
        m_game.TapBuilding(RuinsDriving.TEMPLE);
        m_game.Wait(3);
        m_game.OpenRuins();
        m_game.UseTool("pickaxe", 2, 2);
        Assert.Equal(pickaxes + 19, m_game.Amount("pickaxe"));
    }

    /// <summary>Makes six lines of the legend's letters the opening floor.</summary>
    private void Enter(string floor)
    {
        var lines = floor.Split(' ');
        var code = Enumerable
            .Range(0, lines[0].Length)
            .SelectMany(column => lines.Select(line => LEGEND.IndexOf(line[column]) + 1));
        // A wall of stone keeps the floors that follow out of it.
        m_server.EditTable("ruinsfloors", rows => rows[0]["code"] = new JArray(code.Concat(Enumerable.Repeat(5, 6))));
        Start(toleratesErrors: false);
        m_game.Resolve<SignalBus>().Subscribe<OnRuinsBlockDestroyedSignal>(m_destroyed.Add);
    }

    private void Start(bool toleratesErrors)
    {
        m_game = GameDriver.Loaded(m_server.Launch);
        m_game.ToleratesErrors = toleratesErrors;
        m_game.EnterResort();
        m_game.RestoreTemple();
        m_game.OpenRuins();
    }
}
