using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Has a building's next level paid for, with what the player lacks given to them. If it cannot be, the tutorial ends.</summary>
internal sealed class ClickOnUpgradeScreenButtonTutorialStep : TutorialStep<OnScreenBeforeHideSignal>
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    protected override void OnStart()
    {
        var screen = m_screenManager.GetScreen<UpgradeBuildingScreen>();
        if (!screen.IsShown())
            Skip("UpgradeBuildingScreen must been shown. Skipping this step.");
        else if (!screen.UpgradeButtonIsActive)
            Skip("UpgradeBuildingScreen Restore button os not active. Skipping this step.");
        else
        {
            m_storageManager.Provide(screen.ItemRequirements, AnalyticsOrigin.None, isExact: true);
            Point(
                new(screen.m_upgradeButton.Node, PointerDirection.Down, PointerType.CURVE_ARROW),
                [screen.m_upgradeButton.Node]
            );
        }
    }

    private void Skip(string warning)
    {
        Log.Warning(warning);
        EndTutorial();
    }
}

/// <summary>
/// Points at one way out of the upgrade screen, and waits until a building is unlocked or the screen has closed.
/// Nothing calls this yet.
/// </summary>
/// <param name="confirmButton">Has the unlocking confirmed; otherwise, the screen closed.</param>
internal sealed class ClickToUnlockTutorialStep(bool confirmButton = true) : TutorialStep<OnBuildingUnlockedSignal>
{
    private const float DELAY = 0.25f;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        var screen = m_screenManager.GetScreen<UpgradeBuildingScreen>();
        if (!screen.IsShown())
        {
            GiveUp("Upgrading building screen should be open");
            return;
        }
        Listen<OnScreenAfterHideSignal>(signal =>
        {
            if (signal.Screen == screen)
                ForceComplete();
        });
        Run(Coroutiner.DoWaitForSeconds(() => Select(screen), DELAY));
    }

    private void Select(UpgradeBuildingScreen screen)
    {
        var button = confirmButton
            ? screen.m_upgradeButton.Node
            : screen.Node.FindInChildren<UIScreenCloseButton>()!.Node;
        Point(new(button, confirmButton ? PointerDirection.Left : PointerDirection.Right), [button]);
    }
}
