using Corvane.SDK;
using Solmira.Common.Tutorial;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Game.Tests.Common.Tutorial;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Lessons;
using Solmira.Resort.Lessons.Steps.Names;
using Solmira.Resort.Lessons.Steps.Ships;
using Solmira.Resort.Lessons.Steps.Trade;
using Solmira.Resort.Lessons.Steps.Workshops;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Ships;
using static Solmira.Game.Tests.Journeys.LessonChecks;

namespace Solmira.Game.Tests.Resort.Lessons;

/// <summary>What the later lessons do not come to.</summary>
public sealed class LaterStepTests : IDisposable
{
    private const int MINT_OIL = 50;

    private readonly OwnServer m_server = new();
    private readonly GameDriver m_game;

    public LaterStepTests() => m_game = GameDriver.InResort(m_server.Launch);

    public void Dispose()
    {
        m_game.Dispose();
        m_server.Dispose();
    }

    [Fact]
    public void AStepWithoutItsScreenLogsOneErrorAndTheTutorialGoesOn()
    {
        m_game.ToleratesErrors = true;
        TutorialBaseStep[] steps =
        [
            new UnlockCargoShipLaneTutorialStep(0),
            new SpeedUpCargoShipTutorialStep(),
            new WaitCargoShipScreensCloseTutorialStep(),
            new ClickOnNickNameInputFieldTutorialStep(),
            new ClickOnNickNameConfirmTutorialStep(),
            new ValidateWorkshopJobRequirementsTutorialStep(MINT_OIL),
            new DragNDropFactoryProductInWorkshopTutorialStep(MINT_OIL),
            new ForceSpeedUpProductInWorkshopTutorialStep(1),
            new CollectItemInSlotTutorialStep(),
            new CompleteDealTutorialStep(),
            new ClickOnItemCargoShipTutorialStep(),
        ];

        m_game.Learn([new ForceCargoshipToClaimStateTutorialStep(), .. steps, new DebugTutorialStep("never")]);

        Assert.Equal(steps.Length, m_game.Errors.Count);
        AssertNothingIsHeldOrPointedAt(m_game);
    }

    [Fact]
    public void TwoBoxesOfOneKindAreBothProvidedForAndNothingIsLeftOver()
    {
        m_game.RestoreHarbour();
        m_game.OpenHarbour();
        m_game.UnlockLane(0);
        var boxes = m_game.Resolve<DealItemRequirement.Factory>();
        m_game
            .Ship(0)
            .SetCargoShipDeal(
                m_game
                    .Resolve<CargoShipDeal.Factory>()
                    .Create([
                        .. new[] { 10, 5 }.Select(size => boxes.Create(new(Mint(size), AnalyticsOrigin.CargoShip))),
                    ])
            );
        m_game.LaneCard(0).RefreshInstantiator();
        m_game.SetAmounts(("mint", 12));

        m_game.Learn(new ClickOnItemCargoShipTutorialStep());

        Assert.Equal((0, true), (m_game.Amount("mint"), m_game.Ship(0).IsUnderWay));

        ItemRequirement Mint(int quantity) => new(m_game.Item("mint").Id, quantity);
    }

    [Fact]
    public void TheHarbourIsThePlayersUntilTheyCloseIt()
    {
        m_game.RestoreHarbour();
        m_game.OpenHarbour();
        m_game.Teach(new WaitCargoShipScreensCloseTutorialStep());
        m_game.UnlockLane(0);
        Assert.NotNull(m_game.Lesson);

        m_game.Tap("CargoShipScreen/Close");
        m_game.Until(() => m_game.Lesson is null);
    }

    [Fact]
    public void AMachineThatIsNotThereNeedsNoHurry()
    {
        m_game.ToleratesErrors = true;
        m_game.GrowFor(WorkshopLesson.NAME);
        m_game.OpenHall("oil_press");
        m_game.Learn(
            new ForceSpeedUpProductInWorkshopTutorialStep(0),
            new ForceSpeedUpProductInWorkshopTutorialStep(1),
            new ForceSpeedUpProductInWorkshopTutorialStep(9),
            new CollectItemInSlotTutorialStep()
        );

        Assert.Contains("none is number 0", Assert.Single(m_game.Errors).Message);
        AssertNothingIsHeldOrPointedAt(m_game);
    }

    [Fact]
    public void OnlyAPlayerWithoutANameIsAskedForOne()
    {
        m_game.ToleratesErrors = true;
        m_game.Learn(new AlreadyChangedTheNickNameTutorialStep(), new DebugTutorialStep("has a name"));
        Assert.Empty(m_game.Errors);

        CorvaneSDK.Player.Player = CorvaneSDK.Player.Player! with { Nickname = "" };
        m_game.Learn(new AlreadyChangedTheNickNameTutorialStep(), new DebugTutorialStep("has none"));
        Assert.Equal("has none", Assert.Single(m_game.Errors).Message);
    }

    [Fact]
    public void AShortOrRudeNameDoesNotDoAndWithoutAServerThePlayerMayLeave()
    {
        m_game.RewardLesson(NicknameLesson.NAME);
        m_game.FollowLessons(until: () => m_game.LessonStep is ClickOnNickNameInputFieldTutorialStep);
        m_game.Wait(0.5);
        Assert.False(m_game.Sees("ChangeNickNameScreen/Cancel"));
        foreach (var name in (string[])["Al", "arse"])
        {
            m_game.Submit(name);
            m_game.Wait(0.5);
            Assert.IsType<ClickOnNickNameInputFieldTutorialStep>(m_game.LessonStep);
        }

        m_server.Stop();
        m_game.ToleratesErrors = true;
        m_game.Submit("Alma");
        m_game.Until("ChangeNickNameScreen/Cancel");
        Assert.NotEqual("Alma", CorvaneSDK.Player.Player!.Nickname);

        m_game.Tap("ChangeNickNameScreen/Cancel");
        m_game.FollowLessons();
        AssertNothingIsHeldOrPointedAt(m_game);
    }
}
