using Solmira.Hosting.Seeing;
using Solmira.Resort.Activities.Party;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Editing.Objects;
using Solmira.Resort.Events.Modules;

namespace Solmira.Driving.Monkeying;

// What only the resort's map answers to, and the luck without which a player without a plan would stay poor.
internal sealed partial class Monkey
{
    private static readonly Dictionary<string, double> s_resortLeanings = new()
    {
        ["hud.build"] = 12,
        ["Housing"] = 3,
        ["Decorations"] = 6,
        ["Buy"] = 15,
        ["Place"] = 15,
        ["Flip"] = 2,
        ["Store"] = 2,
        ["Confirm"] = 5,
        ["Upgrade"] = 8,
        ["UnlockButton"] = 8,
        ["Chest"] = 8,
        ["Clean"] = 15,
        ["Party"] = 6,
        ["Load"] = 20,
        ["Bag"] = 8,
        ["More"] = 15,
        ["Play"] = 3,
        ["Friends"] = 2,
        ["Visit"] = 5,
        ["Event"] = 8,
        ["Claim"] = 8,
        ["Join"] = 15,
        ["Start"] = 15,
    };

    /// <summary>On the bare map of its own resort, with no lesson running.</summary>
    public bool IsFree => game.IsAtHome && IsMapOpen && !game.World.IsInEditMode && game.Lesson is null;

    private bool IsMapOpen =>
        game.IsInResort
        && !game.IsLessonSteering
        && (game.World.IsInEditMode || game.Resolve<ScreenManager>().ScreenStackCount == 0);

    private bool IsPlacingByLesson => game.IsInResort && game.IsLessonSteering && game.World.IsThereABuildSelected();

    private void Roam()
    {
        var mayInherit = game.IsAtHome && !game.World.IsInEditMode && game.Lesson is null;
        (double Weight, Action Do)[] pastimes =
        [
            (10, CallAtBuilding),
            (2, CallAtFixable),
            (4, CarryBuilding),
            (3, ClickAnywhere),
            (3, Pan),
            (1, TurnWheel),
            (1, DragWithOtherButton),
            (game.World.IsThereABuildSelected() ? 25 : 0, ClickFreeLand),
            (game.IsAtHome ? 2 : 0, HaveWindfall),
            (mayInherit ? 0.6 : 0, Inherit),
            (mayInherit ? 2 : 0, CallAtTemple),
            (mayInherit ? 2 : 0, CallAtClub),
            (mayInherit ? 2 : 0, JoinInEvents),
            (mayInherit && game is { IsNewPlayer: false, IsNewGuest: false } ? 0.1 : 0, ChangeDevice),
            (1, SleepForHours),
        ];
        Weighted(pastimes, pastime => pastime.Weight).Do();
    }

    private void CallAtBuilding()
    {
        if (FindBuilding() is { } building)
            Click(Sight.ToScreen(building.Point), building.ToString());
    }

    private void CallAtFixable()
    {
        if (game.Fixables is [_, ..] fixables)
            CallAt(OneOf([.. fixables]).Node);
    }

    private void CallAt(Node thing)
    {
        game.WorldCamera.Node.Position = thing.Position;
        Pass(0);
        if (game.IsRunning && !thing.IsDestroyed && game.See().Examine(thing) is { } seen)
            Click(Sight.ToScreen(seen.Point), seen.ToString());
    }

    /// <summary>A lesson that wants a building placed keeps the rest of the map still.</summary>
    private void MoveLifted()
    {
        if (Chance(0.5))
            ClickFreeLand();
        else if (game.See().Examine(game.Lifted.Node) is { } lifted)
            Drag(lifted.ToString(), Sight.ToScreen(lifted.Point), AnyPoint(), hold: 0);
    }

    private void CarryBuilding()
    {
        var lifted = game.World.CurrentSelected is { } held && Chance(0.7) ? game.See().Examine(held.Node) : null;
        if ((lifted ?? FindBuilding()) is not { } building)
            return;
        var from = Sight.ToScreen(building.Point);
        var to = Chance(0.2) ? AnyPoint() : Vector2.Lerp(from, AnyPoint(), 0.3f);
        Drag(building.ToString(), from, to, hold: Between(0.7, 1.5) * MovableObject.CLICK_TO_SELECT_TIME);
    }

    /// <summary>Puts the camera over one. First a model and then one of it, or it would find little but streets.</summary>
    private Sighting? FindBuilding()
    {
        var model = Weighted(
            game.Resolve<BuildingService>().BuildingViews.GroupBy(view => view.Building?.Model),
            views =>
                (
                    views.Key?.Key == BuildingPowerupUpgradeService.TECHNOLOGY_CENTER_KEY ? 16
                    : views.Key?.Type == BuildingType.Decoration ? 1
                    : 4
                ) * (game.Land.IsLockedLand(views.First().Node.Position) ? 0.25 : 1)
        );
        var view = OneOf([.. model]);
        Note($"look at {view.Node.Name}");
        game.WorldCamera.Node.Position = view.Node.Position;
        Pass(0);
        return game.IsRunning && !view.IsDestroyed ? game.See().Examine(view.RendererParent) : null;
    }

    private void ClickFreeLand()
    {
        var lifted = game.Lifted;
        var side = Math.Max(lifted.IsoTile.Size.X, lifted.IsoTile.Size.Y);
        var middle = game.Map().CellToWorld(game.FreeLand(side, side)) + lifted.BuildingView.FootprintCenter;
        Click(game.WorldCamera.WorldToScreen(middle), "free land");
    }

    private void Pan() => Drag("the map", AnyPoint(), AnyPoint());

    private void DragWithOtherButton()
    {
        var (button, from) = (OneOf([MouseButton.Right, MouseButton.Middle]), AnyPoint());
        Note($"drag with the {button} button");
        Input.MovePointer(from);
        Input.SetButton(button, isHeld: true);
        Glide(from, AnyPoint());
        if (game.IsRunning)
            Input.SetButton(button, isHeld: false);
    }

    private void HaveWindfall()
    {
        Note("have a windfall");
        game.Give("soft_currency", m_random.Next(1, 4000));
        game.Give("hard_currency", m_random.Next(1, 60));
        foreach (var item in game.Resolve<IItemManager>().GetItems())
            if (item.ItemType != ItemType.CURRENCY && StorageManager.ShouldStorageItem(item.ItemType) && Chance(0.2))
                game.Give(item.Key, m_random.Next(1, 8));
        if (Chance(0.6))
            game.GainXp(1 + (int)(Between(0, 2) * game.Levels.XpLeftToLevelUp));
        if (Chance(0.3))
            game.GainAppeal(m_random.Next(1, 150));
    }

    /// <summary>What would take hours to earn: the means for more land, or a ruin in working order.</summary>
    private void Inherit()
    {
        var land = game.Land.Neighborhoods.Select(one => one.NeighborhoodId).Where(id => !game.Land.IsUnlocked(id));
        if (game.BuildingOf(BuildingPowerupUpgradeService.TECHNOLOGY_CENTER_KEY).IsLocked && Chance(0.6))
        {
            Note("inherit the observatory");
            game.RestoreObservatory("tea_house");
        }
        else if (game.Parties.CurrentPartyRoom is not { } party)
        {
            Note("inherit a party");
            game.UnlockFeature(PartyRoomManager.KEY);
        }
        else if (party is { Started: true, FilledLanes: 0 } && Chance(0.5))
        {
            Note("inherit the goods for a booth");
            game.StockCrates(party.Requirements[0]);
        }
        else if (land.Order().ToList() is [var next, ..])
        {
            Note($"inherit the costs of land {next}");
            game.GiveCostsOf(next);
            game.LookAtLand(next);
        }
    }

    /// <summary>Events come with a late level, and their tokens with days of work.</summary>
    private void JoinInEvents()
    {
        if (!game.Resolve<FeatureManager>().IsFeatureUnlocked(FeatureKeys.EVENT))
        {
            Note("inherit the events");
            game.UnlockFeature(FeatureKeys.EVENT);
            return;
        }
        foreach (var running in game.Events.GetCurrentEvents().Where(one => one.HasModule<MilestonesEventModule>()))
        {
            Note($"find tokens of {running.Data.Id}");
            game.Give(running.Milestones.EventItem.Key, OneOf([3, 40, 400]));
        }
    }

    private void SleepForHours()
    {
        var hours = OneOf([1, 5, 25]);
        Note($"sleep for {hours} h");
        game.Sleep(TimeSpan.FromHours(hours));
    }
}
