using Solmira.Common.Platform.Reviews;

namespace Solmira.Resort.Services.Reviews;

/// <summary>Reviews the game in the store's own dialog, on devices that have one.</summary>
internal sealed class AndroidAppReviewManager(IReviewStore store) : AppReviewManager
{
    private const int FIRST_API_LEVEL = 21;

    private readonly IReviewStore? m_reviewManager = store.ApiLevel >= FIRST_API_LEVEL ? store : null;
    private Routine? m_routine;

    protected override void AskReview()
    {
        if (m_routine is not null)
            Coroutiner.StopDoCoroutine(m_routine);
        m_routine = Coroutiner.DoCoroutine(AskReviewAndroid());
    }

    private IEnumerator<Wait> AskReviewAndroid()
    {
        if (m_reviewManager is null)
        {
            FinishAskingReview(false);
            yield break;
        }
        var requestFlowOperation = m_reviewManager.RequestReviewFlow();
        yield return Wait.Until(() => requestFlowOperation.IsDone);
        if (HasFailed(requestFlowOperation, nameof(requestFlowOperation)))
            yield break;
        var launchFlowOperation = m_reviewManager.LaunchReviewFlow(requestFlowOperation);
        yield return Wait.Until(() => launchFlowOperation.IsDone);
        if (!HasFailed(launchFlowOperation, nameof(launchFlowOperation)))
            FinishAskingReview(true);
    }

    private bool HasFailed(ReviewOperation operation, string name)
    {
        if (operation.Error == ReviewErrorCode.NoError)
            return false;
        Log.Error(
            $"[{nameof(AndroidAppReviewManager)}].[{nameof(AskReviewAndroid)}].[{name}.Error] = {operation.Error}"
        );
        FinishAskingReview(false);
        return true;
    }
}
