namespace Solmira.Resort.Buildings.Notifications;

/// <summary>Answers the balloons over the features' buildings: whether something waits there for the player.</summary>
internal interface INotificationManager
{
    bool ShouldShowFunctionalityBalloon(string modelKey);

    bool HasCheckMark(string modelKey);

    /// <summary>Sets the reception's.</summary>
    void SetDailyTaskBalloon(bool shouldShowBalloon, bool hasRewardToCollect);
}

/// <summary>An answer of the <see cref="INotificationManager"/> may have changed.</summary>
internal sealed record OnNotificationUpdateSignal;
