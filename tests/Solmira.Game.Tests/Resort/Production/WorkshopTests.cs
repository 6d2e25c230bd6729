using Solmira.Game.Tests.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Events;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Workshops;

namespace Solmira.Game.Tests.Resort.Production;

public sealed class WorkshopTests : BuildingTestBase
{
    private const string MILL = "oil_press";
    private const string COLLEGE = "fennick_university";
    private const string OIL = "mint_oil";
    private const string COUPON = "speed_up_product_coupom";
    private const string BUSY = "This machine is busy";
    private const string AD = "WatchAd";

    public WorkshopTests()
    {
        Game.BuildProducers(MILL, COLLEGE);
        ReachLevel();
        Game.EmptyStorage();
        Own(GEMS, 100);
        Own(COUPON, 0);
    }

    /// <summary>What the counter says under each machine.</summary>
    private string Counter =>
        string.Join(
            '|',
            Game.Machines.Where(machine => machine.Node.IsActive)
                .Select(machine =>
                    (machine.CanTimer ? machine.m_controls.Timer.m_text : machine.m_controls.FinishText).Text
                )
        );

    private GameFactoryData Row => (GameFactoryData)Game.Hall.Controller.GetGameFactory().GameFactoryData!;

    [Fact]
    public void OneDragStartsEveryEmptyMachineAndABusyOneComplains()
    {
        Own("mint", 9);
        Own("lavender", 3);
        Game.OpenHall(MILL);
        Assert.Equal(("Empty|Empty", ("x9", false)), (Counter, Stock(OIL)));

        Game.Press(Game.PacketOf(OIL).m_itemView.Icon);
        Game.MoveTo(Game.Machines[0].m_machineState);
        Game.MoveTo(Game.Machines[1].m_machineState);
        Game.Release();
        Assert.Equal([OIL, OIL], Game.QueueOf(MILL));
        Assert.Equal((("x1", true), false, true), (Stock(OIL), Game.Sees(BUSY), Game.Hall.IsJobSoundPlaying));

        // The next card is lifted over the machines like the first.
        var lavender = Game.PacketOf("lavender_oil");
        Game.Press(lavender.m_itemView.Icon);
        Game.MoveTo(Game.Machines[0].m_machineState);
        Assert.Equal((true, true), (lavender.DragNContinue.Canvas!.OverrideSorting, Game.Sees(BUSY)));
        Game.Release();
        Assert.Equal((2, 3), (Game.QueueOf(MILL).Count, Game.Amount("lavender")));
    }

    [Fact]
    public void ADragThatHasStartedAJobOffersNothingForTheNextMachine()
    {
        Own("mint", 5);
        Game.OpenHall(MILL);

        Game.Press(Game.PacketOf(OIL).m_itemView.Icon);
        Game.MoveTo(Game.Machines[0].m_machineState);
        Game.MoveTo(Game.Machines[1].m_machineState);
        Game.Release();
        Assert.Equal((1, false), (Game.QueueOf(MILL).Count, Game.Sees("BuyMissingItemScreen/Buy")));

        Game.Press(Game.PacketOf(OIL).m_itemView.Icon);
        Game.MoveTo(Game.Machines[1].m_machineState);
        Game.Until("BuyMissingItemScreen/Buy");
    }

    [Theory]
    [InlineData(4)]
    [InlineData(1)]
    public void ABusyMachineOnTheWayToAnEmptyOneComplainsNoLonger(int mint)
    {
        Own("mint", mint);
        Game.StartJobs("lavender_oil");
        Game.OpenHall(MILL);
        Game.Press(Game.PacketOf(OIL).m_itemView.Icon);
        Game.MoveTo(Game.Machines[0].m_machineState);
        Assert.True(Game.Sees(BUSY));
        Game.MoveTo(Game.Machines[1].m_machineState);
        Game.Wait(0.2); // It fades.
        Assert.Equal((false, mint == 1), (Game.Sees(BUSY), Game.Sees("A Little Short")));
        Game.Release();
    }

    [Fact]
    public void ALevelOrARankLocksACardUntilItIsReached()
    {
        Own("mint", 4);
        Own("vanilla", 3);
        Game.JobOf(OIL).Requirements.Add(new ResortLevelRequirement(8));
        Game.OpenHall(MILL);
        Assert.Equal(("Level 19", "Rank 8"), (Stock("vanilla_oil").Text, Stock(OIL).Text));
        foreach (var product in new[] { OIL, "vanilla_oil" })
            Game.Drag(
                ((Target)Game.PacketOf(product).m_itemView.Icon).In(Game.See())!.Point,
                Game.Machines[0].m_machineState
            );
        Assert.Empty(Game.QueueOf(MILL));

        while (Game.Levels.CurrentLevel < 19)
            Game.GainLevel();
        Assert.Equal("x3", Stock("vanilla_oil").Text);
    }

    [Fact]
    public void MissingInputsAreBoughtForTheMachineThatWasReached()
    {
        Own("mint", 1);
        Game.OpenHall(MILL);
        Game.FeedMachines(OIL, 1);
        Game.Until("BuyMissingItemScreen/Buy");
        Game.Key(Key.Escape);
        Game.Wait(1);
        Assert.Equal(("Empty|Empty", 100, 1), (Counter, Game.Gems, Game.Amount("mint")));

        Game.FeedMachines(OIL, 1);
        Game.Tap("BuyMissingItemScreen/Buy");
        Game.Wait(1);
        Assert.Matches(@"^Empty\|\dm\d\ds$", Counter);
        Assert.Equal((99, 0), (Game.Gems, Game.Amount("mint")));
    }

    [Fact]
    public void GemsOrACouponFinishAMachineForGood()
    {
        Game.StartJobs(OIL, "lavender_oil");
        Own(COUPON, 1);
        Own(GEMS, 0);
        Game.OpenHall(MILL);
        Game.Tap("Machine/GemPrice");
        Game.LeaveStore();
        Assert.False(Game.Machines[0].IsCompleted);

        Own(GEMS, 100);
        var price = Game.Machines[0].SpeedUpCost;
        Game.Tap(Game.Machines[0].SpeedUpButton);
        Game.Wait(0.3);
        Assert.Equal((100, false), (Game.Gems, Game.Machines[0].IsCompleted));
        Game.Tap(Game.Machines[0].SpeedUpButton);
        Game.Tap(Game.Machines[1].m_controls.Coupon);
        Assert.Equal(("Ready!|Ready!", 100 - price, 0), (Counter, Game.Gems, Game.Amount(COUPON)));
        Assert.False(Game.Hall.IsJobSoundPlaying);

        Game.RestartInResort();
        Game.OpenHall(MILL);
        Assert.Equal("Ready!|Ready!", Counter);
    }

    [Fact]
    public void MachinesAreBoughtWorkWhileTheGameIsClosedAndAreSweptEmpty()
    {
        Own("mint", 12);
        Own("coconut", 3);
        Game.OpenHall(MILL);
        Game.BuyMachine();
        Assert.Equal((3, "18"), (Game.Machines.Count, Game.Hall.m_buySlotButton.PriceText.Text));
        Game.BuyMachine();
        Assert.Equal((72, false), (Game.Gems, Game.Sees("Add a machine")));
        Game.FeedMachines("coconut_oil", 1);
        Game.FeedMachines(OIL, 3, 0, 2);

        Game.RestartInResort(TimeSpan.FromSeconds(200));
        Game.OpenHall(MILL);
        Assert.Matches(@"^Ready!\|[23]\ds\|Ready!\|Ready!$", Counter);

        Game.Give("planks", Game.Storage.GetCapacityLeft(ItemType.WEED_MILL_ITEM));
        var (xp, refusals) = (Xp, 0);
        Game.Resolve<SignalBus>().Subscribe<OnStorageFullSignal>(_ => refusals++);
        Game.CollectMachines(2, 3);
        Assert.Equal(
            (0, 2, true),
            (Game.Amount(OIL), refusals, Game.Sees("Not enough room: sell a little in the Red Barn, or enlarge it"))
        );

        Own("planks", 0);
        Game.CollectMachines(3);
        Assert.Equal(1, Game.Amount(OIL));
        Game.CollectMachines(0, 3);
        Assert.Equal((3, xp + 18), (Game.Amount(OIL), Xp));
        Game.LetWork(160);
        Assert.Equal("Empty|Ready!|Empty|Empty", Counter);
        Game.Drag("1070,330", "400,330", seconds: 0.5);
        Assert.Equal("Empty|Empty|Empty|Empty", Counter);
    }

    [Fact]
    public void TheCollegeDrawsABlueprintThatPaysForAPowerup()
    {
        Own("mint_tea", 3);
        Game.RestoreObservatory();
        Game.OpenHall(MILL);
        Game.Tap("Next");
        Assert.Equal(
            (true, "Empty", "resort/places/workshop/fennick_university_middle"),
            (Game.Sees("BOTANICAL COLLEGE"), Counter, Game.Hall.m_backgroundWorkshop.Sprite!.Name)
        );
        Game.Tap("HowTo");
        Game.Until("How the College works");
        Game.Key(Key.Escape);
        Game.Wait(1);

        Game.FeedMachines("blueprint_1", 0);
        Game.LetWork(675);
        var plotter = (FennickUniversityScreenItem)Game.Machines[0];
        Assert.Equal(
            0.75 * FennickUniversityScreenItem.PaperPosition.Max,
            plotter.m_paperImage.Node.AnchoredPosition.Y,
            1.0
        );
        Assert.Equal(FennickUniversityScreenItem.GetPaperColor(ItemID.Blueprint_1), plotter.m_paperImage.Color);
        Assert.Equal(
            (true, "resort/goods/mint_tea"),
            (Game.Sees("Drawing..."), plotter.m_requirementItemImage.Sprite!.Name)
        );
        Game.LetWork(225);
        Assert.Equal(("Ready!", false), (Counter, plotter.m_requirementItemImage.Node.IsActive));
        Game.CollectMachines(0);

        Game.Tap("Previous");
        Game.Tap("HowTo");
        Game.Until("How the Mill works");
        CloseScreens();
        Game.OpenObservatory();
        Game.Tap("DecreaseTime");
        Game.Tap("Upgrade");
        Assert.Equal(0, Game.Amount("blueprint_1"));
        Assert.True(Game.Powerups.GetActivePowerupMultiplier("greenhouse", PowerupType.DecreaseTime) < 1);
    }

    [Fact]
    public void AnAdShortensAllMachinesAndReturnsByTheHallsRule()
    {
        Game.StartJobs(OIL, "coconut_oil", "blueprint_1");
        var ads = Game.ConnectAds();
        Game.OpenHall(MILL);
        var ends = Game.Machines.ConvertAll(machine => machine.DateToComplete);

        ads.Failure = new(AdError.INTERNET_FAIL_ERROR_CODE, "offline");
        Game.Tap("Skip 2m");
        Game.Until("GenericScreen");
        Game.Wait(1);
        Game.Key(Key.Escape);
        Game.Wait(1);
        ads.Failure = null;
        Game.Tap(AD);
        Assert.Equal(ends.Select(end => end.AddSeconds(-120)), Game.Machines.Select(machine => machine.DateToComplete));
        Game.LetWork(70);
        Assert.False(Game.Sees(AD));

        // Collecting brings the mill's back; the college's waits for the clock.
        Game.CollectMachines(0);
        Game.Tap("Next");
        Game.Tap(AD);
        Game.HurryMachine(0);
        Game.CollectMachines(0);
        Own("mint_tea", 3);
        Game.FeedMachines("blueprint_1", 0);
        Assert.False(Game.Sees(AD));
        Game.Tap("Next");
        Assert.True(Game.Sees(AD));
        Game.Sleep(TimeSpan.FromSeconds(675));
        Game.Tap("Next");
        Assert.True(Game.Sees(AD));
        Assert.Equal(["workshop_speed_up", "workshop_speed_up", "fennick_university_speed_up"], ads.Shown);
    }

    [Fact]
    public void APowerupBoughtThroughTheBadgeShortensTheCountdownAndUpgradingClosesTheHall()
    {
        Game.RestoreObservatory();
        Own("blueprint_1", 5);
        Own("planks", 10);
        Own("nails", 4);
        Own(COINS, 20000);
        Game.StartJobs("lemon_oil");
        Game.OpenHall(MILL);
        var end = Game.Machines[0].DateToComplete;

        Game.Tap("Plaque/PowerupLevel");
        Game.Wait(2);
        Game.Tap("DecreaseTime");
        Game.Tap("Upgrade");
        Game.Wait(2);
        Assert.True(Game.Machines[0].DateToComplete < end);

        CloseScreens();
        Game.OpenHall(MILL);
        Game.Tap("Plaque/Upgrade");
        Game.Wait(1);
        Game.Tap(UPGRADE);
        Game.Wait(1);
        Assert.Equal((true, false), (Game.BuildingOf(MILL).IsUpgrading, Game.Hall.IsShown()));
    }

    [Fact]
    public void AnEventsCardComesAndGoesAndItsJobOutlastsTheTable()
    {
        Game.Catalogue(
            new Item
            {
                Id = 900,
                Key = "holly_oil",
                ItemType = ItemType.WEED_MILL_ITEM,
                EventId = "fair",
            }
        );
        Own("mint", 4);
        Game.OpenHall(MILL);
        Game.BuyMachine();
        Row.JobsByLevels[1]
            .Add(
                new Job
                {
                    Id = 900,
                    Rewards = [new ItemReward(900, 1)],
                    Requirements = Game.JobOf(OIL).Requirements,
                }
            );
        Game.Resolve<IEventDataStorage>().AddEventData(new EventData { Id = "fair" });
        var now = Game.Resolve<ITimeManager>().UtcNow;
        Game.Resolve<IEventManager>().RegisterEvent("1", "fair", new(now, now.AddMinutes(1)), isOnline: false);
        Game.Wait(2);
        Assert.Equal(7, Game.Hall.WorkshopJobs.Count(card => card.Node.IsActive));
        Game.FeedMachines(OIL, 2);
        Assert.False(Game.Sees(AD));

        // The table loses the job, and the machine that it stands on.
        Row.JobsByLevels[1].Remove(Game.JobOf(OIL));
        Game.Production.GetFactoryItemPersistence(Game.Hall.CurrentFactory.Guid).BoughtSlots = 0;
        Game.LetWork(200);
        Game.Wait(2);
        Assert.Equal((5, "Empty|Empty|Ready!"), (Game.Hall.WorkshopJobs.Count(card => card.Node.IsActive), Counter));
        Game.CollectMachines(2);
        Assert.Equal((1, "Empty|Empty"), (Game.Storage.GetItemAmount(50), Counter));
    }

    [Fact]
    public void AMachineAndACardCanBeWorkedFromOutsideTheScreen()
    {
        Game.StartJobs("blueprint_1");
        Game.OpenHall(COLLEGE);
        var plotter = (FennickUniversityScreenItem)Game.Machines[0];
        Game.LetWork(450);
        plotter.JobItem!.CompleteJob();
        plotter.OnJobDone();
        Assert.Equal(Vector2.Zero, plotter.m_paperImage.Node.AnchoredPosition);
        Game.Step();
        Assert.True(plotter.ItemIcon.IsActive);
        plotter.CollectProduct();
        Assert.False(plotter.ItemIcon.IsActive);

        var card = Game.Resolve<WorkshopJobView.Factory>().Create(Game.Hall.Node);
        card.SetJob(Game.JobOf("blueprint_4"), Game.Hall.CurrentFactory, _ => { });
        Assert.Equal("Level 21", card.m_itemView.HorizontalText.Text);
    }

    private (string Text, bool IsOnRed) Stock(string product)
    {
        var face = Game.PacketOf(product).m_itemView.Face;
        return (face.Text.Text, face.Tag!.Sprite == Art.Get("kit/tag-short"));
    }
}
