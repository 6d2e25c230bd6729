using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings.Behaviours;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Buildings.Notifications;

/// <summary>Over a feature's building, while the <see cref="INotificationManager"/> knows of something to do there.</summary>
internal class FunctionalityRalatedNotification : BuildingBalloon
{
    [Inject]
    private readonly INotificationManager m_notificationManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    protected virtual bool HasNews => m_notificationManager.ShouldShowFunctionalityBalloon(View.ModelKey);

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
        Show(IsInPlay && HasNews);
    }
}

/// <summary>
/// Over the barn: a hammer once a tap finishes the enlargement of a storage, which has no tile to say so, or else the sign
/// that one can be enlarged.
/// </summary>
internal sealed class StorageNotification : FunctionalityRalatedNotification
{
    private const string UPGRADE_ICON = "icons/upgrade";
    private const float SECONDS_BETWEEN_LOOKS = 1;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    protected override bool HasNews => IsStorageReady || base.HasNews;

    private bool IsStorageReady =>
        !m_friendMode.IsFriendMode
        && View.Building?.Behaviour is StoragePlaceboBuilidingBehaviour { IsStorageReady: true };

    public Node Template() => Template(UPGRADE_ICON);

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(WatchTheClock());
    }

    protected override void ShouldShowBallon()
    {
        m_balloonIcon.Sprite = Art.Get(IsStorageReady ? HAMMER_ICON : UPGRADE_ICON);
        base.ShouldShowBallon();
    }

    private IEnumerator<Wait> WatchTheClock()
    {
        while (true)
        {
            yield return Wait.Seconds(SECONDS_BETWEEN_LOOKS);
            ShouldShowBallon();
        }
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
/// Over an attraction whose building time is up, ticked when its materials are in storage; and over what has no ribbon to
/// say that it waits: a house that still lacks its materials, and an enlarged producer, which stands still. While something
/// is short, it shows that.
/// </summary>
internal sealed class AttractionBalloonNotification : BuildingBalloon
{
    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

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
            || building is { IsLocked: true, Model.Type: not BuildingType.Attraction } && !View.IsUnpaid
        )
            Show(false);
        else if (building.CurrentUpgradeRequirements is { } cost)
        {
            var missing = building.IsBuying ? cost.Find(part => !m_requirementService.CanConsume(part)) : null;
            m_checkMark.SetActive(missing is null);
            m_balloonIcon.Sprite = PictureOf(missing);
            Show(true);
        }
    }

    private Sprite? PictureOf(Requirement? missing) =>
        missing is ItemRequirement item
            ? m_assetService.GetItemSprite(m_itemManager.GetItem(item.ItemId))
            : Art.Get(HAMMER_ICON);

    // It still has the look of its site, and then falls into place.
    private IEnumerator<Wait> ShowOnceItStands()
    {
        yield return Wait.Frame;
        ShouldShowBallon();
        yield return Wait.Until(View.BuildingViewAnimationController.IsAvailableToClick);
        ShouldShowBallon();
    }
}
