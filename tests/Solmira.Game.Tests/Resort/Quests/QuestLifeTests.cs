using Newtonsoft.Json.Linq;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.Quests;

namespace Solmira.Game.Tests.Resort.Quests;

/// <summary>Quests across levels, restarts and changes of their table.</summary>
public sealed class QuestLifeTests : QuestTestBase
{
    private const string FIRST = "first_mint";

    private QuestPersistence Saved => Game.Resolve<QuestPersistence>();

    [Fact]
    public void AParkedQuestStartsAtItsLevelAfterARestart()
    {
        Enter(Parked("later", level: 2));
        Game.StartQuests("later");
        Game.RestartInResort();
        Assert.Equal([FIRST], Game.ListedQuests);

        Game.GainLevel();

        Assert.Equal([FIRST, "later"], Game.ListedQuests);
        Assert.Empty(Saved.QuestWithoutRequirementList);
    }

    [Fact]
    public void ARepeatableQuestStartsEachRoundFromNothing()
    {
        const string KEY = "again!";
        var row = Row(
            KEY,
            Goal("GetMeItem", "lemon", 2),
            Goal("CollectItem", "lemon", 2),
            Goal("UseProduct", "lemon", 1)
        );
        ((JArray)row["rewards"]!).Add(JObject.Parse("""{ "$type": "QuestReward", "p1": "again!" }"""));
        Enter(row);
        var coins = Game.ResortCoins;
        Game.StartQuests(KEY);

        for (var round = 1; round <= 2; round++)
        {
            Assert.Equal([0, 0, 0], ProgressOf(KEY));
            Game.Give("lemon", 3);
            Game.SetAmounts(("lemon", 2));

            // The hand-over moves the last goal, when the quest has no record any more.
            Game.ClaimQuest(KEY);
            Assert.Equal((coins + 7 * round, 0), (Game.ResortCoins, Game.Amount("lemon")));
        }
        Assert.True(EntryShows(KEY, "New"));
    }

    [Fact]
    public void GoalsReadAsSentencesAndCountNoFurtherThanTheyAsk()
    {
        Enter(
            Row(
                "plenty",
                Goal("HaveBuildingModel", "bungalow", 2),
                Goal("GetMeItem", "lemon", 1),
                Goal("CollectItem", "soft_currency", 1200)
            )
        );
        Game.StartQuests("plenty");
        Game.Give("lemon", 3);
        Game.Give("soft_currency", 1100);

        Game.OpenQuest("plenty");

        Assert.All(
            ["Own 2 Bungalows", "1/2", "Bring 1 Lemon", "1/1", "1,100/1,200"],
            text => Assert.True(Game.Sees(text), text)
        );
    }

    [Fact]
    public void ProgressMarksAndTimersOutlastARestartAndABattle()
    {
        Enter(Row("seen", Goal("CollectItem", "lemon", 5)), Row("unseen", Goal("CollectItem", "aloe", 5)));
        Game.StartQuests("heatwave", "seen", "unseen");
        Game.Until(() => Game.ShownQuest == "heatwave");
        Game.OpenQuest("seen");
        Game.Tap("Ok");
        Game.Give("lemon", 3);
        var (limit, coins) = (Game.QuestOf("heatwave").TimeLimit, Game.ResortCoins);

        Game.LeaveResort();
        Game.EnterResort();
        AssertAsItWas();
        Game.RestartInResort();
        AssertAsItWas();

        void AssertAsItWas()
        {
            Assert.Equal([FIRST, "heatwave", "seen", "unseen"], Game.ListedQuests);
            Assert.Equal([3], ProgressOf("seen"));
            Assert.Equal((false, true), (EntryShows("seen", "New"), EntryShows("unseen", "New")));
            Assert.Equal((limit, coins, null), (Game.QuestOf("heatwave").TimeLimit, Game.ResortCoins, Game.ShownQuest));
        }
    }

    [Fact]
    public void AnErrandToStartWorkIsDoneOnceNoneIsLeft()
    {
        const string KEY = "shed_room";
        Enter();
        Game.StartQuests(KEY);
        var shed = Game.BuildingOf("shed");
        shed.ForceImmediateBuildingUpgrade(shed.Model.FindLastUpgradeLevel());
        Assert.Equal([0], ProgressOf(KEY));

        Game.RestartInResort();
        Game.ClaimQuest(KEY);

        Assert.Equal([FIRST, "timber"], Game.ListedQuests);
    }

    [Fact]
    public void ARewardAddedToAFinishedQuestComesOnceWithItsNotice()
    {
        Enter(Row("done", Goal("GetMeItem", "mint", 1)), Row("sequel", Goal("CollectItem", "aloe", 1)));
        Game.StartQuests("done");
        Game.ClaimQuest("done");
        var gems = Game.Gems;
        Server.EditTable(
            "quest",
            table =>
                Find(table, "done")["rewards"] = JArray.Parse(
                    """
                    [
                      { "$type": "ItemReward", "key": "a", "is_retroactive": true, "p1": 2, "quantity": 4 },
                      { "$type": "QuestReward", "key": "b", "is_retroactive": true, "p1": "sequel" },
                      { "$type": "QuestReward", "key": "c", "is_retroactive": true, "p1": "done" }
                    ]
                    """
                )
        );
        Game.HearsOfQuests = true;

        Game.RestartInResort();
        Assert.Equal([nameof(RetroactiveScreen)], Game.HearOut());
        Game.RestartInResort();
        Assert.Empty(Game.HearOut());

        Assert.Equal(gems + 4, Game.Gems);
        Assert.Equal([FIRST, "sequel"], Game.ListedQuests);
    }

    [Fact]
    public void ASaveOutlivesChangesOfTheTable()
    {
        var lemons = Goal("CollectItem", "lemon", 5);
        Enter(
            Row("gone", lemons),
            Parked("parked", level: 9),
            Row("changed", lemons, Goal("PutProductInProduction", "mint", 2))
        );
        Game.StartQuests("gone", "parked", "changed");
        Game.Give("lemon", 3);
        Game.StartJobs("mint");
        Server.EditTable(
            "quest",
            table =>
            {
                Find(table, "gone").Remove();
                Find(table, "parked").Remove();
                Find(table, "changed")["goals"]![0]!["p1"] = "aloe";
                ((JArray)Find(table, "changed")["goals"]!).Add(Goal("GetMeItem", "ginger", 1));
            }
        );

        Game.RestartInResort();

        Assert.Equal([FIRST, "changed"], Game.ListedQuests);
        Assert.Equal([3, 1, 0], ProgressOf("changed"));
        Assert.Empty(Saved.QuestWithoutRequirementList);
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("unknown class")]
    [InlineData("unknown building")]
    public void ABrokenTableStopsTheLoadAndCostsNoProgress(string damage)
    {
        Enter(Row("kept", Goal("CollectItem", "lemon", 5)));
        Game.StartQuests("kept");
        Game.Give("lemon", 3);
        JArray sound = [];
        Server.EditTable(
            "quest",
            table =>
            {
                sound = (JArray)table.DeepClone();
                table.Clear();
                table.Add(Row("bad", Goal(damage == "unknown class" ? "Juggle" : "HaveBuildingModel", "casino", 1)));
            }
        );
        if (damage == "missing")
            Server.RemoveTable("quest");
        Game.ToleratesErrors = true;
        Game.Restart();
        Game.Load();
        Game.Tap("Resort");
        Game.Until("Failed to load quest file", timeout: 120);
        Assert.Equal(damage == "unknown building", Game.Errors.Any(error => error.Message.Contains("\"bad\"")));

        Server.Stop();
        Server.Write("data/quest.json", sound.ToString());
        Server.Start();
        Game.RestartInResort();

        Assert.Equal([3], ProgressOf("kept"));
    }

    [Fact]
    public void AClaimMadeWithoutTheServerIsKept()
    {
        Enter(Row("errand", Goal("GetMeItem", "mint", 1)));
        Game.StartQuests("errand");
        var coins = Game.ResortCoins;
        Game.ToleratesErrors = true;
        Server.Stop();

        Game.ClaimQuest("errand");
        Game.Quit();
        Server.Start();
        Game.RestartInResort();

        Assert.Equal((coins + 7, "errand"), (Game.ResortCoins, Saved.GetLastQuestDone()));
        Assert.Equal([FIRST], Game.ListedQuests);
    }

    [Fact]
    public void AQuestCanBeForcedOrRemovedButNotClaimedEarly()
    {
        Enter(Row("errand", Goal("CollectItem", "lemon", 5)));
        var (quest, coins) = (Game.QuestOf("errand"), Game.ResortCoins);
        Game.StartQuests("errand");
        Assert.Throws<InvalidOperationException>(() => Game.Quests.CompleteActiveQuest(quest));
        QuestManager.ForceCompleteGoalsByQuest(quest);
        Assert.True(quest.IsReadyToComplete);

        Game.Quests.RemoveActiveQuest(quest);
        Game.HearOut();
        Assert.Equal([FIRST], Game.ListedQuests);
        Game.StartQuests("errand");
        Game.Give("lemon", 1);

        Assert.Equal([1], ProgressOf("errand"));
        Assert.Equal(coins, Game.ResortCoins);
    }

    [Fact]
    public void AnOlderRecordLosesItsDoublesAndGainsTimersAndParkedKeys()
    {
        Enter(Parked("later", level: 9));
        Saved.Populate(
            """
            {
              "m_activePersistedQuests": [{ "m_key": "heatwave" }, { "m_key": "heatwave", "IsNew": true }],
              "m_questWithoutRequirementList": [{ "key": "later" }, { "key": "gone" }]
            }
            """
        );
        Saved.IsDirty = true;

        Game.RestartInResort();

        Assert.Equal([FIRST, "heatwave"], Game.ListedQuests);
        Assert.True(Game.Sees("19m"));
        Assert.False(Game.QuestOf("heatwave").IsNew);
        Assert.Equal(["later"], Saved.QuestWithoutRequirementList);
        Assert.Empty(Saved.GetDeprecatedQuestWithoutRequirementList());
    }

    [Fact]
    public void ASaveFromBeforeTheFirstTakingsGoesOnWithThemAndItsErrands()
    {
        Enter();
        Saved.Populate(
            """
            {
              "m_completedQuests": ["tea_house", "first_tea", "trading_post"],
              "m_activePersistedQuests": [{ "m_key": "first_deal", "GoalKeyDoneQuantities": { "COMPLETE_DEAL__": 1 } }]
            }
            """
        );
        Saved.IsDirty = true;

        Game.RestartInResort();
        Game.HearOut();

        Assert.Equal([FIRST, "first_deal", "front_desk"], Game.ListedQuests);
        Assert.Equal([0], ProgressOf("first_deal"));
        QuestManager.ForceCompleteGoalsByQuest(Game.QuestOf("first_deal"));
        Game.ClaimQuest("first_deal");
        Game.HearOut();
        Assert.Equal([FIRST, "spare_bed", "front_desk", "flowers"], Game.ListedQuests);
    }

    private static JObject Parked(string key, int level)
    {
        var row = Row(key, Goal("CollectItem", "lemon", 1));
        row["requirements"] = JArray.Parse($$"""[{ "$type": "PlayerLevelRequirement", "quantity": {{level}} }]""");
        return row;
    }
}
