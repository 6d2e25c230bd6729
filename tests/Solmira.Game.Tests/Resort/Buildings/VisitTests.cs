using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.Buildings.Attractions;
using Solmira.Resort.Buildings.Views;

namespace Solmira.Game.Tests.Resort.Buildings;

public sealed class VisitTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    public VisitTests() => m_game.Crowd.RefreshCharacters(0);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AGuestThinksOfAPlaceApplaudsAtItsDoorAndLeaves()
    {
        var door = PlaceOf(m_game.Erect("shell_cottage"));
        var places = m_game.Resolve<CharacterInteractionManager>().AvailableBuildingInteractions;
        places.Clear();
        places.AddRange(Enumerable.Repeat(door, 9));
        var guest = m_game.SendGuestTo(door);

        string[] thoughts = ["I can hear the sea.", "Who lived here before?", "Mind the spiral."];

        var errand = guest.StartRoutine(m_game.Resolve<GoToBuildingCharacterInteraction>().Interact(guest));
        m_game.LookAt(guest.Node.Position);
        m_game.Until(() => thoughts.Any(thought => m_game.Sees(thought)));
        m_game.Until(() => guest.CurrentAnimation == CharacterAnimations.Clapping);
        m_game.Wait(4.5);
        Assert.Equal((door.EntranceTarget.Position, "Clapping"), (guest.Node.Position, ClipOf(guest)));
        Assert.DoesNotContain(thoughts, thought => m_game.Sees(thought));

        m_game.Until(() => errand.IsDone);
        Assert.Equal((true, "Walking"), (guest.IsFree, ClipOf(guest)));
    }

    [Fact]
    public void ADoorTakesThreeAndLiftingTheHouseFreesThemAndClosesItsKind()
    {
        var (house, other) = (m_game.Erect("bungalow"), m_game.Erect("bungalow"));
        var heading = m_game.SendGuestTo(PlaceOf(other));
        heading.SetCanMoveToPathState(false);
        Assert.True(PlaceOf(other).CanInteract(heading, isByManager: false));
        Assert.False(PlaceOf(house).CanInteract(heading, isByManager: false));
        Assert.False(PlaceOf(m_game.ViewOf("tea_house")).CanInteract(heading, isByManager: true));
        var guests = Enumerable.Range(0, 4).Select(_ => m_game.SendGuestTo(PlaceOf(house))).ToList();
        m_game.Until(() => guests.All(guest => guest.IsFree || guest.HasEnteredBuildingInteraction));
        Assert.Single(guests, guest => guest.IsFree);

        m_game.Lift(house);

        Assert.All(guests, guest => Assert.Equal((true, "Walking"), (guest.IsFree, ClipOf(guest))));
        Assert.False(PlaceOf(other).CanInteract(heading, isByManager: false));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGuestRestsOnABenchFacingOutAndDoesNotComeStraightBack(bool isFlipped)
    {
        var bench = (BenchInteractionHandler)PlaceOf(m_game.Erect("bench", isFlipped: isFlipped));
        var guest = m_game.SendGuestTo(bench);
        m_game.Until(() => ClipOf(guest) == "Sit");
        m_game.Wait(2);

        var figure = guest.m_animator.m_figure;
        Assert.Equal(
            (bench.m_sitTarget.Position, !isFlipped, "Front"),
            (guest.Node.Position, figure.FlipX, figure.Skin)
        );
        var next = m_game.SendGuestTo(bench);
        next.SetCanMoveToPathState(false);
        Assert.False(bench.CanInteract(next, isByManager: false));

        m_game.Until(() => guest.IsFree);
        Assert.Equal((false, true), (bench.CanInteract(guest, true), bench.CanInteract(next, true)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LiftingABenchFreesItsSitterAlsoWhileStandingUp(bool isStandingUp)
    {
        var view = m_game.Erect("bench");
        var guest = m_game.SendGuestTo(PlaceOf(view));
        m_game.Until(() => ClipOf(guest) == "Sit");

        m_game.Press(m_game.LookAtBuilding(view));
        m_game.Wait(0.6);
        if (isStandingUp)
            PlaceOf(view).LeaveInteraction(guest);
        m_game.Until(() => m_game.World.IsInEditMode);

        Assert.Equal((true, "Walking"), (guest.IsFree, ClipOf(guest)));
        guest.EnteredBuildingInteraction();
        m_game.Wait(1);
        Assert.False(guest.IsFree, "The bench still holds on to the guest.");
    }

    [Fact]
    public void ABuildingThatBecomesASiteLetsItsVisitorsGo()
    {
        var greenhouse = m_game.ViewOf("greenhouse");
        var guest = m_game.SendGuestTo(PlaceOf(greenhouse));
        m_game.Until(() => guest.HasEnteredBuildingInteraction);

        greenhouse.Building!.StartUpgrade(forceUpgrade: true);
        m_game.Step(2);

        Assert.True(guest.IsFree);
    }

    [Theory]
    [InlineData("sun_lounger", typeof(AttractionMecanimAnimationController), "LayDown")]
    [InlineData("pool", typeof(AttractionObjAnimationController), "LayDown")]
    [InlineData("bandstand", typeof(AttractionSkeletonAnimationController), "Sit")]
    public void AnAttractionWorksByTurnsWithGuestsWhomItGivesBack(string key, Type kind, string pose)
    {
        var view = m_game.Erect(key);
        Assert.IsType(kind, view.Node.FindInChildren<AAttractionAnimationController>());
        Assert.False(IsWorking());

        m_game.Until(IsWorking);
        m_game.Wait(1);
        var guests = Seated();
        Assert.Equal(view.Picture!.GetPoints("seat"), guests.Select(guest => guest.Node.Position));
        Assert.All(guests, guest => Assert.Equal(pose, ClipOf(guest)));
        Assert.All(guests, guest => Assert.InRange(guest.SortingOrder - view.Picture.SortingOrder, 2, 4));
        m_game.Until(() => !IsWorking());
        Assert.Empty(Seated());

        m_game.Until(IsWorking);
        Assert.Equal(guests, Seated());
        m_game.Lift(view);
        Assert.Empty(Seated());
        m_game.Key(Key.Escape);
        m_game.Wait(1.5);
        Assert.False(IsWorking());

        List<ActorView> Seated() => view.Node.FindAll<ActorView>(includeInactive: true);

        bool IsWorking() => view.Picture!.IsWorking || view.Node.FindAll<AnimatedSprite>().Count > 1;
    }

    [Fact]
    public void ABoughtAttractionWaitsForItsRibbonAndWorksOnAfterAMove()
    {
        m_game.Levels.DebugPlayerLevelUp(5);
        m_game.Ranks.DebugSetResortLevel(3);
        var cell = m_game.FreeLand(2, 1);
        m_game.BuyBuilding("sun_lounger", cell);
        m_game.Wait(20);
        Assert.Null(GuestOf(cell));

        m_game.TapBuilding("sun_lounger");
        m_game.Until(() => GuestOf(cell) is not null);
        var next = m_game.FreeLand(2, 1);
        m_game.MoveBuilding(m_game.ViewAt(cell)!, next);

        m_game.Until(() => GuestOf(next) is not null);

        ActorView? GuestOf(Int2 origin) => m_game.ViewAt(origin)!.Node.FindInChildren<ActorView>();
    }

    [Fact]
    public void AHiddenAttractionGivesItsGuestBackAndStartsAfresh()
    {
        var view = m_game.Erect("sun_lounger");
        m_game.Until(() => view.Picture!.IsWorking);
        var guest = view.Node.FindInChildren<ActorView>()!;

        view.SetVisibility(false);
        view.SetVisibility(true);
        m_game.Step(2);

        Assert.Equal((false, false), (guest.Node.IsActive, view.Picture!.IsWorking));
        Assert.Same(guest, m_game.Resolve<AttractionCharacterService>().GetCharacter());
    }

    private static IBuildingInteractable PlaceOf(BuildingView view) =>
        view.Node.FindInChildren<IBuildingInteractable>()!;

    private static string ClipOf(ActorView guest) => guest.m_animator.m_figure.State.GetCurrent()!.Clip.Name;
}
