using Newtonsoft.Json.Linq;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Hud;
using Solmira.Resort.Quests.Screens;
using Solmira.Resort.World.Cameras;

namespace Solmira.Game.Tests.Resort.Quests;

public sealed class QuestJourneys : QuestTestBase
{
    private const string FIRST = "first_mint";
    private const string TIMED = "heatwave";
    private const string UPGRADE = "UpgradeBuildingScreen/Upgrade";

    private HUDQuests List => Game.Resolve<HUDQuests>();

    [Fact]
    public void ANewcomerIsWelcomedAndLedThroughTheFirstQuest()
    {
        using var game = GameDriver.Loaded();
        game.HearsOfQuests = true;
        game.EnterResort();
        Assert.Equal(["quest.dialog_start.first_mint"], game.HearOut());
        Assert.All(["Hand", "New", "Has dialog"], piece => Assert.True(game.Sees(piece), piece));
        Assert.EndsWith("border-yellow", game.EntryOf(FIRST).m_questBorderIcon.Sprite!.Name);

        game.Tap("Quest first_mint");
        Assert.Equal(["quest.dialog_nest_start.first_mint"], game.HearOut());
        Assert.All(
            ["Something Green", "Story", "Tamsin", "Mint: start a batch", "Collect 2 new Mint Sprigs", "x40", "Lens"],
            text => Assert.True(game.Sees(text), text)
        );
        game.Tap("Ok");
        game.Wait(0.5);
        Assert.All(["Hand", "New", "Has dialog", "Tick"], piece => Assert.False(game.Sees(piece), piece));

        game.FollowGoal(FIRST);
        game.Until(() => game.FactoryScreen.IsShown());
        game.Wait(1);
        game.QueueProducts("mint");
        game.CloseFactory();
        game.Until("Tick");
        Assert.True(game.Sees("Has dialog"));
        game.Tap("Quest first_mint");
        Assert.Equal(["quest.dialog_nest_goal.0.1.first_mint"], game.HearOut());
        game.Tap("Ok");
        game.LetWork(20);
        game.OpenFactory("greenhouse");
        game.CollectShelves();
        game.CloseFactory();
        game.Until("Gift");
        Assert.False(game.Sees("Tick"));

        var coins = game.ResortCoins;
        game.OpenQuest(FIRST);
        game.DoubleClick("Claim");
        Assert.Equal(coins + 40, game.ResortCoins);
        Assert.Equal(["quest.dialog_end.first_mint", nameof(LootBoxScreen), nameof(LevelUpScreen)], game.HearOut());
        Assert.Equal(["tea_house"], game.ListedQuests);

        coins = game.ResortCoins;
        game.RestartInResort();
        Assert.Empty(game.HearOut());
        Assert.Equal((coins, 2), (game.ResortCoins, game.Levels.CurrentLevel));
        Assert.Equal(["tea_house"], game.ListedQuests);
    }

    [Fact]
    public void AGoalsForcedDialogComesUpByItself()
    {
        Enter();
        Game.GainLevel();
        Game.GainLevel();
        Game.HearOut();
        Game.StartQuests("orchard");

        Game.FollowGoal("orchard", goal: 1);
        Game.Until(UPGRADE);
        Game.Tap(UPGRADE);
        Game.Wait(36);
        Game.TapBuilding("orchard");
        Game.Until(() => Game.IsInConversation);

        Assert.Contains("quest.dialog_force_goal.1.1.orchard", Game.HearOut());
        Assert.Equal([1, 0], ProgressOf("orchard")[1..]);
    }

    [Fact]
    public void LevelGoalsAreExplainedAndIconsHaveTooltips()
    {
        Enter();
        Game.StartQuests("orchard", "flowers");

        Game.OpenQuest("orchard");
        Game.Tap("Hint");
        Assert.Equal(["quest.dialog_help.get_to_level"], Game.HearOut());
        Assert.Equal("orchard", Game.ShownQuest);
        Assert.Equal("Lemon", TooltipOf(2));

        // From one quest's screen straight to another's.
        Game.OpenQuest("flowers");
        Assert.True(Game.Sees("ResortLevelBadgeSlim"));
        Assert.Contains("Copper II", TooltipOf(1));
        Assert.Equal((false, true), (EntryShows("orchard", "Chosen"), EntryShows("flowers", "Chosen")));

        string TooltipOf(int goal)
        {
            var screens = Game.Resolve<ScreenManager>();
            var face = screens.GetScreen<QuestScreen>().Goals[goal].Face;
            Game.Press(face.IconContainer);
            Game.Until(screens.IsShown<TooltipGenericScreen>);
            Game.Release();
            Game.MoveTo(new Int2(640, 10));
            Game.Wait(0.5);
            return face.Tooltip.Title;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATimedQuestDoneInTimeKeepsItsBonusHoweverLateItIsClaimed(bool isReadyAtItsStart)
    {
        Enter();
        Game.Give("hibiscus_cooler", isReadyAtItsStart ? 2 : 1);
        Game.StartQuests(TIMED);
        Game.Until(() => Game.ShownQuest == TIMED);
        if (!isReadyAtItsStart)
        {
            Game.Until("19m58s");
            Assert.True(Game.Sees("19m"));
            Game.Give("hibiscus_cooler", 1);
        }

        Game.Sleep(TimeSpan.FromHours(1));
        Game.Give("hibiscus_cooler", 1);
        Game.Give("hibiscus_cooler", 1);
        Game.RestartInResort();
        Game.Until("In time!");
        var nails = Game.Amount("nails");
        Game.Tap("Claim");

        Assert.Equal("quest.timed_quest.dialog_end.heatwave", Game.HearOut()[0]);
        Assert.Equal((nails + 3, 2), (Game.Amount("nails"), Game.Amount("hibiscus_cooler")));
    }

    [Fact]
    public void AChestAmongTheRewardsOpensAfterTheTalkAndTheGiftThatHoldsIt()
    {
        Server.EditTable(
            "quest",
            table =>
                ((JArray)Find(table, TIMED)["rewards"]!).Add(
                    JObject.Parse("""{ "$type": "ItemReward", "p1": 90, "quantity": 1 }""")
                )
        );
        Enter();
        Game.Give("hibiscus_cooler", 2);
        Game.StartQuests(TIMED);
        Game.Until(() => Game.ShownQuest == TIMED);
        List<bool> gifts = [];
        Game.Resolve<SignalBus>()
            .Subscribe<OnScreenBeforeShowSignal>(signal =>
            {
                if (signal.Screen is LootBoxScreen { Controller.Rewards: var prizes })
                    gifts.Add(prizes.Exists(prize => prize is ItemReward { ItemId: 90 }));
            });

        Game.Tap("Claim");

        Assert.Equal("quest.timed_quest.dialog_end.heatwave", Game.HearOut()[0]);
        Assert.Equal([true, false], gifts);
    }

    [Fact]
    public void TheNextQuestIsToldOfOnceTheGiftIsOpen()
    {
        const string KEY = "quiet";
        var errand = Row(KEY, Goal("CollectItem", "mint", 1));
        ((JArray)errand["rewards"]!).Add(JObject.Parse("""{ "$type": "QuestReward", "p1": "first_tea" }"""));
        Enter(errand);
        Game.StartQuests(KEY);
        Game.Resolve<SignalBus>().Subscribe<OnStartQuest>(Game.Resolve<QuestService>().OnStartQuest);
        Game.QuestOf(KEY).Goals.ForEach(goal => goal.ForceComplete());
        Game.Wait(1);
        Game.OpenQuest(KEY);

        Game.Tap("Claim");

        Assert.Equal([nameof(LootBoxScreen), "quest.dialog_start.first_tea"], Game.HearOut());
    }

    [Fact]
    public void AQuestThatEndsDuringATalkStillBringsItsOwnAndItsGift()
    {
        Enter();
        Game.StartQuests(FIRST);
        QuestManager.ForceCompleteGoalsByQuest(Game.QuestOf(FIRST));
        Game.Wait(1);
        Game.HearOut();
        Game.Resolve<QuestService>().OnStartQuest(new(Game.Resolve<QuestManager>().GetQuestByKey("first_tea")!));
        Game.Wait(1);

        Game.Resolve<QuestManager>().CompleteActiveQuest(Game.QuestOf(FIRST));

        Assert.Equal(
            ["quest.dialog_start.first_tea", "quest.dialog_end.first_mint", nameof(LootBoxScreen)],
            Game.HearOut()[..3]
        );
    }

    [Fact]
    public void GoodsThatAreUsedAgainWereNotThereInTime()
    {
        Enter();
        Game.StartQuests("crew_lunch");
        var quest = Game.QuestOf("crew_lunch");
        Game.Give("coconut_macaroon", 3);
        Game.Give("hibiscus_jam", 2);
        Game.Wait(1);
        Assert.True(quest.CompletedInTime);
        var jam = Game.Item("hibiscus_jam").Id;
        Game.Storage.RemoveItem(jam, 1, ActionType.DebugOptions, AnalyticsOrigin.None);
        Game.Give("coconut_macaroon", 1);
        Assert.False(quest.CompletedInTime);

        Game.Sleep(TimeSpan.FromDays(2));
        Game.Give("hibiscus_jam", 1);
        Game.Wait(1);
        Assert.Equal((true, false), (quest.IsReadyToComplete, quest.CompletedInTime));
    }

    [Theory]
    [InlineData("Buy", 3)]
    [InlineData("Close", 0)]
    public void ABonusThatRanOutIsOfferedForGems(string answer, int planks)
    {
        Enter();
        Game.StartQuests(TIMED);
        Game.RestartInResort(TimeSpan.FromHours(1));
        Assert.EndsWith("clock-expired", Game.EntryOf(TIMED).m_questTimer.m_clock.Sprite!.Name);
        Game.Give("hibiscus_cooler", 2);
        Game.Until("Too late");
        var before = (Game.Gems, Coins: Game.ResortCoins, Planks: Game.Amount("planks"));

        Game.Tap("Claim");
        Game.Wait(0.5);
        Game.Tap(answer);

        Assert.Equal(
            (before.Gems - (planks > 0 ? 5 : 0), before.Coins + 80, before.Planks + planks),
            (Game.Gems, Game.ResortCoins, Game.Amount("planks"))
        );
        Assert.Equal("quest.dialog_end.heatwave", Game.HearOut()[0]);
    }

    [Fact]
    public void ASixthQuestMakesTheListScroll()
    {
        Enter();
        Game.StartQuests("flowers", "front_desk", "orchard", "lemonade_round!");
        Game.Wait(0.5);
        Assert.Equal([], Marks());

        Game.StartQuests("wagon", "sweets");
        Game.Wait(0.5);
        Assert.Equal(
            [FIRST, "orchard", "wagon", "sweets", "flowers", "front_desk", "lemonade_round!"],
            Game.ListedQuests
        );
        Assert.Equal(["Shadow", "More below", "New below"], Marks());
        Assert.Equal("2", List.m_below.m_notificationText.Text);

        var camera = Game.Find<TouchCamera>().Node;
        var view = camera.Position;
        Game.Drag("Quest flowers", "Quest first_mint");
        Game.Wait(1);
        Assert.Equal(["Shadow", "More above"], Marks());
        Assert.Equal((view, null), (camera.Position, Game.ShownQuest));

        Game.Wheel("Quest flowers", 5);
        Game.Wait(1);
        Assert.Equal(["Shadow", "More below", "New below"], Marks());

        Game.Tap("New below");
        Game.Wait(1);
        Assert.Equal("1", List.m_below.m_notificationText.Text);
        Game.Tap("More below");
        Game.Wait(1);
        Assert.Equal(["Shadow", "More above"], Marks());
        Assert.False(Game.Sees("Finished above"));
        Game.QuestOf(FIRST).Goals.ForEach(goal => goal.ForceComplete());
        Game.Wait(1);
        Assert.True(Game.Sees("Finished above"));
        Game.Tap("More above");
        Game.Wait(1);
        Assert.Equal("2", List.m_below.m_notificationText.Text);
        Assert.False(Game.Sees("Finished below"));

        Game.Drag("700,300", "500,300");
        Assert.NotEqual(view, camera.Position);
        Game.OpenQuest("lemonade_round!");

        string[] Marks() =>
            [
                .. (
                    (Node[])
                        [
                            List.m_shadowBackground,
                            List.m_upperArrow,
                            List.m_bottomArrow,
                            List.m_below.m_newQuestsNotification,
                        ]
                )
                    .Where(mark => mark.IsActive)
                    .Select(mark => mark.Name),
            ];
    }

    [Fact]
    public void APopUpWaitsForOtherScreensAndALevelUpHidesTheList()
    {
        Enter();
        Game.GainLevel();
        Game.StartQuests(TIMED);
        Game.Wait(1);
        Assert.Equal((false, null), (List.IsVisible, Game.ShownQuest));

        Game.Tap("Ok");
        Game.Until(() => Game.ShownQuest == TIMED);
        Assert.True(List.IsVisible);
        Game.Wait(0.5);
        Game.Tap("Ok");
        Game.Wait(1);
        Assert.Null(Game.ShownQuest);
    }

    [Fact]
    public void AGiftBoxHidesTheListUntilItIsOpened()
    {
        Enter(Row("errand", Goal("GetMeItem", "mint", 1)));
        Game.StartQuests("errand");
        Game.OpenQuest("errand");

        Game.Tap("Claim");
        Game.Until(Game.Resolve<ScreenManager>().IsShown<LootBoxScreen>);
        Game.Wait(1);
        Assert.False(List.IsVisible);

        Game.HearOut();
        Assert.True(Game.Sees($"Quest {FIRST}"));
    }
}
