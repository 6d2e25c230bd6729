using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Powerups.Observatory;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Trade.Ships;
using static Solmira.Resort.Buildings.Powerups.PowerupType;

namespace Solmira.Game.Tests.Resort.Buildings;

public sealed class ObservatoryTests : BuildingTestBase
{
    private const string BLUE = "blueprint_1";
    private const string COUPON = "upgrade_building_coupom";

    private TechnologyCenterScreen Screen => Game.Resolve<ScreenManager>().GetScreen<TechnologyCenterScreen>();
    private BuildingUpgradeController Desk => Screen.SelectedBuildingContainer;
    private string Level => Desk.m_buildingLevelView.m_levelText.Text;

    private string Rows =>
        string.Join(
            ' ',
            Screen
                .m_scrollRect.Content.FindAll<TechnologyCenterUpgradeBuildView>()
                .Select(row => row.Info.Key + (row.m_canvasGroup.Alpha < 1 ? "?" : ""))
        );

    [Fact]
    public void OwnedBuildingsComeFirstAndTheOthersOnlyExplain()
    {
        const string LANES = "cargo_ship_1_lane_1? cargo_ship_1_lane_2? cargo_ship_1_lane_3?";
        Open("orchard");
        Assert.Equal(
            $"greenhouse orchard tea_house? {LANES} oil_press? fennick_university? sweet_kitchen? soap_kitchen? candle_studio?",
            Rows
        );
        Game.Tap("Cabinet/tea_house");
        Assert.Equal((true, "greenhouse"), (Game.Sees("You don't have this one yet"), Desk.Current!.Key));

        CloseScreens();
        Game.BuildingOf("oil_press").ForceImmediateBuildingUpgrade(1);
        Game.OpenObservatory();
        Assert.StartsWith($"greenhouse orchard oil_press tea_house? {LANES} fennick_university?", Rows);

        CloseScreens();
        Game.Powerups.BuildingPowerups.Remove("greenhouse");
        Game.Powerups.BuildingTypePowerups.Clear();
        Game.OpenObservatory();
        Assert.Equal("orchard", Desk.Current!.Key);

        CloseScreens();
        Game.Powerups.BuildingPowerups.Clear();
        Game.OpenObservatory();
        Assert.Equal(("", true, false), (Rows, Game.Sees("Nothing to improve yet"), Game.Sees("Upgrade")));
    }

    [Fact]
    public void AStepIsPaidOnceShownAndKept()
    {
        Open("tea_house");
        Own(BLUE, 4);
        Game.Tap("Cabinet/tea_house");
        Choose(GainSoftCurrency);
        Game.Tap("Cabinet/tea_house");
        Game.DoubleClick("Upgrade");
        Assert.Equal((3, "2"), (Game.Amount(BLUE), Level));
        Assert.True(Game.Sees("It worked! If only I knew why. Another?"));
        Assert.Equal(["+10%"], ValuesOf("tea_house"));

        // A saved building that stands nowhere has no model after a restart.
        Game.Resolve<BuildingService>().FetchBuilding(Guid.NewGuid(), byShop: true, "palm");
        Game.RestartInResort();
        CloseScreens();
        Game.OpenObservatory();
        Game.Tap("Cabinet/tea_house");
        Assert.Equal((3, "2"), (Game.Amount(BLUE), Level));
        Assert.Equal(["+10%"], ValuesOf("tea_house"));
    }

    [Fact]
    public void ACouponBuysOnlyAnOpenStep()
    {
        Game.GrantPowerups("tea_house", DecreaseTime, 5);
        Game.GrantPowerups("tea_house", IncreaseShelves);
        Open("tea_house");
        Own(BLUE, 9);
        Own(COUPON, 2);
        Game.Tap("Cabinet/tea_house");
        var steps = new List<OnBuildingPowerupUpgradeSignal>();
        Game.Resolve<SignalBus>().Subscribe<OnBuildingPowerupUpgradeSignal>(steps.Add);

        foreach (
            var (type, refusal) in new[]
            {
                (None, "Pick a flask first!"),
                (IncreaseShelves, "First raise the power level with other power-ups"),
                (DecreaseTime, "This one is as good as it gets"),
            }
        )
        foreach (var button in new[] { "Upgrade", "Coupon" })
        {
            if (type != None)
                Choose(type);
            Game.Tap(button);
            Assert.Contains(Game.See().Texts, text => text.Text == refusal && !text.Node.IsWithin(Screen.Node));
            Game.Wait(4);
        }
        Assert.Equal((true, false), (Game.Sees("IncreaseShelves/Gate"), Game.Sees("IncreaseXP/Gate")));
        Game.MoveTo("IncreaseShelves");
        Game.Until("Opens at power level 10");

        Choose(IncreaseXP);
        Game.Tap("Coupon");
        Assert.Equal(
            [new(Game.ModelOf("tea_house"), IncreaseXP, 1.1f, -1, 7, "tea_house", 8, 15, CouponUsed: true)],
            steps
        );
        Assert.Equal((9, 1, "8"), (Game.Amount(BLUE), Game.Amount(COUPON), Level));
    }

    [Fact]
    public void MissingBlueprintsCanBeBoughtUntilOnlyTheMaximumShows()
    {
        Game.GrantPowerups("greenhouse", DecreaseTime, 5);
        Game.GrantPowerups("greenhouse", IncreaseXP, 2);
        Game.GrantPowerups("greenhouse", IncreaseShelves, 2);
        Open();
        Own(GEMS, 100);
        Choose(IncreaseShelves);
        Game.Tap("Upgrade");
        Game.Wait(1);
        Game.Key(Key.Escape);
        Game.Wait(1);
        Choose(IncreaseXP);
        Assert.Equal("This one is as good as it gets", Desk.m_powerupText.Text);

        Choose(IncreaseShelves);
        Game.Tap("Upgrade");
        Game.Tap("Buy");
        Game.Until("Fully improved!");
        Assert.Equal((41, 0, "11"), (Game.Gems, Game.Amount("blueprint_3"), Level));
        Assert.Equal((false, false), (Game.Sees("Upgrade"), Game.Sees("Flasks")));
    }

    [Fact]
    public void InspectingGlidesToTheBuildingAndTapsIt()
    {
        Open();
        Game.Tap("Inspect");
        Game.Until(() => OpenScreens == 0);
        Game.Until(Game.FactoryScreen.IsShown, timeout: 10);
        Assert.InRange(
            Vector2.Distance(Game.WorldCamera.Node.Position, Game.ViewOf("greenhouse").CenterBuildingView()),
            0,
            0.5f
        );
    }

    [Fact]
    public void ABadgeTellsWhatCanBeBoughtAndLeadsToItsRow()
    {
        ReachLevel();
        var exhibit = Game.Exhibit(BuildingLevelView.Template(out var badge, isButton: true));
        badge.SetupView(Game.ModelOf("fennick_university"));
        Own(BLUE, 0);
        Own(COUPON, 0);
        Game.Tap(badge);
        Assert.Equal((true, false, true), (IsRed(), Glows(), Game.Sees("Restore the Observatory first")));

        Game.RestoreObservatory("tea_house", "orchard", "oil_press");
        Assert.True(IsRed());
        Game.BuildingOf("fennick_university").ForceImmediateBuildingUpgrade(1);
        Assert.Equal((false, false), (IsRed(), Glows()));
        foreach (var item in new[] { BLUE, COUPON })
        {
            Own(item, 1);
            Assert.True(Glows());
            Own(item, 0);
            Assert.False(Glows());
        }

        CloseScreens();
        Game.Tap(badge);
        exhibit.Destroy();
        Game.Wait(3);
        Assert.Equal("fennick_university", Desk.Current!.Key);
        Assert.Equal((false, true), (Game.Sees("Cabinet/orchard"), Game.Sees("Cabinet/oil_press")));

        bool IsRed() => badge.m_levelIcon.Color != Color.White;
        bool Glows() => badge.m_glow.IsActiveSelf;
    }

    [Fact]
    public void EachLaneIsImprovedByItself()
    {
        foreach (var lane in (int[])[0, 2])
            Game.Resolve<ICargoShipManager>().CargoShipUnlock(Game.BuildingOf("cargo_ship_1").Id, lane, isDebug: true);
        Open("cargo_ship_1");
        Own(BLUE, 1);
        Assert.StartsWith(
            "greenhouse cargo_ship_1_lane_1 cargo_ship_1_lane_3 tea_house? orchard? cargo_ship_1_lane_2?",
            Rows
        );
        Game.Tap("Pier 3");
        Choose(DecreaseTime);
        Game.Tap("Upgrade");
        Assert.Equal(
            [1, 1, 1, 0.92f],
            Enumerable
                .Range(-1, 4)
                .Select(lane => Game.Powerups.GetActivePowerupMultiplier("cargo_ship_1", DecreaseTime, lane))
        );
        Assert.Equal(
            ["greenhouse", "cargo_ship_1_lane_1", "cargo_ship_1_lane_3"],
            Game.Resolve<BuildingPowerupUpgradeService>().GetAvaliableBuildings()
        );
    }

    [Fact]
    public void StepsAddUpAndRaiseThePriceOfProductsOnly()
    {
        Game.GrantPowerups("tea_house", GainSoftCurrency, 3);
        Game.GrantPowerups("tea_house", IncreaseShelves, 2);
        Assert.Equal(2, Game.Powerups.GetActivePowerupMultiplier("tea_house", IncreaseShelves));
        Assert.Equal(0, Game.Powerups.GetActivePowerupMultiplier("no_such_model", IncreaseShelves));
        Assert.Equal(3, Game.Powerups.GetItemPriceWithModifiers(Game.Item("mint").Id));

        Game.EmptyStorage();
        Game.Give("lemonade", 1);
        Game.OpenStorage();
        Game.Tap("Shed");
        Game.Tap("lemonade");
        Game.Tap("Sell");
        Assert.Equal(17, Game.ResortCoins);
    }

    private void Open(params string[] ruins)
    {
        ReachLevel();
        Game.RestoreObservatory(ruins);
        CloseScreens();
        Game.OpenObservatory();
    }

    private void Choose(PowerupType type) => Game.Tap($"Flasks/{type}");

    private IEnumerable<string> ValuesOf(string key) =>
        Screen
            .UpgradeBuildViews.Single(row => row.Info.Key == key)
            .m_upgradeViews.Shown.Select(view => view.m_currentUpgradeValueText.Text);
}
