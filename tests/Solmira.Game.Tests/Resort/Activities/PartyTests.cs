using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Activities.Party;
using Solmira.Resort.Activities.Party.Screens;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Friends;
using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Game.Tests.Resort.Activities;

public sealed class PartyTests : IDisposable
{
    private const string TENT = PartyRoomManager.KEY;

    private static readonly TimeSpan s_preparation = TimeSpan.FromMinutes(20);
    private static readonly TimeSpan s_duration = TimeSpan.FromDays(3);
    private static readonly string[] s_prizes = ["pickaxe", "dynamite", "tnt"];

    private readonly SharedTime m_time = new();
    private readonly OwnServer m_server;
    private GameDriver? m_game;

    public PartyTests()
    {
        m_server = new OwnServer(m_time);
        m_server.Running.Options.HasEvents = false;
    }

    private GameDriver Game => m_game!;
    private ScreenManager Screens => Game.Resolve<ScreenManager>();
    private string? Front => Screens.GetLastScreen()?.Key;
    private int[] Prizes => Array.ConvertAll(s_prizes, key => Game.Amount(key));

    private string Badge =>
        Game.Resolve<HUDPartyRoom>() is { m_notification.IsActiveSelf: true } hud ? hud.m_notificationText.Text : "";

    /// <summary>Each booth's light and boxes, and the bunting.</summary>
    private string Tent
    {
        get
        {
            var tent = Game.ViewOf(TENT).Node.FindInChildren<PartyRoomBuildingController>()!;
            var booths = tent.m_booths.Select(booth =>
                booth.Light.Get<SpriteRenderer>().Sprite!.Name.Split('-')[^1]
                + booth.Boxes.Count(box => box.IsActiveSelf)
            );
            return string.Join(' ', booths) + (tent.m_festiveLook.IsActiveSelf ? " festive" : "");
        }
    }

    public void Dispose()
    {
        m_game?.Dispose();
        m_server.Dispose();
    }

    [Fact]
    public void TheUnlockBringsAButtonThatCountsWhatCanBeFilled()
    {
        m_game = GameDriver.InResort(m_server.Launch);
        Assert.False(Game.Sees("Party"));

        Game.UnlockFeature(TENT);
        Game.Wait(1);
        Assert.Equal((1, 9, ""), (Game.Party.Id, Game.Party.TotalCrates, Badge));
        Assert.Single(
            Game.Party.Requirements.DistinctBy(booth => string.Join(' ', booth.Select(c => (c.ItemId, c.Quantity))))
        );

        Game.StockCrates(Game.Party.Requirements[0]);
        Assert.InRange(int.Parse(Badge), 3, 8);
        Game.StockCrates([.. Game.Party.Requirements.SelectMany(booth => booth)]);
        Assert.Equal("9", Badge);
        Game.OpenParty();
        Assert.True(Game.Sees("Guests leave in") && Game.Sees("Prize2") && Game.Sees("0/3"));
    }

    [Fact]
    public void ACrateShowsItsPayTakesTheGoodsAndPaysMoreInACoinEvent()
    {
        Begin();
        var crate = Game.Party.Requirements[0][0];
        var item = Game.Resolve<IItemManager>().GetItem(crate.ItemId);
        Game.Storage.ClearStorage(item.ItemType);
        Game.StockCrates(crate);
        Game.OpenParty();
        var (coins, xp) = (Game.ResortCoins, Game.Levels.CurrentXp);
        var popUp = Screens.GetScreen<CargoShipPopUpScreen>();

        Game.TapCrate(0, 2);
        Assert.True(popUp.Controller.Data.ShowBottom);
        Game.TapCrate(0, 0);
        var (pay, gain) = (popUp.Controller.Data.SoftCurrency, popUp.Controller.Data.DealXp);
        Assert.Equal((int)Math.Ceiling(item.BaseXp * 1.5 * crate.Quantity), gain);
        Assert.True(Game.Sees($"+{pay}") && !popUp.Controller.Data.ShowBottom && IsGlowing());
        Game.Tap("Load");
        Game.Wait(2);
        Assert.Equal((0, coins + pay, xp + gain), (Game.Amount(item.Key), Game.ResortCoins, Game.Levels.CurrentXp));
        Assert.False(IsGlowing());

        var (events, now) = (Game.Resolve<IEventDataStorage>(), Game.Resolve<ITimeManager>().UtcNow);
        events.AddEventModuleData(new SoftCurrencyMultiplierEventModuleData { Id = "thrice", Multiplier = 3 });
        events.AddEventData(new EventData { Id = "windfall", ModuleIds = ["thrice"] });
        Game.Resolve<IEventManager>().RegisterEvent("77", "windfall", new(now, now.AddHours(1)), false);
        Game.Give("hard_currency", 500);
        Game.FillCrate(1, 0);
        Game.Tap("Buy");
        Game.Wait(2);
        Assert.Equal((2, 0, coins + 4 * pay), (Game.Party.FilledCrates, Game.Amount(item.Key), Game.ResortCoins));

        bool IsGlowing() => Game.PartyScreen.Booths[1].Boxes[0].m_glow.IsActive;
    }

    [Fact]
    public void BoothsAndTentShowTheProgressAlsoAfterARestartWithoutTheServer()
    {
        Begin(isRestored: true);
        Assert.Equal("red0 red0 red0", Tent);
        Game.TapBuilding(TENT);
        Game.Wait(1);
        Game.ToleratesErrors = true;
        m_server.Stop();
        Game.FillBooth(1);
        Fill(2, 0);
        Game.Wait(90);
        Assert.Equal("red0 green3 yellow1", Tent);
        m_server.Start();
        Game.ForgetLog();

        Restart();
        Game.ToleratesErrors = false;
        Assert.Equal("red0 green3 yellow1", Tent);
        Game.OpenParty();
        Assert.True(Game.Sees("1/3") && Game.PartyScreen.Booths[1].m_checkImage.IsActive);
        Assert.Equal(0, Game.PartyScreen.m_slider.Value);
        Game.FillBooth(2);
        Assert.Equal((0.5f, "red0 green3 green3"), (Game.PartyScreen.m_slider.Value, Tent));
    }

    [Fact]
    public void AClaimPaysAGroupForEachFullBoothAndQuestsCountIt()
    {
        Begin();
        Game.StartQuests("garden_party", "full_house");
        Game.HearOut();
        Game.OpenParty();
        Game.Tap("Claim");
        Game.Until("Fill a whole booth first", 1);

        Game.FillBooth(0);
        Game.FillBooth(2);
        Game.DoubleClick("Claim", seconds: 0.2);
        Game.Wait(1);
        var popUp = Screens.GetScreen<PartyRoomPopUpScreen>();
        Assert.Equal([true, true, false], popUp.m_rows.Select(row => row.StatusImage.Sprite!.Name == CargoAssets.TICK));
        Assert.Contains("20m", popUp.m_descriptionText.Text);
        Game.DoubleClick("Confirm");
        Game.Wait(1);
        Assert.Equal([6, 2, 0], Prizes);
        Assert.True(Game.Sees("+6 Pickaxes  +1 Axe  +2 Dynamite +1 Compass"));
        Game.Wait(1.2);
        Assert.Equal((2, true, null), (Game.Party.Id, Game.Party.PartyStarted, Front));
        Assert.Equal([6, 1, 0], Progress());

        Game.Sleep(s_preparation);
        Game.OpenParty();
        Array.ForEach([0, 1, 2], booth => Game.FillBooth(booth));
        Game.Tap("Claim");
        Game.HearOut();
        Assert.Equal([12, 4, 1], Prizes);
        Assert.Equal([15, 2, 1], Progress());

        // Full booths that are never claimed make a party, but not a full one.
        Game.Sleep(s_preparation);
        Game.OpenParty();
        Array.ForEach([0, 1, 2], booth => Game.FillBooth(booth));
        RunOut();
        Assert.Equal([24, 3, 1], Progress());

        IEnumerable<int> Progress() =>
            Game.QuestOf("garden_party")
                .Goals.Concat(Game.QuestOf("full_house").Goals)
                .Select(goal => goal.DoneQuantity);
    }

    [Fact]
    public void ThePreparationIsSkippedForGemsOrAtItsEndForNothing()
    {
        Begin(isRestored: true);
        RunOut();
        Assert.Equal("green0 green0 green0 festive", Tent);
        Game.Storage.RemoveHardCurrency(Game.Gems - 5, ActionType.DebugOptions, AnalyticsOrigin.None, "");
        Game.OpenParty();
        Assert.True(Game.Sees("The next guests will ask for these") && !Game.Sees("Claim") && !Game.Sees("Crate0"));

        Skip();
        Assert.Equal(("IAP", false), (Front, Game.Party.Started));
        Game.Key(Key.Escape);
        Game.Wait(1);
        Game.HearOut();
        Game.Give("hard_currency", 2);
        var left = Game.Gems - 6;
        Skip();
        Assert.False(Game.Party.Started);
        Skip();
        Assert.Equal((left, true, "red0 red0 red0"), (Game.Gems, Game.Sees("Claim"), Tent));

        RunOut();
        Game.Sleep(s_preparation - TimeSpan.FromSeconds(20));
        Game.Until("Free", 1);
        Skip();
        Assert.Equal((left, true), (Game.Gems, Game.Party.Started));

        void Skip()
        {
            Game.Tap("Skip");
            Game.Wait(0.6);
        }
    }

    [Fact]
    public void ASkipOpensTheBoothsAlsoAfterTheClockWasSetBack()
    {
        Begin();
        RunOut();
        Game.Resolve<ITimeManager>().AddTimeOffset(-3600);

        Game.Party.SkipCooldown();

        Assert.True(Game.Party.Started);
    }

    [Fact]
    public void APartyThatRunsOutPaysNothingAndAPreparationWaitsForThePlayer()
    {
        // Only the game's own backend shares its clock.
        m_game = GameDriver.InResort();
        Begin();
        Game.OpenParty();
        Game.FillBooth(0);
        Game.Tap("Claim");
        Game.Wait(1);
        RunOut();
        Assert.Equal((2, "PartyRoom", true), (Game.Party.Id, Front, Game.Sees("Guests arrive in")));

        Restart(away: 3 * s_duration);
        Assert.Equal(2, Game.Party.Id);
        Assert.InRange(Game.Party.LeftTimeToEndPartyRoom, s_duration - TimeSpan.FromMinutes(1), s_duration);
        Game.OpenParty();
        Game.FillBooth(0);

        Restart(away: s_duration);
        Assert.Equal((3, false), (Game.Party.Id, Game.Party.Started));
        Assert.Equal([0, 0, 0], Prizes);
    }

    [Fact]
    public void GoodsBoughtForAPartyThatHasRunOutStayInStorage()
    {
        Begin();
        Game.Storage.ClearStorage(ItemType.BUD);
        Game.Give("hard_currency", 500);
        var (crate, coins) = (Game.Party.Requirements[0][0], Game.ResortCoins);
        Game.OpenParty();
        Game.FillCrate(0, 0);
        RunOut();

        Game.Tap("Buy");
        Game.Wait(1);

        Assert.Equal((0, coins, true), (Game.Party.FilledCrates, Game.ResortCoins, crate.CanDeliver));
    }

    [Fact]
    public void AVisitorSeesThePartyAndCannotJoinIt()
    {
        Begin(isRestored: true);
        Game.OpenParty();
        Fill(0, 1);
        Game.Wait(90);
        Game.Until(() => Game.IsSynced, 600);
        var hostId = Game.PlayerId;
        Game.Dispose();

        m_game = GameDriver.InResort(m_server.Launch with { Seed = 2 });
        Game.ChangeCity(() => Game.Resolve<FriendModeManager>().LoadGameAsFriendMode(hostId));
        Game.TapBuilding(TENT);
        Assert.Equal(("yellow1 red0 red0", null, false), (Tent, Front, Game.Sees("Features/Party")));
        RunOut();
        Assert.Equal(1, Game.Party.Id);
    }

    [Fact]
    public void ASavedPartyOutlivesItsLaneAndAPrizeButHasNoSuccessor()
    {
        m_server.EditTable("item", rows => rows.Add(Relic(rows)));
        m_server.EditTable("partyroomgroups", rows => rows[0]["rewards"]![1]!["p1"] = 999);
        Begin();
        Game.OpenParty();
        Game.FillBooth(0);

        m_server.EditTable("item", rows => rows.RemoveAt(rows.Count - 1));
        m_server.EditTable("tradelanes", rows => rows.First(row => (string?)row["key"] == TENT).Remove());
        m_server.RemoveTable("partyroomgroups");
        Game.ToleratesErrors = true;
        Restart();
        Game.OpenParty();
        Game.ClaimParty();
        Game.OpenParty();

        Assert.Equal([6, 0, 0], Prizes);
        Assert.Equal((null, null), (Game.Parties.CurrentPartyRoom, Front));
        Assert.Collection(
            Game.Errors.Select(error => error.Message).Distinct(),
            error => Assert.Contains("\"partyroomgroups\" is missing", error),
            error => Assert.Contains("PartyRoomTradeLane is null", error)
        );

        static JToken Relic(JArray items)
        {
            var relic = items.First(item => (string?)item["key"] == "jade_frog").DeepClone();
            (relic["id"], relic["key"], relic["resource"]) = (999, "lost_frog", "star");
            return relic;
        }
    }

    [Fact]
    public void AMalformedTableOffersARetry()
    {
        m_server.Write("data/partyroomgroups.json", """[{ "index": "first" }]""");
        m_game = GameDriver.Loaded(m_server.Launch);
        Game.ToleratesErrors = true;
        Game.Tap("Resort");
        Game.Until("Failed to load party room file");
    }

    private void Begin(bool isRestored = false)
    {
        if (m_game is null)
        {
            m_game = new GameDriver(m_server.Launch);
            m_time.Include(m_game);
            Game.Load();
            Game.EnterResort();
        }
        Game.Levels.DebugPlayerLevelUp(11);
        Game.UnlockFeature(TENT);
        if (isRestored)
            Game.RestoreTent();

        // The levels' retroactive rewards come at the next start.
        Restart();
    }

    private void Restart(TimeSpan away = default)
    {
        Game.RestartInResort(away);
        do
        {
            Screens.CloseAllScreens();
            Game.Wait(1);
            Game.HearOut();
        } while (Screens.ScreenStackCount > 0);
    }

    private void Fill(int booth, int crate)
    {
        Game.StockCrates(Game.Party.Requirements[booth][crate]);
        Game.FillCrate(booth, crate);
    }

    private void RunOut()
    {
        Game.Sleep(s_duration);
        Game.Wait(1);
    }
}
