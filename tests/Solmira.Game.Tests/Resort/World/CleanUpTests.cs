/*
 * Plays the clearing of fixables, such as trees, bushes and benches, from the click and the panel
 * to drops, quests, visits and restarts. Each test owns a server whose tables it can edit, and the
 * game starts on the first use of Game. Edits made before that are in force at once; later ones
 * need a restart. Views are looked up afresh through properties because restarts and respawns
 * replace them.
 */
using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Friends;
using Solmira.Resort.Lessons;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.World.CleanUp;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods.Locking;
using Solmira.Resort.World.Neighborhoods.Unlocking;

namespace Solmira.Game.Tests.Resort.World;

public sealed class CleanUpTests : IDisposable
{
    private const string TREE = "fallen_tree";
    private const int TERRACES = 2;

    private static readonly Int2 s_lessonTree = new(-25, 9);

    private readonly OwnServer m_server = new();
    private GameDriver? m_game;

    /// <summary>
    /// Starts the game on first use and keeps it. A test that needs another start, such as a
    /// visitor's, assigns m_game itself.
    /// </summary>
    private GameDriver Game => m_game ??= GameDriver.InResort(m_server.Launch);
    private bool IsPanelOpen => Game.Resolve<ScreenManager>().IsShown<FixableScreen>();
    private FixableService Service => Game.Resolve<FixableService>();
    /// <summary>
    /// Single fails when the cell holds no fixable or more than one, so use this just while the
    /// tree stands.
    /// </summary>
    private FixableView LessonTree => Game.Fixables.Single(view => view.Position == s_lessonTree);
    /// <summary>
    /// A view without a Look counts as not outlined, since comparing null with 0 gives false.
    /// </summary>
    private List<FixableView> Outlined => Game.Fixables.FindAll(view => view.SpriteRenderer.Look?.OutlineWidth > 0);

    private IEnumerable<(string, int)> Drops =>
        Game.LyingDrops.OfType<ItemDrop>().Select(drop => (drop.Item.Key, drop.Quantity));

    public void Dispose()
    {
        // The game goes before the server it talks to, and is skipped if a test failed before
        // starting one.
        m_game?.Dispose();
        m_server.Dispose();
    }

    [Fact]
    public void ThePanelFollowsTheClicksAndRefusesWhileTheFeatureIsLocked()
    {
        // Taking out this reward leaves the feature locked. It must happen before the next line,
        // where Game starts and loads the tables.
        m_server.EditTable("level up", table => table[0]["rewards"]!.Last!.Remove());
        var (tree, leaves) = (LessonTree, Game.Fixable("dead_bush"));
        Game.TapFixable(leaves);
        Assert.True(Game.Sees("Free"));
        Game.TapFixable(tree);
        Assert.Equal([tree], Outlined);
        Assert.False(Game.Sees("Free"));

        // This cell is bare ground, so the click closes the panel and clears the outline.
        Game.Tap(Game.LookAt(Game.Map().CellToWorld(new Int2(-22, 3))));
        Assert.False(IsPanelOpen);
        Assert.Empty(Outlined);

        Game.TapFixable(leaves);
        Game.Tap("Build");
        Assert.False(IsPanelOpen);
        Game.Key(Key.Escape);
        Game.Wait(1);

        Game.TapFixable(leaves);
        Game.Tap("Clean");
        Game.Until("Tidying up comes a little later", 1);
        Assert.Equal((false, true), (IsPanelOpen, leaves.Exists()));
    }

    [Fact]
    public void ALessonThatWaitsForTheBareMapLetsAClickCloseThePanel()
    {
        Game.TapFixable(LessonTree);
        Game.RewardLesson(NicknameLesson.NAME);
        Game.Wait(1);
        Assert.Equal((true, NicknameLesson.NAME), (IsPanelOpen, Game.Lesson?.TutorialName));

        // The lesson is current but still waiting, and must not swallow the click that clears the
        // way for it.
        Game.Tap(Game.LookAt(Game.Map().CellToWorld(new Int2(-22, 3))));
        Assert.False(IsPanelOpen);
    }

    [Fact]
    public void ATreeTakesAnAxeLeavesDropsAndStaysGone()
    {
        var (count, coins, gems, xp) = (Game.Fixables.Count, Game.ResortCoins, Game.Gems, Game.Levels.XpLeftToLevelUp);

        Game.TapFixable(LessonTree);
        Game.Tap("Clean");
        Game.Wait(0.5);
        // No axe is in store, so one is bought for 4 gems and used up at once, leaving 0.
        Game.Tap("Buy");
        Game.Wait(2);
        Assert.Equal((gems - 4, 0, xp - 15), (Game.Gems, Game.Amount("axe"), Game.Levels.XpLeftToLevelUp));
        Assert.Equal([("planks", 3), ("soft_currency", 60)], Drops);
        // The 60 coins lie on the ground as a drop, so the purse is unchanged until they are
        // picked up after the restart.
        Assert.Equal((false, coins), (IsPanelOpen, Game.ResortCoins));

        Game.RestartInResort();
        Game.PickUpDrops();
        Assert.Equal((count - 1, coins + 60, 9), (Game.Fixables.Count, Game.ResortCoins, Game.Amount("planks")));
        // The neighbouring cell belonged to the tree's footprint and must be free as well.
        Assert.False(Game.Map().HasTile(s_lessonTree + new Int2(1, 1)));
    }

    [Theory]
    [InlineData("Fixable", (int)FixableType.Bench)]
    [InlineData("Neighborhood", 1)]
    public void AFindLiesOnTheGroundAndTheRowIsPaidOnTop(string source, int parameter)
    {
        m_server.EditTable(
            "itemgenerator",
            rows =>
            {
                // Turns the first row for fixables into the find under test. Equal lower and upper
                // chances leave no spread, so the axe turns up on each run.
                var row = rows.First(row => (string?)row["source"] == nameof(ItemGeneratorSource.Fixable));
                (row["source"], row["source_param"], row["min_level"]) = (source, parameter, 1);
                row["min_chance"] = row["max_chance"] = 101;
            }
        );
        var (coins, nails) = (Game.ResortCoins, Game.Amount("nails"));

        Game.ClearFixable(Game.Fixable("broken_bench"));

        Assert.Equal([("axe", 1)], Drops);
        // The bench's own reward of 2 nails goes straight to storage, while the found axe is left
        // lying as a drop.
        Assert.Equal((coins - 40, nails + 2), (Game.ResortCoins, Game.Amount("nails")));
    }

    [Fact]
    public void LockedLandKeepsItsFixablesGreyUntilItIsOpened()
    {
        var bench = Service.GetFixableByPosition(Game.Map().CellToWorld(new Int2(-9, 7)), false, null)!;
        Game.TapFixable(bench);
        Assert.IsType<NeighborhoodScreen>(Game.Resolve<ScreenManager>().GetLastScreen());
        Game.Key(Key.Escape);
        Game.Wait(1);
        // Calls the view's click handler directly, because a tap on locked land opens the
        // neighborhood screen instead.
        bench.Behaviour!.OnViewClicked();
        Game.Wait(0.3);
        Assert.True(Game.Sees("Open the Herb Terraces first"));
        Assert.Equal((false, LockLook.Locked), (IsPanelOpen, bench.SpriteRenderer.Color));
        // Fixables on locked land are left out of this list, so the count is taken after the
        // unlock.
        Assert.Empty(Service.GetNearbyFixablesByNeighhoodId(TERRACES));

        Game.Land.Unlock(TERRACES);
        Game.Wait(5);
        Assert.Equal(Color.White, bench.SpriteRenderer.Color);
        var count = Service.GetNearbyFixablesByNeighhoodId(TERRACES).Count;
        Game.ClearFixable(bench);
        Game.RestartInResort();
        Assert.Equal(count - 1, Service.GetNearbyFixablesByNeighhoodId(TERRACES).Count);
    }

    [Fact]
    public void TheDesignHidesNoneOfThem()
    {
        Game.Land.Neighborhoods.ForEach(land => Game.Land.Unlock(land.NeighborhoodId));
        Game.Wait(5);
        // Taps each fixable and keeps those that did not get the outline, which means something
        // else took the tap. Screens are closed before each tap so that the last panel cannot
        // cover the next view.
        var hidden = Game.Fixables.FindAll(view =>
        {
            Game.Resolve<ScreenManager>().CloseAllScreens();
            Game.Wait(0.3);
            Game.TapFixable(view);
            return !Outlined.Contains(view);
        });
        Assert.Empty(hidden.Select(view => view.Position));
    }

    [Fact]
    public void TheBareGroundHidesThemAndTheirCellsLiftNothing()
    {
        var house = Game.ViewOf("bungalow");
        Game.Lift(house);
        Game.DragScreen.SwitchBuildingsVisibility();
        Assert.False(LessonTree.SpriteRenderer.Enabled);

        // Taps where the hidden tree stands while the house is lifted; the house must stay the
        // lifted one.
        Game.Tap(Game.LookAt(LessonTree.Node.Position + new Vector2(0, 0.5f)));
        Assert.Same(house.Node, Game.Lifted.Node);
        Game.Key(Key.Escape);
        Game.Wait(1);
        Assert.True(LessonTree.SpriteRenderer.Enabled);
    }

    [Fact]
    public void AGoalCountsWhatIsClearedAndCreditsWhatCannotBe()
    {
        var count = Game.Fixables.Count;
        // Asks for two more than the map holds. Those two can never be cleared, so the goal starts
        // with 2 done, and clearing one makes 3.
        m_server.EditTable("quest", rows => Errand(rows)["goals"]![0]!["quantity"] = count + 2);
        Game.RestartInResort();
        Game.Levels.DebugPlayerLevelUp(3);
        Game.StartQuests("tidy_up");
        Game.HearOut();
        Assert.Equal(2, Goal().DoneQuantity);

        Game.ClearFixable(Game.Fixable("litter"));
        // Opening land and restarting must not credit anything a second time.
        Game.Land.Unlock(TERRACES);
        Game.RestartInResort();
        Assert.Equal(3, Goal().DoneQuantity);

        GoalBase Goal() => Game.QuestOf("tidy_up").Goals[0];
        static JToken Errand(JArray rows) => rows.First(row => (string?)row["key"] == "tidy_up");
    }

    [Fact]
    public void AVisitorSeesWhatIsLeftAndCanTouchNothing()
    {
        Game.ClearFixable(Game.Fixable("litter"));
        // The visitor loads what the server has, so the host's change must be saved and synced
        // first. The id and count are read before the host's game is disposed.
        Game.Until(() => Game.IsSynced && !Game.Resolve<BuildingsTilemapCellPersistable>().IsDirty, 600);
        var (hostId, count) = (Game.PlayerId, Game.Fixables.Count);
        Game.Dispose();

        // Another seed on the same server gives a second player, who then visits the host's city.
        m_game = GameDriver.InResort(m_server.Launch with { Seed = 2 });
        Game.ChangeCity(() => Game.Resolve<FriendModeManager>().LoadGameAsFriendMode(hostId));
        Game.TapFixable(Game.Fixable(TREE));
        Assert.Equal((count, false), (Game.Fixables.Count, IsPanelOpen));
    }

    [Fact]
    public void NothingComesBackUnlessTheRespawnerIsSwitchedOn()
    {
        Game.Give("axe", 1);
        var (count, place) = (Game.Fixables.Count, LessonTree.Node.Position);
        // With the tree still standing, tryCreateFixable returns the existing view and makes no
        // second one.
        Assert.Same(LessonTree, Service.GetFixableByPosition(place, tryCreateFixable: true, FixableAssets.FALLEN_TREE));
        Game.ClearFixable(LessonTree);
        Game.SetFocus(false);
        Game.Sleep(TimeSpan.FromHours(1));
        Game.SetFocus(true);
        Game.Wait(1);
        Assert.Null(Service.GetFixableByPosition(place, tryCreateFixable: false, null));

        var record = Game.Resolve<IFixablePersistence>();
        // A respawner built by hand with CanRespawn set before Init. Its 2 seconds pass within the
        // wait, and the restart shows that both the tree and the break time were saved.
        new FixableRespawner(
            record,
            Game.Resolve<ITimeManager>(),
            Game.Resolve<IFixableCreator>(),
            Game.Resolve<SignalBus>()
        )
        {
            CanRespawn = true,
        }.Init(new Duration(seconds: 2));
        Game.Wait(3);
        var broken = Assert.NotNull(record.LastBreakTime);
        Game.RestartInResort();
        Assert.Equal((count, broken), (Game.Fixables.Count, Game.Resolve<IFixablePersistence>().LastBreakTime));
    }

    [Fact]
    public void OneCanBePutBackOnlyWhereTheDesignHadOne()
    {
        // The id is read before the tree goes. The tree put back below must answer to the same id.
        var (place, id) = (LessonTree.Node.Position, LessonTree.Behaviour!.Id);
        LessonTree.Behaviour.SetFixedRenderer();
        Game.Step();
        // Even with creation allowed, a cell that had no fixable in the design yields null.
        Assert.Null(Service.GetFixableByPosition(Game.Map().CellToWorld(new Int2(-22, 3)), true, null));

        var tree = Service.GetFixableByPosition(place, tryCreateFixable: true, FixableAssets.FALLEN_TREE);

        Assert.Same(LessonTree, tree);
        Assert.Same(tree, Service.GetFixablesById(id));
    }

    [Fact]
    public void WithoutTheTableTheyOnlyLieThereAndAMalformedOneOffersARetry()
    {
        m_server.RemoveTable("fixable");
        // Stops before the resort so that errors are tolerated by the time it is entered without
        // the table.
        m_game = GameDriver.Loaded(m_server.Launch);
        Game.ToleratesErrors = true;
        Game.EnterResort();
        Game.TapFixable(Game.Find<FixableView>());
        Assert.False(IsPanelOpen);
        Assert.NotEmpty(Game.Errors);
        Assert.All(Game.Errors, error => Assert.Contains("\"fixable\" has no row", error.Message));

        // The file is valid JSON, but its type is unknown, so entering the resort must end in the
        // failure message.
        m_server.Write("data/fixable.json", """[{ "type": "Meteor" }]""");
        Game.Restart();
        Game.Load();
        Game.Tap("Resort");
        Game.Until("Failed to load fixables file");
    }
}
