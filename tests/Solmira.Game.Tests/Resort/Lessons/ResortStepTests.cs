using Solmira.Common.Tutorial;
using Solmira.Game.Tests.Common.Tutorial;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Lessons.Steps.Buildings;
using Solmira.Resort.Lessons.Steps.Cameras;
using Solmira.Resort.Lessons.Steps.Factories;
using Solmira.Resort.Lessons.Steps.Items;
using Solmira.Resort.Lessons.Steps.Levels;
using Solmira.Resort.Lessons.Steps.Quests;
using Solmira.Resort.Lessons.Steps.Residents;
using Solmira.Resort.Lessons.Steps.Screens;
using Solmira.Resort.Lessons.Steps.Shop;
using Solmira.Resort.Quests.Screens;
using Solmira.Resort.World.Cameras;

namespace Solmira.Game.Tests.Resort.Lessons;

/// <summary>What the first lessons do not come to: missing targets, and steps and choices that they do without.</summary>
public sealed class ResortStepTests : IDisposable
{
    private const int PLANKS = 60;
    private const int MINT_TEA = 20;

    private readonly GameDriver m_game = GameDriver.InResort();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AStepWithoutItsTargetLogsOneErrorAndTheTutorialGoesOn()
    {
        m_game.ToleratesErrors = true;
        TutorialBaseStep[] steps =
        [
            new GoToQuestScreenTutorialStep(0),
            new ConfirmBuildPositionTutorialStep(),
            new ValidateBuildingRequirementsTutorialStep("nothing"),
            new FactorySpeedUpTutorialStep("nothing"),
            new FinishBuildingConstructionTutorialStep("nothing"),
            new ClickToUnlockTutorialStep(),
            new ValidateFactoryJobRequirementsTutorialStep(MINT_TEA),
            new DragNDropFactoryProductTutorialStep(MINT_TEA),
            new TryToProduceAndFailTutorialStep(MINT_TEA),
            new FailToAddItemInProductionTutorialStep(MINT_TEA),
            new ForceSpeedUpProductTutorialStep(),
            new CollectItemInShelveTutorialStep(),
            new ClickOnShopTabTutorialStep(ShopItemCategory.Housing),
            new ClickOnShopItemTutorial("bungalow"),
            new ClickOnActorTutorialStep(5),
            new MoveCameraTutorialStep(Vector2.Zero, CameraTweenSpeed.VeryFast, CameraZoom.Far)
            {
                GameObjectName = "nothing",
            },
        ];

        m_game.Learn([
            .. steps,
            new AddProductInShelvesTutorialStep(MINT_TEA, "nothing"),
            new MoveCameraToActorTutorialStep(5),
            new CollectItemFromGroundTutorialStep(),
            new ClickOnQuestScreenButtonTutorialStep(quest => quest.OkButton),
            new CloseLootboxScreenTutorialStep(),
            new CloseLevelUpScreenTutorialStep(),
            new WaitForGoToTutorialStep(),
        ]);

        Assert.Equal(steps.Length, m_game.Errors.Count);
        LessonChecksHold();
    }

    [Fact]
    public void ATeaIsDraggedHurriedAndTakenAndAClickOnItLeavesTheHintUp()
    {
        m_game.BuildProducers("tea_house");
        m_game.SetAmount("mint", 0);
        m_game.OpenFactory("tea_house");
        m_game.Teach(
            Teaching.Say("resort.quest_lens"),
            new DragNDropFactoryProductTutorialStep(MINT_TEA),
            new ForceSpeedUpProductTutorialStep(),
            new DelayTutorialStep(0.5f),
            new CollectItemInShelveTutorialStep(),
            new DelayTutorialStep(1),
            new CloseFactoryScreenTutorialStep()
        );
        m_game.Wait(1);
        m_game.Tap(m_game.PointedAt!.Target!);
        m_game.Wait(1);
        Assert.True(m_game.Sees("Mini dialog"));

        m_game.FollowLessons();

        Assert.Equal((0, 1), (m_game.Amount("mint"), m_game.Amount("mint_tea")));
        m_game.Wait(1);
        Assert.Empty(m_game.OpenScreens);
        LessonChecksHold();
    }

    [Fact]
    public void AProductThatLacksItsGoodsShakesItsHeadAndSlidesBack()
    {
        m_game.BuildProducers("tea_house");
        m_game.SetAmount("mint", 0);
        m_game.OpenFactory("tea_house");
        m_game.Teach(new TryToProduceAndFailTutorialStep(MINT_TEA));
        var card = m_game.PointedAt!.Target!;
        var place = card.Position;

        m_game.FollowLessons(until: () => m_game.Lesson is null);

        Assert.Equal(place, card.Position);
        Assert.Equal(["Factory"], m_game.OpenScreens);
        LessonChecksHold();
    }

    [Fact]
    public void AnOfferOfWhatIsMissingMayBeDeclinedWithTheBackKey()
    {
        m_game.BuildProducers("tea_house");
        m_game.SetAmount("mint", 0);
        m_game.OpenFactory("tea_house");
        m_game.Teach(
            new LockScreenShowTutorialStep(LockShowScreenTypes.ForcedDialog),
            new FailToAddItemInProductionTutorialStep(MINT_TEA)
        );
        m_game.FollowLessons(until: m_game.Resolve<ScreenManager>().IsShown<BuyMissingItemScreen>);
        m_game.Wait(1);

        m_game.Key(Key.Escape);

        m_game.Until(() => m_game.Lesson is null && m_game.OpenScreens is ["Factory"]);
        LessonChecksHold();
    }

    public static TheoryData<string> Guards => [.. s_guards.Keys];

    private static readonly Dictionary<string, Func<TutorialBaseStep>> s_guards = new()
    {
        ["a building that is not there"] = () => new ClickOnBuildingTutorialStep("nothing"),
        ["a scene without it"] = () => new ValidateBuildingsOnSceneTutorialStep("greenhouse", "pool"),
        ["another level"] = () => new ValidateBuildingLevelTutorialStep("greenhouse", 2),
        ["a model that does not exist"] = () => new CheckIfPlayerHasTheBuildingOnTheInventoryTutorialStep("nothing"),
        ["no building at all"] = () => new CheckIfPlayerHasTheBuildingOnTheInventoryTutorialStep(),
        ["none in storage"] = () =>
            new CheckIfPlayerHasTheBuildingOnTheInventoryTutorialStep("bungalow", onlyStoredBuilding: true),
        ["no upgrade screen"] = () => new ClickOnUpgradeScreenButtonTutorialStep(),
        ["a quest that is not running"] = () => new ClickOnQuestHudTutorialStep("hammock"),
    };

    [Theory]
    [MemberData(nameof(Guards))]
    public void AStepThatFindsItsPurposeGoneEndsTheTutorial(string reason)
    {
        m_game.ToleratesErrors = true;
        m_game.Learn(
            s_guards[reason](),
            new AddItemsTutorialStep(new AddItemsTutorialStep.AddItemsTutorialStepItems(PLANKS, 99))
        );

        Assert.InRange(m_game.Amount("planks"), 0, 98);
        LessonChecksHold();
    }

    [Fact]
    public void GuardsThatHoldLetTheTutorialGoOnAndItemsAreAddedOrToppedUp()
    {
        var planks = m_game.Amount("planks");
        m_game.Learn(
            new ValidateBuildingsOnSceneTutorialStep("greenhouse", "tea_house"),
            new ValidateBuildingLevelTutorialStep("greenhouse", 1),
            new CheckIfPlayerHasTheBuildingOnTheInventoryTutorialStep("bungalow"),
            new CloseEditModeTutorialStep(),
            new AddItemsTutorialStep(new(PLANKS, 2, SumWithPlayerAmount: false), new(PLANKS, planks)),
            new AddProductInShelvesTutorialStep(10, "greenhouse")
        );

        Assert.Equal(planks + 2, m_game.Amount("planks"));
        Assert.Equal(10, m_game.Production.GetItemsProduced(m_game.ProducerOf("greenhouse"))[0]?.ItemId);
    }

    [Fact]
    public void ASoftHandAtAQuestIsLeftToThePlayer()
    {
        m_game.Teach(new ClickOnQuestHudTutorialStep("first_mint", ClickOnQuestHudTutorialStep.PointerType.Soft));
        m_game.Until(() => m_game.Lesson is null);
        m_game.Wait(0.5);
        Assert.True(m_game.Resolve<LockManager>().IsClickBlocked);
        Assert.True(m_game.Resolve<VignetteEffect>().IsShown);

        m_game.OpenQuest("first_mint");
        Assert.IsType<QuestScreen>(m_game.Resolve<ScreenManager>().GetLastScreen());
        LessonChecksHold();
    }

    [Fact]
    public void OneScreenMayStayOpenWhileARankThatWaitsIsCelebrated()
    {
        m_game.GainAppeal(60);
        m_game.HearOut();
        m_game.Visit("Storage");
        m_game.Teach(new WaitAllExceptOneScreenCloseTutorialStep("Storage"));
        Assert.Null(m_game.Lesson);
        m_game.Resolve<ScreenManager>().CloseAllScreens();
        m_game.Wait(1);

        m_game.Teach(new DelayTutorialStep(0.5f), new WaitAllExceptOneScreenCloseTutorialStep("Storage"));
        m_game.GainAppeal(140);
        Assert.Empty(m_game.OpenScreens);
        m_game.Until("Ok");
        m_game.Tap("Ok");
        m_game.Until(() => m_game.Lesson is null);
        Assert.False(m_game.Ranks.HasRewardToCollect);
    }

    [Fact]
    public void APurchaseIsSavedDuringALessonAndNothingAfterIt()
    {
        m_game.Teach(new DelayTutorialStep(1));
        Assert.False(m_game.Saver.CanSave);
        m_game.Resolve<SignalBus>().Fire(new OnSavePlayerSignal(ShouldSaveOnServer: false));
        Assert.True(m_game.Saver.CanSave);
        m_game.Step(3);
        Assert.False(m_game.Saver.CanSave);
        m_game.Until(() => m_game.Lesson is null);
        LessonChecksHold();
    }

    private void LessonChecksHold() => Journeys.LessonChecks.AssertNothingIsHeldOrPointedAt(m_game);
}
