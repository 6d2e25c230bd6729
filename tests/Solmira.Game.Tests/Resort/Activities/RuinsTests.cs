using Solmira.Resort.Activities.Ruins;
using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Activities.Ruins.Screens;
using Solmira.Resort.Activities.Ruins.Tools;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Shop.Store;

namespace Solmira.Game.Tests.Resort.Activities;

/// <summary>The dig as it is shipped, through the pointer.</summary>
public sealed class RuinsTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    public RuinsTests()
    {
        m_game.RestoreTemple();
        m_game.OpenRuins();
    }

    private IEnumerable<RuinsBlock> Blocks => m_game.DigGrid.RuinsColumns.SelectMany(column => column.Blocks);
    private (int, int, int) Tools => (m_game.Amount("pickaxe"), m_game.Amount("dynamite"), m_game.Amount("tnt"));

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheTempleLeadsToADarkCaveAndBack()
    {
        Assert.Equal((20, 3, 2), Tools);
        Assert.Equal("00000", m_game.DigScreen.DepthText);
        Assert.Equal(72, Blocks.Count());
        Assert.Equal(
            [new(1, 0), new(2, 0), new(3, 0), new(4, 0), new(1, 1), new(2, 1), new(3, 1), new Int2(2, 2)],
            Blocks.Where(block => block.IsInteractable).Select(block => block.Position)
        );
        Assert.All(
            m_game.Runtime.Get<Renderer>().DrawList.Where(entry => entry.Camera is not null),
            entry => Assert.Equal("Ruins", entry.Visual.Node.Layer)
        );
        Assert.Equal("backdrop", Pointer.NodesAt(new Vector2(60, 40))[0].Name); // The HUD has a button there.
        m_game.Until(() => m_game.Find<RuinParticleAmbientSound>().AreBatsOut);

        m_game.Press("Tray/tnt/Tool");
        m_game.Until("Powder Keg");
        m_game.Release();
        m_game.MoveTo(new Int2(640, 360));
        m_game.UntilGone("Powder Keg");

        m_game.Key(Key.Escape);
        m_game.Wait(1);
        var (place, size) = (m_game.WorldCamera.Node.Position, m_game.WorldCamera.Size);
        m_game.Drag("500,200", "700,300");
        m_game.Wheel("600,300", 3);
        m_game.Wait(1);
        Assert.Same(m_game.WorldCamera, Camera.Main);
        Assert.NotEqual(place, m_game.WorldCamera.Node.Position);
        Assert.NotEqual(size, m_game.WorldCamera.Size);
    }

    [Fact]
    public void NothingGlintsBeforeTheTorchHasShoneOnIt()
    {
        m_game.RestartInResort();
        m_game.DigGrid.InitializeRuinsGrid(); // As opening them does.
        Assert.Equal(72, Blocks.Count());
        Assert.DoesNotContain(Blocks, block => block.m_glint.Enabled);
    }

    [Fact]
    public void StoneTakesThreeBlowsAndThenLetsTheLightThrough()
    {
        var stone = m_game.BlockAt(3, 1);
        m_game.AimTool("pickaxe", 3, 1);
        Assert.Equal([stone], Blocks.Where(block => block.IsSelected));
        m_game.Release();
        m_game.SetFocus(false);
        m_game.SetFocus(true);
        m_game.Wait(1);
        Assert.Equal((2, 19), (stone.Health, m_game.Amount("pickaxe")));
        Assert.EndsWith("damaged_stone_2", stone.m_blockSprite.Sprite!.Name);

        m_game.UseTool("pickaxe", 3, 1);
        Assert.False(m_game.BlockAt(4, 1).IsInteractable);
        m_game.UseTool("pickaxe", 3, 1);
        Assert.True(stone.IsEmpty && m_game.BlockAt(4, 1).IsInteractable && m_game.BlockAt(3, 2).IsInteractable);

        m_game.AimTool("pickaxe", 4, 1);
        m_game.SetFocus(false);
        Assert.DoesNotContain(Blocks, block => block.IsSelected);
        Assert.Equal(17, m_game.Amount("pickaxe"));
    }

    [Fact]
    public void ARefusalSaysWhyAndCostsNothing()
    {
        m_game.UseTool("pickaxe", 1, 1);
        Refused("pickaxe", 4, 0, "Solid rock. Dig around it");
        Refused("pickaxe", 2, 1, "That is already dug");
        Refused("pickaxe", 0, 5, "Tools only work where the light reaches");
        Refused("tnt", 2, 2, "Explosives go into a hole that is already dug");
        Refused("dynamite", 1, 1, "Pick up the find first");
        m_game.UseTool("dynamite", 2, 0);
        m_game.UseTool("dynamite", 2, 0);
        Refused("dynamite", 2, 0, "Nothing straight above or below would break");
        m_game.Drag("Tray/pickaxe/Tool", "Depth");
        m_game.Until("Tools only work where the light reaches", 1);
        m_game.Tap(m_game.BlockAt(4, 0));
        m_game.Until("Solid rock. Dig around it", 1);
        m_game.Wait(1);
        Assert.Equal((19, 2, 2), Tools);

        void Refused(string tool, int line, int column, string text)
        {
            m_game.AimTool(tool, line, column);
            m_game.Release();
            m_game.Until(text, 1);
        }
    }

    [Fact]
    public void ASlideWaitsForAFindUntilItIsDugOutOrThePlayerDigsElsewhere()
    {
        m_game.Give("pickaxe", 60);
        while (!m_game.DigScreen.m_warning.IsActive)
            m_game.DigOn();
        var (depth, find) = (m_game.Dig.RuinsProgress, Blocks.First(IsFindAtEdge));
        m_game.Wait(3);
        Assert.Equal((depth, true), (m_game.Dig.RuinsProgress, IsFindAtEdge(find)));

        m_game.RestartInResort();
        m_game.OpenRuins();
        Assert.Equal((depth, true), (m_game.Dig.RuinsProgress, m_game.DigScreen.m_warning.IsActive));

        while (Blocks.FirstOrDefault(IsFindAtEdge) is { } left && m_game.Dig.RuinsProgress == depth)
            m_game.UseTool("pickaxe", left.LineIndex, 0);
        Assert.True(m_game.Dig.RuinsProgress > depth);

        while (!m_game.DigScreen.m_warning.IsActive)
            m_game.DigOn();
        depth = m_game.Dig.RuinsProgress;
        m_game.DigOn();
        Assert.True(m_game.Dig.RuinsProgress > depth);

        static bool IsFindAtEdge(RuinsBlock block) => block is { ColumnIndex: 0, HoldsVisibleFind: true };
    }

    [Fact]
    public void ARestartInTheMiddleOfASlideRunsItAgain()
    {
        m_game.Give("pickaxe", 20);
        m_game.UseTool("pickaxe", 1, 1);
        m_game.UseTool("pickaxe", 3, 1);
        while (m_game.Dig.RuinsProgress == 0)
            m_game.DigOn();
        var grid = m_game.Dig.SerializedData;
        m_game.RestartInResort();
        m_game.OpenRuins();
        Assert.Equal(grid, m_game.Dig.SerializedData);
        Assert.True(m_game.BlockAt(1, 0).RuinsDroppedReward.IsShown);

        var last = Blocks.First(block => block is { ColumnIndex: 7, IsInteractable: true, IsAffectable: true });
        var (line, coins) = (last.LineIndex, m_game.ResortCoins);
        while (last.Health > 1)
            m_game.UseTool("pickaxe", line, 7);
        m_game.AimTool("pickaxe", line, 7);
        m_game.Release();
        m_game.Until(() => m_game.IsDigSliding);
        m_game.Wait(0.5);
        Assert.DoesNotContain(m_game.DigScreen.ToolsViews, view => view.RuinsToolDragNDrop.Enabled);

        m_game.RestartInResort();
        Assert.Equal(1, m_game.Dig.RuinsProgress);
        m_game.OpenRuins();
        m_game.Wait(3);
        Assert.Equal(("00002", coins + 200), (m_game.DigScreen.DepthText, m_game.ResortCoins));
        Assert.True(m_game.BlockAt(line, 6).IsEmpty);
        Assert.All(m_game.DigScreen.ToolsViews, view => Assert.True(view.RuinsToolDragNDrop.Enabled));
    }

    [Fact]
    public void ABlastOnItsWayLandsOnceThoughTheRuinsReopen()
    {
        var stone = m_game.BlockAt(3, 1);
        var blast = m_game.Resolve<RuinsToolsService>().GetTool(DamageType.Cross)!;
        stone.ApplyDamage(blast, originBlock: m_game.BlockAt(0, 1));
        m_game.DigGrid.InitializeRuinsGrid(); // As opening them does.
        m_game.Wait(1);
        Assert.Equal(2, stone.Health);
    }

    [Fact]
    public void PacksAreBoughtAndTabletsSold()
    {
        m_game.Storage.ClearStorage(ItemType.RUINS);
        m_game.Give("gold_tablet", 1);
        m_game.Give("bronze_tablet", 2);
        m_game.Storage.RemoveHardCurrency(m_game.Gems - 30, ActionType.None, AnalyticsOrigin.None);
        m_game.BuyTools("pickaxe", pack: 1);
        Assert.Equal((30, 5), (m_game.Amount("pickaxe"), m_game.Gems));

        m_game.Tap("Tray/tnt/More");
        m_game.Tap("Pack0/GemPrice");
        m_game.Wait(1);
        Assert.Equal((0, 5), (m_game.Amount("tnt"), m_game.Gems));
        Assert.IsType<IAPScreen>(m_game.Resolve<ScreenManager>().GetLastScreen());
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.NotSame(m_game.WorldCamera, Camera.Main);

        var coins = m_game.ResortCoins;
        m_game.Tap("Bag");
        m_game.Tap("Tablets/gold_tablet");
        m_game.Tap("Sell");
        m_game.UntilGone("Tablets/gold_tablet");
        Assert.Equal(
            ("2", coins + m_game.Item("gold_tablet").BasePrice),
            (m_game.DigScreen.m_storageCountText.Text, m_game.ResortCoins)
        );
        m_game.Wait(1);
        m_game.Key(Key.Escape);
        m_game.UseTool("pickaxe", 2, 2);
        Assert.Equal(29, m_game.Amount("pickaxe"));

        // The tools' flight hid this button of the HUD.
        m_game.Key(Key.Escape);
        m_game.Tap("Storage");
        m_game.Until("StorageScreen");
    }

    [Fact]
    public void TheCratesThatTheBagSharesWithTheBarnStandWhereTheyBelong()
    {
        Array.ForEach(["gold_tablet", "bronze_tablet", "mint", "lemon"], key => m_game.Give(key, 1));
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        var places = (Crates<StorageScreen>("Storage"), Finds());
        Assert.Equal(places, (Crates<StorageScreen>("Storage"), Finds()));

        string Finds()
        {
            m_game.OpenRuins();
            return Crates<RuinsStorageScreen>("Bag");
        }

        string Crates<T>(string door)
            where T : Component
        {
            m_game.Tap(door);
            m_game.Wait(1);
            var found = string.Join(
                ' ',
                m_game.Find<T>().Node.FindAll<StorageItem>().Select(crate => crate.Node.Position)
            );
            while (m_game.OpenScreens is not [])
            {
                m_game.Key(Key.Escape);
                m_game.Wait(1);
            }
            return found;
        }
    }

    [Fact]
    public void BadOffersSellNothing()
    {
        var screen = m_game.Resolve<ScreenManager>().GetScreen<RuinsMissingToolScreen>();
        screen.Show(new(ItemID.Pickaxe, [1], [1]));
        m_game.Until("Pack0");
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        m_game.ToleratesErrors = true;
        screen.Show(new(ItemID.Tnt, [1, 2], [1]));
        m_game.Wait(1);
        Assert.False(m_game.Sees("Pack0"));
        Assert.Contains("SpawnToolItemViews", Assert.Single(m_game.Errors).Message);
    }

    [Fact]
    public void FloorsKeepComingAfterTheLastGroupAndNeverGoBack()
    {
        var floors = m_game.Resolve<RuinsFloorService>();
        List<RuinsFloorData> drawn = [];
        for (var draw = 0; draw < 200; draw++)
        {
            floors.ValidateFirstTime(); // As every start does.
            drawn.Add(floors.GetNextFloorData());
        }
        Assert.Equal(drawn.OrderBy(floor => floor.Group), drawn);
        Assert.Equal(
            m_game.Resolve<RuinsManager>().RuinsFloorDatas.Skip(1).Select(floor => floor.Key).Order(),
            drawn.Select(floor => floor.Key).Distinct().Order()
        );
        Assert.All(
            drawn.Where(floor => floor.Group < drawn[^1].Group).CountBy(floor => floor),
            uses => Assert.InRange(uses.Value, 1, uses.Key.RepetitionCount)
        );

        m_game.Dig.ClearCurrentGroup();
        m_game.Dig.SetCurrentFloorGroup(99);
        Assert.Equal(drawn[^1].Group, floors.GetNextFloorData().Group);
        floors.TrySetNextFloor("porch");
        Assert.Equal(("porch", 2), (floors.GetNextFloorData().Key, m_game.Dig.CurrentFloorGroup));
    }

    [Fact]
    public void TheTestersSwitchesWork()
    {
        RuinsDebugBlock.DebugMode = RuinsDebugMode.COORDINATES;
        m_game.Resolve<RuinsToolsService>().HasEndlessTools = true;
        m_game.UseTool("pickaxe", 2, 2);
        Assert.Equal(("(2,3)", 20), (m_game.BlockAt(2, 3).Node.Get<RuinsDebugBlock>().Text, m_game.Amount("pickaxe")));

        for (var slide = 0; slide < 3; slide++)
            m_game.Resolve<RuinsMovementService>().MoveGrid();
        m_game.Wait(3.5);
        Assert.Equal((3, 0.75f), (m_game.Dig.RuinsProgress, m_game.DigGrid.RuinsGridView!.BackgroundOffset));
    }
}
