using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.World.Balloons;

/// <summary>Over a feature's building, while the <see cref="INotificationManager"/> knows of something to do there.</summary>
internal sealed class FunctionalityRalatedNotification : BuildingBalloon
{
    [Inject]
    private readonly INotificationManager m_notificationManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    protected override void OnStart()
    {
        Listen<OnNotificationUpdateSignal>(ShouldShowBallon);
        Listen<OnStorageUpdateItemSignal>(ShouldShowBallon);
        Listen<OnStorageAddItemSignal>(ShouldShowBallon);
        base.OnStart();
    }

    protected override void ShouldShowBallon()
    {
        m_balloon.IsPointerTarget = !m_tutorialManager.HasActiveTutorial;
        m_checkMark.SetActive(m_notificationManager.HasCheckMark(View.ModelKey));
        Show(IsInPlay && m_notificationManager.ShouldShowFunctionalityBalloon(View.ModelKey));
    }
}

/// <summary>Over the technology center, once it has been restored.</summary>
internal sealed class TechnologyCenterUpgradeNotification : BuildingBalloon
{
    [Inject]
    private readonly AssetService m_assetService = null!;

    public Node Template() => Template(icon: null, out var pin).With(new TechnologyCenterBalloon(pin));

    protected override void OnStart()
    {
        m_balloonIcon.Sprite = m_assetService.GetTechnologyCenterNotificationIcon();
        base.OnStart();
    }

    protected override void ShouldShowBallon() => Show(IsInPlay && View.Building is { Level: > 0 });
}

/// <summary>
/// Over an attraction whose building time is up, ticked when its materials are in storage; and over an enlarged producer,
/// which stands still until it is tapped and has no ribbon to say so.
/// </summary>
internal sealed class AttractionBalloonNotification : BuildingBalloon
{
    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    protected override void OnStart()
    {
        Listen<OnStorageUpdateItemSignal>(ShouldShowBallon);
        Listen<OnStorageAddItemSignal>(ShouldShowBallon);
        Listen<OnBuildingConstructionEndedSignal>(signal =>
        {
            if (signal.Building == View.Building)
                StartRoutine(ShowOnceItStands());
        });
        base.OnStart();
    }

    protected override void ShouldShowBallon()
    {
        if (m_friendMode.IsFriendMode)
            return;
        if (
            m_screenManager.ScreenStackCount > 0
            || !View.BuildingViewAnimationController.IsAvailableToClick()
            || View.Building is not { IsUpgradeComplete: true } building
            || building is { IsLocked: true, Model.IsProducer: true }
        )
            Show(false);
        else if (building.CurrentUpgradeRequirements is { } cost)
        {
            m_checkMark.SetActive(!building.IsBuying || cost.TrueForAll(m_requirementService.CanConsume));
            Show(true);
        }
    }

    // It still has the look of its site, and then falls into place.
    private IEnumerator<Wait> ShowOnceItStands()
    {
        yield return Wait.Frame;
        ShouldShowBallon();
        yield return Wait.Until(View.BuildingViewAnimationController.IsAvailableToClick);
        ShouldShowBallon();
    }
}
