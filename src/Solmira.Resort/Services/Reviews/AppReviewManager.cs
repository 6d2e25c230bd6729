using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Services.Reviews;

/// <summary>A review has ended, by itself or in an error. Nobody learns whether the player has rated the game.</summary>
internal sealed record OnAppReviewSignal(bool AppReviewSuccessfully);

/// <summary>Decides whether the player may be asked to rate the game, and has the platform ask.</summary>
internal abstract class AppReviewManager
{
    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly PlayerPersistence m_playerPersistence = null!;

    private bool m_askingReview;

    private string TypeName => GetType().Name;

    /// <summary>Not in a blocked language, nor too soon after the last time, nor too often in one run of the game.</summary>
    public bool ShouldAskForReview()
    {
        if (IsLanguageNonBlocked() && IsNotOnBreakTime() && !AreMaximumTriesOfReviewAskedReached())
            return true;
        Log.Info($"[{TypeName}].[{nameof(ShouldAskForReview)}]. Review was blocked");
        return false;
    }

    public void AskReviewInApp()
    {
        if (m_askingReview)
            return;
        m_askingReview = true;
        m_playerPersistence.IncreaseReviewAskedTimes();
        AskReview();
    }

    /// <summary>Must end in <see cref="FinishAskingReview"/>.</summary>
    protected abstract void AskReview();

    protected void FinishAskingReview(bool result)
    {
        Log.Info(
            $"[{TypeName}].[{nameof(FinishAskingReview)}]. Asking for a review finished with {(result ? "success" : "error")}"
        );
        m_askingReview = false;
        m_signalBus.Fire(new OnAppReviewSignal(result));
    }

    private bool IsLanguageNonBlocked()
    {
        var language = DeviceLanguage.Chosen;
        foreach (var name in m_settings.Get<List<string>>("", "blocked_languages", []).Where(name => name != ""))
            if (!DeviceLanguage.TryParse(name, out var blocked))
                Log.Error(
                    $"[{TypeName}].[{nameof(ShouldAskForReview)}]. Ignored language is not defined in SystemLanguage."
                );
            else if (blocked == language)
                return false;
        return true;
    }

    private bool IsNotOnBreakTime()
    {
        var last = m_playerPersistence.LastTimeAskedReview;
        return last == DateTime.MinValue
            || Time.DeviceUtcNow >= last.AddMinutes(m_settings.Get("", "review_break_time", 48));
    }

    private bool AreMaximumTriesOfReviewAskedReached() =>
        m_playerPersistence.ReviewAskedCount >= m_settings.Get("", "max_review_tries", 3);
}
