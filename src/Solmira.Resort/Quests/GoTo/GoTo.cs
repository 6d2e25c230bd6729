using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Quests.Hud;
using Solmira.Resort.Quests.Screens;
using Solmira.Resort.Shop.Construction.Screens;
using Solmira.Resort.UI;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Quests.GoTo;

/// <summary>What a goal's lens does: it leads to where the goal can be advanced, or says why it cannot.</summary>
internal interface IGoTo
{
    void ExecuteGoTo();

    void MoveAndClickOnBuilding(BuildingView? buildingView);

    /// <summary>The camera has arrived.</summary>
    void MoveCallback(BuildingView buildingView);

    /// <summary>Plays a conversation, and then returns to the goal's screen.</summary>
    void ShowFullDialog(string key);
}

/// <inheritdoc cref="IGoTo"/>
internal abstract class GoTo<TGoal> : IGoTo
    where TGoal : GoalBase
{
    protected const string HELP = "quest.dialog_help.";
    private const float SECONDS_TO_SCROLL = 0.6f;

    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    [Inject]
    protected readonly CameraManager m_cameraManager = null!;

    [Inject]
    protected readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly DialogManager m_dialogManager = null!;

    [Inject]
    private readonly DialogScreenController.Factory m_dialogScreenControllerFactory = null!;

    [Inject]
    private readonly ShopScreenController.Factory m_shopControllerFactory = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly HUDQuests m_hudQuests = null!;

    public TGoal Goal { get; set; } = null!;

    public abstract void ExecuteGoTo();

    public void MoveAndClickOnBuilding(BuildingView? buildingView)
    {
        if (buildingView is null)
        {
            Log.Warning("Trying to use a move go to with a null building view");
            return;
        }

        // The player may move the building during the flight, which gives it a new view.
        var building = buildingView.Building;
        m_cameraManager.MoveAndZoom(
            buildingView.HasTimerPositionOverride ? buildingView.Node.Position : buildingView.CenterBuildingView(),
            CameraZoom.Near,
            () =>
            {
                if (building?.View is { } view)
                    MoveCallback(view);
            },
            CameraTweenSpeed.Slow
        );
    }

    public virtual void MoveCallback(BuildingView buildingView) =>
        buildingView.Building?.Behaviour.OnExternalViewClick(Vector2.Zero, buildingView);

    public void ShowFullDialog(string key)
    {
        if (m_dialogManager.ContainsDialogKey(key))
            ShowDialog(new(key, null), LeaveGoalScreen());
        else
            Log.Warning($"[GoTo] Dialog key: {key} not found");
    }

    /// <param name="position">From the middle of the screen, clear of what the dialog talks about.</param>
    protected void ShowMiniDialog(string key, Vector2 position)
    {
        if (m_dialogManager.ContainsDialogKey(key))
            ShowDialog(new(key, position, CanHideWithClick: true, null, AnchorPoint.Center), null);
        else
            Log.Warning($"[{GetType().Name}] Dialog {key} not found.");
    }

    protected void ShowDialog(DialogScreenController.Data data, Action? onAfterHide) =>
        m_screenManager.GetScreen<DialogScreen>().Show(m_dialogScreenControllerFactory.Create(data), null, onAfterHide);

    protected bool IsNeighborhoodUnlocked(BuildingView view) => m_neighborhoodManager.IsUnlocked(view.Node.Position);

    /// <summary>Goes to a building if it stands on the player's land.</summary>
    protected void Approach(BuildingView view)
    {
        if (IsNeighborhoodUnlocked(view))
            MoveAndClickOnBuilding(view);
        else
            OnNeighborhoodLocked();
    }

    protected virtual void OnNeighborhoodLocked() =>
        m_announcer.Refuse("floating_text.neighborhood_locked_no_parameter");

    /// <summary>Goes to a building, or to its model's card in the shop if there is none.</summary>
    protected void ApproachOrShop(BuildingView? view, IBuildingModel model)
    {
        if (view is null)
            OpenShopOn(model);
        else
            Approach(view);
    }

    protected ShopScreen OpenShop(ShopItemCategory category)
    {
        var shop = m_screenManager.GetScreen<ShopScreen>();
        shop.ShowScreenOnTab(category, m_shopControllerFactory.Create(new(ShowCategoryScreen: false)));
        return shop;
    }

    protected void OpenShopOn(IBuildingModel model)
    {
        var category = m_screenManager.GetScreen<ShopScreen>().FindTabCategoryByItemId(model.Id);
        var shop = OpenShop(category);
        if (category == ShopItemCategory.Decorations)
            shop.ForceFilterTabChange(shop.FindTabFilterByItemId(model.Id));
        Layout.Rebuild(shop.Node);
        if (shop.GetActiveItens().Find(card => card.ItemKey == model.Key) is not { } wanted)
            return;
        shop.ScrollToItem(wanted);
        wanted.Node.PunchScale(0.12f, 1.5f, vibrato: 4).Delay(SECONDS_TO_SCROLL).Unscaled();
    }

    /// <returns>What brings the screen back.</returns>
    private Action? LeaveGoalScreen()
    {
        if (Goal.ParentQuest.FindScreen(m_screenManager) is { } screen)
        {
            screen.Hide();
            return () => screen.Show();
        }
        if (m_hudQuests.EntryOf(Goal.ParentQuest) is not { } entry)
            return null;
        m_screenManager.GetScreen<QuestScreen>().Hide();
        return entry.ShowQuest;
    }
}
