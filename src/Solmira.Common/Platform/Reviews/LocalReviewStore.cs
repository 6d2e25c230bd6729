using Solmira.Common.UI.Dialogs;

namespace Solmira.Common.Platform.Reviews;

/// <summary>A store in which there is nothing to rate: it says thank you.</summary>
internal sealed class LocalReviewStore(ScreenManager screenManager, GenericScreenController.Factory dialogs)
    : IReviewStore
{
    public int ApiLevel { get; set; } = 21;

    /// <summary>How the next steps end, for a test of what can go wrong.</summary>
    public ReviewErrorCode RequestError { get; set; }

    /// <inheritdoc cref="RequestError"/>
    public ReviewErrorCode LaunchError { get; set; }

    public ReviewOperation RequestReviewFlow() => FinishNextFrame(RequestError);

    public ReviewOperation LaunchReviewFlow(ReviewOperation request)
    {
        if (LaunchError != ReviewErrorCode.NoError)
            return FinishNextFrame(LaunchError);
        screenManager
            .GetScreen<GenericScreen>()
            .Show(dialogs.Create(new(null, null, "review.thanks.title", "review.thanks.message", "review.thanks.ok")));
        return FinishNextFrame(ReviewErrorCode.NoError);
    }

    private static ReviewOperation FinishNextFrame(ReviewErrorCode error)
    {
        var operation = new ReviewOperation();
        Coroutiner.WaitOneFrame(() => operation.Finish(error));
        return operation;
    }
}
