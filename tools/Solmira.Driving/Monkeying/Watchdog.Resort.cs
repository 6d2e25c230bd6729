using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Tiles;

namespace Solmira.Driving.Monkeying;

// The resort's dead ends, and what must be there again when the player comes back.
internal sealed partial class Watchdog
{
    private const double LONGEST_MUDDLE = 1.5;
    private const double LONGEST_WAIT = 6;

    private static readonly string[] s_hudButtons = ["Build", "Battle"];

    private Scene? m_resort;
    private Scene? m_visited;
    private Estate? m_estateAtLoad;
    private bool m_isEstateSaved = true;

    /// <summary>As last seen; null until the resort has been entered.</summary>
    public Estate? Estate { get; private set; }

    /// <summary>From before the cover fades, through which the monkey can click. A visit ends a frame before its scene does.</summary>
    private bool IsAtHome
    {
        get
        {
            if (game.Runtime.Scenes.Active.Name == SceneNames.CITY && game.Visits.IsFriendMode)
                m_visited = game.Runtime.Scenes.Active;
            return game.HasLoadedResort && game.Runtime.Scenes.Active != m_visited;
        }
    }

    private IEnumerable<string> AskedForToday =>
        game.DailyTasks.ActiveDailyTask?.Goals.OfType<GetMeItemGoal>().Select(goal => goal.Item.Key) ?? [];

    /// <summary>It must be seen before the monkey has changed anything.</summary>
    private bool HasJustEnteredResort => m_resort != game.Runtime.Scenes.Active && IsAtHome;

    /// <summary>The act may lead away from what the monkey has bought since the last look.</summary>
    public void BeforeAct()
    {
        if (game.IsRunning && IsAtHome)
            CheckEstate();
    }

    /// <param name="isSaving">If not, or in a lesson, the resort may fall back as far as to what it was loaded with.</param>
    public void BeforeQuit(bool isSaving)
    {
        if (IsAtHome && (!isSaving || game.Lesson is not null))
            (Estate, m_isEstateSaved) = (m_estateAtLoad, false);
    }

    private void CheckResort()
    {
        CheckEstate();
        var world = game.World;
        var (isLifted, hasButtons) = (world.IsThereABuildSelected(), Screens.IsShown<DragObjectScreen>());
        var isAtRest = !world.IsInEditMode && Screens.ScreenStackCount == 0 && !Pointer.IsDown && game.Lesson is null;
        Limit(world.IsInEditMode && !hasButtons, LONGEST_MUDDLE, "Edit mode has been without its buttons");
        Limit(hasButtons != isLifted, LONGEST_MUDDLE, "The buttons and the lifted building have been apart");
        Limit(isAtRest && !game.Resolve<TouchCamera>().CanMove, LONGEST_MUDDLE, "The map has refused to pan");
        Limit(isAtRest && !s_hudButtons.All(IsTappable), LONGEST_MUDDLE, "The HUD has been out of reach");
        Limit(
            isAtRest && game.Resolve<BuildingService>().BuildingViews.Any(IsAstray),
            LONGEST_MUDDLE,
            "A building has been left in the air"
        );
        Limit(isAtRest && game.Levels.LevelsToCollectRewardsQueue.Count > 0, LONGEST_WAIT, "A level has waited");
        Limit(isAtRest && game.Resolve<LootBoxService>().LootBoxQueue.Count > 0, LONGEST_WAIT, "A gift has waited");
        if (isAtRest)
            CheckShopCounts();
    }

    private void CheckVisit()
    {
        Limit(game.World.IsInEditMode, 0, "Another's resort has been edited");
        Limit(
            Screens.ScreenStackCount == 0 && !IsTappable("Home"),
            LONGEST_MUDDLE,
            "The way home has been out of reach"
        );
    }

    private void CheckEstate()
    {
        var (estate, scene) = (Estate.Of(game), game.Runtime.Scenes.Active);
        var fault = estate.FaultSince(Estate);
        if (m_resort != scene)
        {
            if (m_isEstateSaved && Estate is not null)
                fault ??= estate.ChangeSince(Estate, AskedForToday);
            // A lesson may have given something under the fading cover already.
            (m_resort, m_estateAtLoad, m_isEstateSaved) = (
                scene,
                game.Lesson is null ? estate : Estate ?? estate,
                true
            );
        }
        Estate = fault is null ? estate : throw Failure(fault);
    }

    private void CheckShopCounts()
    {
        var shop = game.Resolve<IShopItemManager>();
        foreach (var copies in Estate!.Buildings.GroupBy(building => building.Model))
            if (
                copies.All(copy => copy.Cell is not { } cell || game.Land.IsNeighborhoodUnlocked(cell))
                && shop.GetBuildingQuantity(game.ModelOf(copies.Key).Id) is var counted
                && counted != copies.Count()
            )
                throw Failure($"The shop counts {counted} of {copies.Key}, and there are {copies.Count()}");
    }

    private bool IsTappable(string name) =>
        game.Runtime.Scenes.FindByName(name) is { } button && PointerTargets.PointOn(button) is not null;

    private bool IsAstray(BuildingView view) =>
        view.SpriteRenderer?.SortingLayer == SortingLayers.TILEMAP_EDITOR
        || view.Node.FindInParents<Tilemap>() != game.Map()
        || view.Node.FindInParents<TileInjector>()?.Position != game.CellOf(view);
}
