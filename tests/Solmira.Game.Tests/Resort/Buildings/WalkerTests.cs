using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.Friends;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Game.Tests.Resort.Buildings;

public sealed class WalkerTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    private IReadOnlyList<ActorView> Walkers => m_game.Crowd.SpawnedActors;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheCrowdGrowsWithTheResortLevelAndShrinksFromItsEnd()
    {
        var first = Walkers.ToList();
        Assert.Equal(4, first.Count);

        m_game.GainAppeal(60);
        m_game.Wait(2);
        m_game.Tap("Ok");
        Assert.Equal(6, Walkers.Count);
        Assert.Equal(first, Walkers.Take(4));
        m_game.RestartInResort();
        Assert.Equal(6, Walkers.Count);

        var all = Walkers.ToList();
        m_game.Crowd.VisitorsOverrideAmount = 2;
        m_game.Crowd.RefreshCharacters(-1);
        Assert.Equal(all[..2], all.Where(guest => guest.Exists()));
    }

    [Fact]
    public void WalkersKeepToOpenGroundAndFaceTheWayTheyGo()
    {
        m_game.Crowd.RefreshCharacters(28);
        var ground = m_game.Resolve<NeighborhoodService>();
        HashSet<(bool, string?)> facings = [];
        HashSet<ActorView> visitors = [];
        for (var look = 0; look < 600; look++)
        {
            m_game.Step(5);
            var before = Walkers.Select(guest => guest.Node.Position).ToList();
            m_game.Step();
            foreach (var (guest, from) in Walkers.Zip(before))
            {
                // The way from a seat or a door may begin on the building's own cells.
                if (guest.HasEnteredBuildingInteraction)
                    visitors.Add(guest);
                var (step, figure) = (guest.Node.Position - from, guest.m_animator.m_figure);
                if (visitors.Contains(guest) || step.Length() is < 0.014f or > 0.1f)
                    continue;
                Assert.True(ground.CanActorMoveTo(m_game.CellOf(guest)));
                Assert.Equal((step.X < 0, step.Y > 0 ? "Back" : "Front"), (figure.FlipX, figure.Skin));
                facings.Add((figure.FlipX, figure.Skin));
            }
        }

        Assert.Equal(4, facings.Count);
        Assert.True(visitors.Count > 14, $"Only {visitors.Count} have visited anything.");
        Assert.DoesNotContain(m_game.Log, entry => entry.Message.Contains("Im Stuck"));
    }

    [Fact]
    public void ABuildingPutOnWalkersOrInTheirWayIsNotWalkedThrough()
    {
        var (barn, ground) = (m_game.ViewOf("storage_placebo"), m_game.Resolve<NeighborhoodService>());
        var start = m_game.FreeLand(barn.TileSize.X + 2, barn.TileSize.Y);
        var (passing, covered) = (m_game.GuestAt(start), m_game.GuestAt(start + new Int2(2, 1)));
        Assert.True(passing.SetDestination(start + new Int2(barn.TileSize.X + 1, 0), null, null));
        passing.SetCanMoveToPathState(false);

        m_game.MoveBuilding(barn, start + new Int2(1, 0));
        Assert.False(ground.CanActorMoveTo(m_game.CellOf(covered)));
        passing.SetCanMoveToPathState(true);
        covered.StartRoutine(m_game.Resolve<WalkRandomlyCharacterInteraction>().Interact(covered));
        m_game.Wait(3);

        Assert.Equal((start, true), (m_game.CellOf(passing), passing.InteractionCancelled));
        Assert.True(ground.CanActorMoveTo(m_game.CellOf(covered)));
    }

    [Fact]
    public void TheNearestOpenGroundIsFoundFromFarAwayToo()
    {
        var (building, ground) = (m_game.Placed.First(), m_game.Resolve<NeighborhoodService>());
        var far = m_game.CellOf(building) + new Int2(-300, 300);
        m_game.PutFinished(building.IsoTile, far);

        var found = m_game.Resolve<PathFindingService>().FindNearestFree(far)!.Value;

        Assert.True(ground.CanActorMoveTo(found));
        Assert.DoesNotContain(
            new CellBounds(found - new Int2(50, 50), new Int2(100, 100)),
            cell => StepsTo(cell) < StepsTo(found) && ground.CanActorMoveTo(cell)
        );

        int StepsTo(Int2 cell) => Math.Abs(cell.X - far.X) + Math.Abs(cell.Y - far.Y);
    }

    [Fact]
    public void WalkersStrollOntoLandThatIsUnlocked()
    {
        m_game.Crowd.RefreshCharacters(12);
        m_game.Wait(3);

        m_game.Land.Unlock(2);

        m_game.Until(() => Walkers.Any(guest => m_game.Land.GetNeighborhoodIdByCell(m_game.CellOf(guest)) == 2), 120);
    }

    [Fact]
    public void AVisitedCityHasTheCrowdOfItsOwnLevel()
    {
        m_game.Ranks.DebugSetResortLevel(3);
        m_game.Wait(4);
        m_game.SaveOnServer();
        var hostId = m_game.PlayerId;
        using var visitor = GameDriver.InResort(new() { Server = new Uri(m_game.Server.Address) });
        var visits = visitor.Resolve<FriendModeManager>();
        visitor.Claim(new ActorUnlockReward(6));

        visitor.ChangeCity(() => visits.LoadGameAsFriendMode(hostId));
        Assert.Equal(8, visitor.Crowd.SpawnedActors.Count);
        visitor.Until(() => visitor.Crowd.SpawnedActors.Any(guest => guest.HasEnteredBuildingInteraction));

        visitor.ChangeCity(visits.LoadGameAsDefaultMode);
        Assert.Equal(4, visitor.Crowd.SpawnedActors.Count);
        Assert.True(visitor.Resolve<ActorService>().IsUnlocked(6));
    }

    [Fact]
    public void AWalkerIsDrawnBeforeOrBehindABuildingFromEverySide()
    {
        var house = m_game.Erect("bungalow");
        var (origin, guest) = (m_game.CellOf(house), m_game.GuestAt(default));

        Assert.All(new Int2[] { new(-1, 0), new(-1, 1), new(0, -1), new(1, -1) }, cell => Assert.True(IsBefore(cell)));
        Assert.All(new Int2[] { new(2, 0), new(2, 1), new(0, 2), new(1, 2) }, cell => Assert.False(IsBefore(cell)));

        bool IsBefore(Int2 offset)
        {
            guest.TeleportToValidLocation(origin + offset);
            m_game.Step();
            return guest.SortingOrder > house.SpriteRenderer!.SortingOrder;
        }
    }

    [Fact]
    public void AGuestKeepsSilentBehindABuilding()
    {
        var barn = m_game.ViewOf("storage_placebo");
        Assert.Equal((false, true), (Speaks(barn.TileSize), Speaks(new Int2(-1, -1))));

        bool Speaks(Int2 offset)
        {
            var guest = m_game.GuestAt(m_game.CellOf(barn) + offset);
            guest.SetCanMoveToPathState(false);
            m_game.LookAt(guest.Node.Position);
            guest.ShowBalloon(null, "Hello, barn.");
            m_game.Step(2);
            return m_game.Sees("Hello, barn.");
        }
    }

    [Fact]
    public void AWayTurnsSeldomAndSomeAreRefused()
    {
        var start = m_game.FreeLand(4, 4);
        List<Int2> path = [];
        m_game.Resolve<PathFindingService>().FindPath(start, start + new Int2(3, 3), path);
        var steps = path.Zip(path.Prepend(start), (to, from) => to - from).ToList();
        Assert.Equal((6, 1), (steps.Count, steps.Zip(steps.Skip(1)).Count(pair => pair.First != pair.Second)));

        var (guest, outside) = (m_game.GuestAt(start), m_game.Map().CellBounds.Max);
        Assert.All(
            [start, start + new Int2(1, 0), outside],
            goal => Assert.False(guest.SetDestination(goal, null, null))
        );
        guest.TeleportToValidLocation(outside);
        Assert.False(guest.SetDestination(start, null, null));

        // A goal under a building becomes the nearest free cell.
        m_game.Erect("palm", start + new Int2(2, 2));
        guest.TeleportToValidLocation(start);
        var hasArrived = false;
        Assert.True(guest.SetDestination(start + new Int2(2, 2), null, () => hasArrived = true));
        m_game.Until(() => hasArrived);
        Assert.Equal(start + new Int2(3, 2), m_game.CellOf(guest));

        guest.TeleportToValidLocation(start + new Int2(2, 2));
        guest.GetOutFromBuilding();
        Assert.Equal(start + new Int2(3, 2), m_game.CellOf(guest));
    }

    [Fact]
    public void OneWhoWalksOnTheSpotIsRescued()
    {
        var guest = m_game.GuestAt(m_game.FreeLand(1, 1));
        guest.SetAnimation(CharacterAnimations.Walking);

        m_game.Wait(21);

        Assert.True(guest.InteractionCancelled);
    }

    [Fact]
    public void WithNowhereToWalkNobodyComesAndThoseWhoAreThereStay()
    {
        var (slots, water) = (m_game.Map(TilemapEnum.Slots), new WaterTile());
        foreach (var cell in m_game.Map().CellBounds)
            slots.SetTile(cell, water);
        m_game.Resolve<NeighborhoodService>().UpdateAvailablePositionsForActors();

        m_game.Crowd.RefreshCharacters(9);
        m_game.Wait(3);

        Assert.Equal(4, Walkers.Count);
    }

    [Fact]
    public void AResidentsFigureCanBeWalkedStraightToAPoint()
    {
        var actors = m_game.Resolve<ActorService>();
        var finn = (Actor)actors.GetActorByKey("finn")!;
        actors.RegisterActorView(finn, m_game.Resolve<ActorView.Factory>().Create(finn));
        var view = actors.GetActorView(finn.Id)!;
        var legs = view.Node.AddComponent(new Actor3DController(view.m_animator, 2));

        legs.GoToTarget(new Vector2(-3, 0));
        for (var frame = 0; frame < 120; frame++)
            legs.UpdateCustom();

        Assert.False(legs.IsWalking);
        Assert.InRange(view.Node.Position.X, -2.6, -2.5);
    }
}
