using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Game.Tests.Journeys;

/// <summary>The screens between two fights, under the player's pointer.</summary>
public sealed class CampaignJourneys : IDisposable
{
    private const string QUIT_QUESTION = "Leaving so soon?";

    private readonly GameDriver m_game = GameDriver.Loaded();

    private DeckService Deck => m_game.Resolve<DeckService>();
    private string[] DeckKeys => [.. Deck.PlayerDeck.Select(slot => slot?.data.Key ?? "")];
    private string? SelectedStage => m_game.Resolve<PreBattleSharedInfo>().CurrentSelectedStage?.StageData.Key;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheFirstStartOffersStageOneToGlofAlone()
    {
        m_game.Tap("Stage 3");
        m_game.Until("This stage is still locked");
        Assert.Equal("stage_fp_01", SelectedStage);

        m_game.Visit("Play");
        Assert.Equal(["CharacterSelection"], m_game.OpenScreens);
        AssertSees(
            "Stage 1 - Driftwood Cove",
            "Slot 1/Hero glof",
            "Slot 2/Empty slot",
            "Slot 5/Empty slot",
            "Enemy grunt"
        );
        Assert.Equal(PowerOf("glof"), TextIn("TeamPower", 1));
    }

    [Fact]
    public void TheMapDragsSidewaysWithoutSelectingAndRestsWithoutGarbage()
    {
        const int FRAMES = 600;
        m_game.ClearStages(3);
        Restart();
        var map = m_game.Find<MapScreen>();
        var before = map.ScrollValue;
        m_game.Drag("Stage 3", "Stage 2");
        m_game.Wait(3);
        Assert.True(map.ScrollValue > before);
        Assert.Equal("stage_fp_04", SelectedStage);

        m_game.WatchesRecords = false;
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        m_game.Step(FRAMES);
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - allocated) / FRAMES, 0, 128);
    }

    [Fact]
    public void TheSettingsSayWhereTheyAre()
    {
        m_game.Tap("Settings");
        m_game.Until("You will find the settings in your resort");
    }

    [Fact]
    public void AWinPaysRevealsTheHeroAndMovesTheMapOn()
    {
        m_game.Visit("Play", "Start");
        m_game.DecideStage(isWon: true);
        AssertSees("Victory!", "Glof", "100 %", "200");
        m_game.Press("FinishBattleScreen/Reward");
        m_game.Until(() => m_game.OpenScreens is [_, "TooltipGeneric"]);
        m_game.Release();

        m_game.Visit("Home");
        m_game.Until("Fenna");
        m_game.Visit("Continue");
        Assert.Equal(["Map"], m_game.OpenScreens);
        Assert.Equal(("stage_fp_02", "200"), (SelectedStage, TextIn("Coins")));
        Assert.False(m_game.Sees("Stage 1/Prize"));
        AssertSees("Stage 2/Prize");

        m_game.Visit("Stage 1", "Play", "Start");
        m_game.DecideStage(isWon: true);
        AssertSees("60");
        m_game.Visit("NextStage");
        Assert.Equal(["CharacterSelection"], m_game.OpenScreens);
        Assert.Equal(("stage_fp_02", 260), (SelectedStage, m_game.Coins));
    }

    [Fact]
    public void RetryKeepsTheTeamAndGoesWithTheLastHeart()
    {
        m_game.Visit("Play", "Start");
        var stage = m_game.Battle.CurrentStage.StageData;
        m_game.UntilPreparation();
        m_game.Resolve<BattleManaManager>().AddMana(6);
        m_game.Buy("glof", 3, 2);
        m_game.Visit("Card glof", "Enhance");
        for (var retry = 1; retry <= stage.Retries; retry++)
        {
            m_game.DecideStage(isWon: false);
            var leftover = m_game.Battle.BattleInfo.CurrentMana;
            m_game.Visit("Retry");
            m_game.UntilPreparation();
            Assert.Same(m_game.Grid.GetNodeByIndex(new Int2(3, 2)), m_game.Unit("glof").InitialGridNode);
            Assert.Equal(2, m_game.Unit("glof").CurrentMergeStatsData.MergeLevel);
            Assert.Equal(leftover + stage.RetryMana, m_game.Resolve<BattleManaManager>().CurrentMana);
            Assert.Equal(retry, NodeNamed("Hearts").Children.Count(heart => heart.Name == "heart-empty"));
        }
        m_game.DecideStage(isWon: false);
        AssertSees("Defeat");
        Assert.False(m_game.Sees("Retry"));
        m_game.Visit("Home");
        Assert.Equal(("stage_fp_01", 0), (SelectedStage, m_game.Coins));
    }

    [Fact]
    public void ADefeatSpeaksOfSilverWhileThereIsAnyToSpend()
    {
        m_game.GiveCoins(100);
        m_game.Visit("Play", "Start");
        m_game.DecideStage(isWon: false);
        Assert.Contains("silver", m_game.Find<FinishBattleScreen>().m_defeatText.Text);

        m_game.Visit("Heroes", "CharacterListScreen/Hero glof", "Upgrade", "Continue");
        m_game.Visit("CharacterDetailScreen/Back", "CharacterListScreen/Back");
        Assert.Contains(
            "new levels once you start this stage again",
            m_game.Find<FinishBattleScreen>().m_defeatText.Text
        );
    }

    [Fact]
    public void RetreatingFromADefeatAsksWhileARetryCouldSaveWonRounds()
    {
        m_game.SetUpFight(new FightPlan([new("glof", 3, 2)], [new("grunt", 6, 2)]) { Rounds = 2 });
        m_game.Ready();
        m_game.Units.Enemies.ForEach(enemy => enemy.Fell());
        m_game.FinishRound();
        m_game.DecideStage(isWon: false);
        m_game.Visit("FinishBattleScreen/Home");
        AssertSees("Retreat?");
        m_game.Visit("GenericScreen/Cancel");
        Assert.Equal(["FinishBattle"], m_game.OpenScreens);
        m_game.Visit("Heroes", "CharacterListScreen/Home");
        Assert.Equal(["FinishBattle"], m_game.OpenScreens);
        m_game.Visit("Heroes", "CharacterListScreen/Hero glof", "CharacterDetailScreen/Home");
        Assert.Equal(["FinishBattle"], m_game.OpenScreens);

        m_game.Visit("FinishBattleScreen/Home", "GenericScreen/Confirm");
        Assert.Equal(["Map"], m_game.OpenScreens);
    }

    [Fact]
    public void LeavingAVictoryByWayOfTheListClosesItAndPaysOnce()
    {
        m_game.Visit("Play", "Start");
        m_game.DecideStage(isWon: true);
        m_game.Visit("Heroes", "Continue", "CharacterListScreen/Hero glof", "CharacterDetailScreen/Back");
        m_game.Visit("CharacterListScreen/Home");
        Assert.Equal(["Map"], m_game.OpenScreens);
        Assert.Equal(200, m_game.Coins);
    }

    [Fact]
    public void ALevelCostsItsCoinsOnceAndIsRefusedWithoutThem()
    {
        m_game.GiveCoins(350);
        m_game.Visit("Heroes", "Hero glof");
        DoubleClick("Upgrade");
        m_game.Until("Level 2");
        var stats = m_game.Units.GetStatsBasedOnLevel(Deck.PlayerDeck[0]!.data, 2, 1)!;
        Assert.Equal($"{(int)(stats.Attack * stats.AttackSpeed)}", TextIn("Stat dps", 2));
        Assert.Equal(250, m_game.Coins);

        m_game.Visit("Continue", "Upgrade", "Continue");
        m_game.Tap("Upgrade");
        m_game.Until("Not enough silver");
        m_game.Visit("CharacterDetailScreen/Back");
        AssertSees("LV.3");
        m_game.Visit("Back");
        Assert.Equal("50", TextIn("Coins"));
    }

    [Fact]
    public void TheHighestLevelOffersNoOther()
    {
        m_game.GiveCoins(9000);
        m_game.Resolve<BattleUnitLevel>().SaveCharacterLevel("glof", Deck.PlayerDeck[0]!.maxLevel);
        m_game.Visit("Heroes", "Hero glof");
        Assert.Equal(PowerOf("glof"), TextIn("Power"));
        m_game.Tap("Upgrade");
        m_game.Until("Already at the highest level");
        Assert.Equal(9000, m_game.Coins);
    }

    [Fact]
    public void TheDeckAndAllElseOutliveARestart()
    {
        m_game.ClearStages(2);
        m_game.GiveCoins(130);
        m_game.UnlockHeroes("fenna", "pemba", "marlo", "skulk", "arcila");
        var dealt = DeckKeys;
        Restart();
        Assert.Equal(dealt, DeckKeys);

        m_game.Visit("Play", "Hero glof");
        Assert.True(m_game.Sees("Details"));
        m_game.Visit("TeamPower");
        Assert.False(m_game.Sees("Details"));

        // A level-up in the middle of an edit, which is then called off.
        m_game.Visit("Hero fenna", "Replace", "CharacterListScreen/Hero fenna", "Details", "Upgrade");
        m_game.Visit("Continue", "CharacterDetailScreen/Back", "CharacterListScreen/Back");
        Assert.Equal(dealt, DeckKeys);
        Assert.Equal(2, Deck.PlayerDeck[1]!.currentLevel);
        Assert.Equal(PowerOf(dealt), TextIn("TeamPower", 1));

        m_game.Visit("Hero glof", "Replace", "CharacterListScreen/Hero pemba");
        Assert.False(m_game.Sees("Select"));
        m_game.Visit("CharacterDetailScreen/Back", "CharacterListScreen/Hero arcila", "Select");
        Restart();
        Assert.Equal(["arcila", .. dealt[1..]], DeckKeys);
        Assert.Equal((2, 30, "stage_fp_03"), (Deck.PlayerDeck[1]!.currentLevel, m_game.Coins, SelectedStage));
    }

    [Fact]
    public void AnEmptyTeamIsToldWhyItCannotFight()
    {
        m_game.Visit("Play");
        Deck.OverridePlayerDeck([], saveDeck: false);
        m_game.Tap(m_game.See().Find("Start")!.Point);
        m_game.Until("Put at least one hero in your team!");
        Assert.Null(m_game.Battle.RoundState);
    }

    [Fact]
    public void ADeckSavedEarlyDoesNotComeBackWithTheSixthHero()
    {
        m_game.Visit("Play", "Hero glof", "Replace", "CharacterListScreen/Hero glof", "Select");
        m_game.UnlockHeroes("fenna", "pemba", "marlo", "skulk", "arcila");
        Restart();
        Assert.Equal(["glof", "fenna", "pemba", "marlo", "skulk"], DeckKeys);
    }

    [Theory]
    [InlineData(
        """[{"key":"gone"},{"key":"skulk","mana_cost":[99]},null,7,{"key":"glof"},{"key":"oru"}]""",
        ",skulk,,,glof"
    )]
    [InlineData("""{"key":"glof"}""", "glof,fenna,pemba,marlo,skulk")]
    [InlineData("[{", "glof,fenna,pemba,marlo,skulk")]
    public void ADamagedDeckKeepsWhatItCan(string saved, string expected)
    {
        m_game.UnlockHeroes("fenna", "pemba", "marlo", "skulk", "arcila", "gone");
        m_game.Resolve<StagePersistence>().AddUnlockedStage("stage_gone");
        m_game.GiveCoins(70);
        FennickPlayerPrefs.Set(DeckService.DECK_KEY, saved);
        Restart();

        Assert.Equal(expected, string.Join(',', DeckKeys));
        Assert.All(Deck.GetPlayerDeckAsUnitData(), hero => Assert.Contains(hero, m_game.Units.AllyUnitDatas));
        Assert.Equal((6, 70, "stage_fp_01"), (Deck.AllUnlockedCharacters.Count, m_game.Coins, SelectedStage));
        m_game.Visit("Play", "Start");
        Assert.Equal(Deck.IsPlayerDeckEmpty(), m_game.Battle.RoundState is null);
    }

    [Fact]
    public void TheFirstClickSelectsTheNameAndMarkupShowsAsTyped()
    {
        m_game.Tap("pencil");
        m_game.Type("<size=99>B");
        m_game.Tap("PlayerName");
        m_game.Key(Key.End);
        m_game.Type("o");
        m_game.Key(Key.Enter);
        Restart();
        AssertSees("<size=99>Bo");
        Assert.Equal("<size=99>Bo", m_game.Find<MapScreen>().m_playerName.Text);
    }

    [Fact]
    public void TheListFiltersAndTheDetailsExplainThemselves()
    {
        m_game.UnlockHeroes("fenna", "arcila", "pemba");
        m_game.Visit("Heroes");
        m_game.Visit("ClassFilter", "Ranger");
        Assert.Equal(["fenna", "arcila"], ListedHeroes());
        m_game.Visit("RarityFilter", "Legendary");
        Assert.Equal(["arcila"], ListedHeroes());

        m_game.Visit("Hero arcila");
        AssertSees("Far Sight", "Starfall", "Health");
        m_game.Press("Skill ultimate");
        m_game.Until("An ultimate skill is unleashed when the hero's energy bar is full.");
        m_game.Release();
        m_game.Visit("AllStats");
        m_game.Press("Stat attack_speed");
        m_game.Until("How many attacks the hero makes in a second.");
        m_game.Release();

        m_game.Visit("CharacterDetailScreen/Back", "RarityFilter", "All rarities", "ClassFilter", "All classes");
        Assert.Equal(24, ListedHeroes().Length);
    }

    [Fact]
    public void EscapeClosesOneScreenAtATimeAndThenAsksToQuit()
    {
        m_game.Visit("Play", "Hero glof", "Replace", "RarityFilter");
        Escape();
        m_game.Visit("CharacterListScreen/Hero glof", "Details");
        Assert.Equal(["CharacterSelection", "CharacterList"], Escape());
        Assert.Equal(["CharacterSelection"], Escape());
        Assert.Equal("glof", DeckKeys[0]);
        Assert.Equal(["Map"], Escape());
        Assert.False(m_game.Sees(QUIT_QUESTION));
        Escape();
        AssertSees(QUIT_QUESTION);
        Assert.Equal(["Map"], Escape());

        // While the map is still on its way out.
        m_game.Tap("Play");
        Assert.Equal(["CharacterSelection"], Escape());
    }

    [Fact]
    public void EscapePausesAFightAndGoesOnWithIt()
    {
        m_game.SetUpFight(new FightPlan([new("glof", 3, 2)], [new("grunt", 4, 2)]) { EnemyHealth = 5 });
        m_game.Ready();
        m_game.Resolve<SignalBus>().Fire(new ShowGenericScreenNonUISignal(new(() => { }, null, "A notice", "")));
        Assert.Empty(Escape());

        m_game.Key(Key.Escape);
        var pausedAt = Time.Now;
        m_game.Wait(2);
        Assert.Equal(pausedAt, Time.Now);
        AssertSees("Resume");

        Assert.Empty(Escape());
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void AHeroWhoseSlotIsOpenStaysOnTheMapAndInTheSave()
    {
        m_game.Visit("Play", "Hero glof", "Replace");
        Deck.SaveDeck();
        m_game.Visit("CharacterListScreen/Home");
        AssertSees("Figure");
        Assert.NotNull(m_game.Find<MapScreen>().m_avatar.Sprite);

        Deck.LoadSavedDeck();
        Assert.Equal("glof", DeckKeys[0]);
    }

    [Fact]
    public void AGreyedButtonSaysWhy()
    {
        m_game.Visit("Play");
        m_game.Tap(m_game.See().Find("Spell slot 1")!.Point);
        m_game.Until("This spell is still to be won");
    }

    [Fact]
    public void ThePickerMarksWhoIsInTheTeam()
    {
        m_game.UnlockHeroes("fenna", "pemba", "marlo", "arcila", "skulk");
        m_game.Visit("Play", "Hero glof", "Replace");
        AssertSees("CharacterListScreen/Hero fenna/In team");
        Assert.False(m_game.Sees("CharacterListScreen/Hero skulk/In team"));
    }

    [Fact]
    public void AHeroWithoutAPlaceInTheTeamIsPointedOutUntilTheyHaveBeenOnOffer()
    {
        m_game.UnlockHeroes("fenna", "pemba", "marlo", "arcila");
        m_game.Visit("Play", "Back");
        Assert.False(m_game.Sees("Play/Newcomer"));

        m_game.UnlockHeroes("skulk");
        m_game.Visit("Play");
        m_game.Until("To bring Skulk, click a hero and press Replace");
        m_game.Visit("Back");
        m_game.MoveTo("Play/Newcomer");
        m_game.Until("Skulk Is Waiting");

        m_game.Visit("Play", "Hero glof", "Replace");
        m_game.Restart();
        m_game.Load();
        Assert.False(m_game.Sees("Play/Newcomer"));
    }

    [Fact]
    public void ADoubleClickDoesNotReachTheNextScreen()
    {
        DoubleClick("Play");
        Assert.Equal(["CharacterSelection"], m_game.OpenScreens);
        m_game.Visit("Slot 2/Empty slot");
        DoubleClick("CharacterListScreen/Back");
        Assert.Equal(["CharacterSelection"], m_game.OpenScreens);
        DoubleClick("Start");
        Assert.Single(m_game.AnalyticsEvents("matchStart"));
    }

    private void AssertSees(params string[] targets) => Assert.All(targets, target => Assert.True(m_game.Sees(target)));

    private Node NodeNamed(string name) => m_game.Runtime.Scenes.FindByName(name)!;

    private string TextIn(string node, int index = 0) => NodeNamed(node).FindAll<Label>()[index].PlainText;

    private string PowerOf(params string[] heroes) =>
        $"{heroes.Sum(key => m_game.Units.GetUnitCurrentPower(Deck.GetCharacterDeckInfo(key)!)):N0}";

    private string[] ListedHeroes() =>
        [
            .. m_game
                .Find<CharacterListScreen>()
                .CharacterListViews.Where(card => card.Node.IsActive)
                .Select(card => card.CurrentData?.data.Key ?? ""),
        ];

    private void Restart()
    {
        m_game.Restart();
        m_game.Load();
        m_game.Wait(1);
    }

    private string[] Escape()
    {
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        return m_game.OpenScreens;
    }

    private void DoubleClick(string target)
    {
        m_game.Tap(target);
        m_game.Wait(0.2);
        var input = m_game.Runtime.Get<InputSystem>();
        input.PressPointer(Pointer.Position);
        input.ReleasePointer(Pointer.Position);
        m_game.Wait(1);
    }
}
