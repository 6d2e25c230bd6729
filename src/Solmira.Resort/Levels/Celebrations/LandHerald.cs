using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Levels.Celebrations;

/// <summary>Leads to the sign of land that a new level allows to be opened, once the celebrations are over.</summary>
internal sealed class LandHerald(
    SignalBus signalBus,
    ScreenManager screenManager,
    TutorialManager tutorialManager,
    LootBoxService lootBoxService,
    LevelScreenHold levelScreenHold,
    IRequirementService requirementService,
    NeighborhoodService neighborhoodService,
    CameraManager cameraManager,
    DialogScreenController.Factory dialogFactory
) : IOnLoadComplete, ITickable
{
    /// <summary>For whatever else comes by itself to go first.</summary>
    private const float QUIET_SECONDS = 1;

    private readonly Queue<INeighborhoodModel> m_lands = [];
    private float m_quietSeconds;

    private bool IsMapInFront =>
        screenManager.ScreenStackCount == 0
        && !tutorialManager.HasActiveTutorial
        && !lootBoxService.IsGiving
        && !levelScreenHold.IsHeld;

    public static string DialogKey(INeighborhoodModel land) => $"new_land.{land.Key}";

    public void OnLoadComplete() => signalBus.Subscribe<OnScreenAfterHideSignal>(OnScreenAfterHide);

    public void Tick()
    {
        if (m_lands.Count == 0)
            return;
        m_quietSeconds = IsMapInFront ? m_quietSeconds + Time.Delta : 0;
        if (m_quietSeconds < QUIET_SECONDS)
            return;
        m_quietSeconds = 0;
        if (m_lands.Dequeue() is var land && !neighborhoodService.IsUnlocked(land.Id))
            LeadTo(land);
    }

    private void OnScreenAfterHide(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen is not LevelUpScreenBase { Controller.Level: var level } screen)
            return;
        foreach (var land in neighborhoodService.GetNextNeighborhoodsUnlock())
        {
            var levels = land.Requirements.Where(need => need is PlayerLevelRequirement or ResortLevelRequirement);
            if (levels.Any(IsNew) && levels.All(requirementService.CanConsume))
                m_lands.Enqueue(land);
        }

        bool IsNew(Requirement need) =>
            need is PlayerLevelRequirement player
                ? screen is LevelUpScreen && player.Level == level
                : screen is ResortLevelUpScreen && ((ResortLevelRequirement)need).Level == level;
    }

    private void LeadTo(INeighborhoodModel land)
    {
        cameraManager.MoveAndZoom(neighborhoodService.GetNeighborhoodCenter(land.Id), CameraZoom.Medium);
        var hint = new DialogScreenController.Data(
            DialogKey(land),
            new Vector2(0, -84),
            CanHideWithClick: true,
            Callback: null,
            AnchorPoint.Top
        );
        screenManager.GetScreen<DialogScreen>().Show(dialogFactory.Create(hint));
    }
}
